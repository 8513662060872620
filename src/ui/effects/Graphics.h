#pragma once
#include "platform/ui/Graphic.h"

// Colours a whole text or picture with one vertical gradient.
class Gradient3 : public MeshEffect {
    FIELDS(Gradient3, MeshEffect)
    OPTIONAL_FIELDS(Gradient3, topColor, bottomColor)
public:
    Color topColor{1, 1, 1, 1}, bottomColor{0, 0, 0, 1};
    void Change(Vertices& vertices) override;
};

// An invisible element that receives touches.
class EmptyUI : public Graphic {
    FIELDS(EmptyUI, Graphic)
public:
    void Build(Vertices& to) override;
};

// Gives its node a draw order of its own, in front of or behind the rest of the canvas.
class UI_SetRenderQueue : public Component {
    FIELDS(UI_SetRenderQueue, Component, mOreder)
public:
    int mOreder = 1;
    void Start() override;
};
