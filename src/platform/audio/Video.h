#pragma once
#include "platform/assets/Asset.h"
#include "platform/scene/Node.h"

// Takes a film's time and stays black.
struct VideoPlayer : Component {
    FIELDS(VideoPlayer, Component, clip, target, loop)
    METHODS(VideoPlayer, Play, Stop)
public:
    Ref<VideoClip> clip;
    Ref<Texture> target;
    bool loop = false;
    Event<> onFrame, onEnd;

    bool Prepared() const { return static_cast<bool>(clip); }
    bool Playing() const { return m_playing; }
    void Play();
    void Stop() { m_playing = false; }
    void Update() override;

private:
    float m_time = 0;
    bool m_playing = false;
};

struct Film {  // a full-screen film of the phone
    static void Play(const std::string& name, Color background = {0, 0, 0, 1}, bool controls = false, bool fit = true);
    static inline std::vector<std::string> played;
};
