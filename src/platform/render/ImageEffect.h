#pragma once
#include "platform/render/Draw.h"
#include "platform/scene/Component.h"

// Beside a camera: takes its finished image and writes the next one, as a rule with Draw::Copy. Several work in their order.
struct ImageEffect : Component {
    FIELDS(ImageEffect, Component)
public:
    virtual bool CheckResources() { return true; }
    virtual void Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) = 0;  // an empty target is the screen
};
