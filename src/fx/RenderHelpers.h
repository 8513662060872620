#pragma once
#include "platform/scene/Component.h"

struct Material;
struct Renderer;

// Small components that effects and models carry for the way they are drawn.

// Draws its object earlier or later than its shared material says.
class SetRenderQ : public Component {
    FIELDS(SetRenderQ, Component, renderQueue)
    OPTIONAL_FIELDS(SetRenderQ, mMat)
public:
    int renderQueue = 3000;
    void Start() override;
    void OnDestroy() override;

private:
    Ref<Material> mMat;  // a copy of its own
};

// Turns its object about one of its axes.
class XM_RotateEffect : public Component {
public:
    enum class Axis { RotateX, RotateY, RotateZ };

private:
    FIELDS(XM_RotateEffect, Component, m_RotateAxis, m_Speed, m_RenderQueue)
    OPTIONAL_FIELDS(XM_RotateEffect, m_Materials)
public:
    Axis m_RotateAxis = Axis::RotateX;
    float m_Speed = 0;  // degrees a second
    int m_RenderQueue = 3000;

    void Start() override;
    void Update() override;
    void OnNotice(Notice notice, const Args& args) override;

private:
    std::vector<Ref<Material>> m_Materials;
};

// A shield with its stars, grey while nobody has earned it.
class ShieldMats : public Component {
    FIELDS(ShieldMats, Component)
    OPTIONAL_FIELDS(ShieldMats, shield, stars, grayShield, grayStar, normalShield, normalStar)
public:
    Ref<Renderer> shield;
    std::vector<Ref<Renderer>> stars;
    Ref<Material> grayShield, grayStar, normalShield, normalStar;

    void SetGray(bool isGray);
};

// Holds its children where they were at the start, wherever it goes itself.
class TT : public Component {
    FIELDS(TT, Component)
public:
    void Start() override;
    void Update() override;

private:
    struct Place {
        Ref<Node> child;
        Vec3 pos;
        Quat rot;
        Vec3 scale;
    };
    std::vector<Place> m_places;
};
