#pragma once
#include "platform/render/Draw.h"
#include "platform/scene/Component.h"

// A post-processing effect on a camera's node. Apply turns the camera's finished image into a new one, usually with Draw::Copy.
// Several effects are applied in the order of the components.
struct ImageEffect : Component {
    FIELDS(ImageEffect, Component)
public:
    virtual bool CheckResources() { return true; }
    virtual void Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) = 0;  // an empty target is the screen
};
