#pragma once
#include <map>

#include "platform/audio/Video.h"

// Plays one film into the texture "textPv", whatever scene comes meanwhile, and goes.
class MoviePlay : public Component {
    FIELDS(MoviePlay, Component)
    OPTIONAL_FIELDS(MoviePlay, mClip, tex)
public:
    static inline Ref<VideoPlayer> videoPlayer;  // the one that was started last
    static inline std::map<Ref<VideoPlayer>, bool> _VideoUnitsStatus;  // whether each should go on playing

    Ref<VideoClip> mClip;
    Ref<Texture> tex;

    void Start() override;
    void Update() override;
    void OnNotice(Notice notice, const Args& args) override;

private:
    void Finish();
};
