#pragma once
#include "platform/ui/Graphic.h"

// One gradient over a whole text or picture, from above to below.
class Gradient3 : public MeshEffect {
    FIELDS(Gradient3, MeshEffect)
    OPTIONAL_FIELDS(Gradient3, topColor, bottomColor)
public:
    Color topColor{1, 1, 1, 1}, bottomColor{0, 0, 0, 1};
    void Change(Vertices& vertices) override;
};

// Draws nothing, but can be touched.
class EmptyUI : public Graphic {
    FIELDS(EmptyUI, Graphic)
public:
    void Build(Vertices& to) override;
};

// Draws its node before or behind all others of its canvas.
class UI_SetRenderQueue : public Component {
    FIELDS(UI_SetRenderQueue, Component, mOreder)
public:
    int mOreder = 1;
    void Start() override;
};
