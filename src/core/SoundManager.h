#pragma once
#include "platform/audio/AudioSource.h"

struct MyAudioClip {  // what a sound of the game sounds like
    FIELDS(MyAudioClip, void, _clip, _name, _volume)
    Ref<AudioClip> _clip;
    std::string _name;  // its clip's
    float _volume = 1;
};

enum class FXSettings {  // what an effect does to the music
    FX_Normal,
    FX_StopBGM,
    FX_StopBGMAuto,  // the music comes back after it
};

// Plays all sounds of the game by name: one music that fades into the next, and up to five effects at once.
class SoundManager : public Component {
    FIELDS(SoundManager, Component)
    OPTIONAL_FIELDS(SoundManager, m_myac, m_bgmSource)
public:
    static inline Ref<SoundManager> Active;  // stays from the main city on

    void PlayBGM(const std::string& clipName, bool isLoop, float fadeOutTime, float fadeInTime);
    void StopBGM();
    void EnableBGM(bool enable);  // the player has switched music on or off
    void StopAll(bool includeBGM);  // false: the music goes on, and so does its fade

    // The channel, 0 to 4; -1 when nothing plays. `speed`: as fast as the game runs.
    int PlaySoundEffect(const std::string& soundName, bool loop, bool speed);
    void PlaySoundEffect(const std::string& ac, FXSettings settings, bool loop);
    void PlaySoundEffect(const std::vector<std::string>& ac, FXSettings settings, bool loop);

    void Awake() override;
    void Update() override;

private:
    enum class FadeMode { None, FadeIn, FadeOut };
    struct Channel {
        Ref<AudioSource> source;
        double useTime = 0;  // when it last began
    };
    void PlayBGMWithFade(float fadeInTime, float fadeOutTime);
    void StartNext();
    void Fade();
    void RestartAfterEffects();
    Ref<AudioSource> MakeSource(int priority);
    int FreeChannel() const;

    std::vector<MyAudioClip> m_myac;  // from the template
    std::map<std::string, MyAudioClip> m_myacDic;
    Ref<AudioSource> m_bgmSource;
    std::array<Channel, 5> m_sfxChannel;
    std::vector<int> m_checkIndex;  // effects after which the music comes back

    const MyAudioClip* m_nextAudioClip = nullptr;  // the present music, or what it fades into
    bool m_nextLoop = true;
    FadeMode m_fadeMode = FadeMode::None;
    float m_fadeTimer = 0, m_fadeOutTime = 0, m_fadeInTime = 0;
    float m_curVolume = 0;  // when the fading out began
};
