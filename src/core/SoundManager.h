#pragma once
#include "platform/audio/AudioSource.h"

struct MyAudioClip {  // a sound effect or a piece of music
    FIELDS(MyAudioClip, void, _clip, _name, _volume)
    Ref<AudioClip> _clip;
    std::string _name;  // the clip's name, by which the sound is played
    float _volume = 1;
};

enum class FXSettings {  // how an effect influences the music
    FX_Normal,  // not at all
    FX_StopBGM,
    FX_StopBGMAuto,  // the music resumes after the effect
};

// Plays the game's music and sound effects by name: one piece of music at a time, with fades, and up to five effects at once.
class SoundManager : public Component {
    FIELDS(SoundManager, Component)
    OPTIONAL_FIELDS(SoundManager, m_myac, m_bgmSource)
public:
    static inline Ref<SoundManager> Active;  // created when the story or the city first opens, then kept

    void PlayBGM(const std::string& clipName, bool isLoop, float fadeOutTime, float fadeInTime);
    void StopBGM();
    void EnableBGM(bool enable);  // called when the player switches music on or off
    void StopAll(bool includeBGM);  // false: only effects stop; the music and its fade continue

    // Returns the channel, 0 to 4, or -1 if nothing is played. `speed`: plays the effect at the speed of the game.
    int PlaySoundEffect(const std::string& soundName, bool loop, bool speed);
    void PlaySoundEffect(const std::string& ac, FXSettings settings, bool loop);
    void PlaySoundEffect(const std::vector<std::string>& ac, FXSettings settings, bool loop);  // more than five: plays none

    void Awake() override;
    void Update() override;

private:
    enum class FadeMode { None, FadeIn, FadeOut };
    struct Channel {
        Ref<AudioSource> source;
        double useTime = 0;  // when its latest effect started
    };
    void PlayBGMWithFade(float fadeInTime, float fadeOutTime);
    void StartNext();
    void Fade();
    void ResumeBGMAfterEffects();
    Ref<AudioSource> MakeSource(int priority);
    int FreeChannel() const;

    std::vector<MyAudioClip> m_myac;  // set in the template
    std::map<std::string, MyAudioClip> m_myacDic;
    Ref<AudioSource> m_bgmSource;
    std::array<Channel, 5> m_sfxChannel;
    std::vector<int> m_checkIndex;  // channels of FX_StopBGMAuto effects; the music resumes when all have ended

    const MyAudioClip* m_nextAudioClip = nullptr;  // the music to play: already the next one while the old one fades out
    bool m_nextLoop = true;
    FadeMode m_fadeMode = FadeMode::None;
    float m_fadeOutTime = 0, m_fadeInTime = 0;  // lengths of the fades, in seconds
    float m_fadeTimer = 0;  // time since the current fade began
    float m_curVolume = 0;  // volume at the start of the fade-out
};
