#pragma once
#include "platform/assets/Asset.h"
#include "platform/scene/Node.h"

// Plays an audio clip. Playing() goes by the clock, so it works without a sound device, too.
struct AudioSource : Component {
    FIELDS(AudioSource, Component, clip, loop, pitch, priority, playOnStart)
    METHODS(AudioSource, Play, Stop)
public:
    Ref<AudioClip> clip;
    bool loop = false;
    float pitch = 1;  // has no effect: sounds are always played at their own speed
    int priority = 128;  // has no effect, either
    bool playOnStart = true;  // plays each time the component is enabled

    float Volume() const { return m_volume; }
    void SetVolume(float volume);  // 0..1
    void Play();
    void Stop();
    bool Playing() const;

    void OnEnable() override;
    void OnDisable() override { Stop(); }
    ~AudioSource() override;

    struct PlayedClip {
        std::string clip;
        double time;
        bool loop;
    };
    static inline std::vector<PlayedClip> history;  // the latest clips that were played, for tests

private:
    float m_volume = 1;
    double m_end = -1;  // in Clock::realTime; infinity while looping
    Ref<AudioClip> m_playing;
    int m_soundNumber = -1;  // from SoundDevice::Play
};
