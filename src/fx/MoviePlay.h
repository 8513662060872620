#pragma once
#include <map>

#include "platform/audio/VideoPlayer.h"

// Plays a video into the texture "textPv", even across changes of the scene, and destroys its node at the end.
class MoviePlay : public Component {
    FIELDS(MoviePlay, Component)
    OPTIONAL_FIELDS(MoviePlay, mClip, tex)
public:
    static inline Ref<VideoPlayer> videoPlayer;  // the latest player
    static inline std::map<Ref<VideoPlayer>, bool> _VideoUnitsStatus;  // true for players that are meant to be playing

    Ref<VideoClip> mClip;
    Ref<Texture> tex;

    void Start() override;
    void Update() override;
    void OnNotice(Notice notice, const Args& args) override;

private:
    void Finish();
};
