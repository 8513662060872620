#pragma once
#include "platform/assets/Asset.h"
#include "platform/scene/Node.h"

class VideoReader;

// Plays a video with its sound into a render texture. A clip without a file shows nothing, but also ends after its length.
struct VideoPlayer : Component {
    FIELDS(VideoPlayer, Component, clip, target, loop)
    METHODS(VideoPlayer, Play, Stop)
public:
    Ref<VideoClip> clip;
    Ref<Texture> target;
    bool loop = false;
    Event<> onFrame, onEnd;

    VideoPlayer();
    ~VideoPlayer() override;
    bool Prepared() const { return static_cast<bool>(clip); }
    bool Playing() const { return m_playing; }
    void Play();  // from the beginning
    void Stop();
    void Update() override;
    void OnDisable() override { Stop(); }

private:
    void Open();
    void ShowFrame();

    Ref<VideoClip> m_opened;  // the clip that m_sound was read from
    std::string m_sound;
    int m_soundNumber = -1;  // in the SoundDevice, while the sound is played
    std::unique_ptr<VideoReader> m_reader;
    Owned<Texture> m_frame;
    float m_time = 0;
    bool m_playing = false;
};
