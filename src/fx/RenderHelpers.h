#pragma once
#include "platform/scene/Component.h"

struct Material;
struct Renderer;

// Small components that affect how effects and models are drawn.

// Gives its object its own place in the drawing order, without changing the shared material.
class SetRenderQ : public Component {
    FIELDS(SetRenderQ, Component, renderQueue)
    OPTIONAL_FIELDS(SetRenderQ, mMat)
public:
    int renderQueue = 3000;
    void Start() override;
    void OnDestroy() override;

private:
    Ref<Material> mMat;  // the object's own copy
};

// Rotates its node about one axis.
class XM_RotateEffect : public Component {
public:
    enum class Axis { RotateX, RotateY, RotateZ };

private:
    FIELDS(XM_RotateEffect, Component, m_RotateAxis, m_Speed, m_RenderQueue)
    OPTIONAL_FIELDS(XM_RotateEffect, m_Materials)
public:
    Axis m_RotateAxis = Axis::RotateX;
    float m_Speed = 0;  // degrees per second
    int m_RenderQueue = 3000;

    void Start() override;
    void Update() override;
    void OnNotice(Notice notice, const Args& args) override;

private:
    std::vector<Ref<Material>> m_Materials;
};

// A shield with stars. Both can be shown in grey.
class ShieldMats : public Component {
    FIELDS(ShieldMats, Component)
    OPTIONAL_FIELDS(ShieldMats, shield, stars, grayShield, grayStar, normalShield, normalStar)
public:
    Ref<Renderer> shield;
    std::vector<Ref<Renderer>> stars;
    Ref<Material> grayShield, grayStar, normalShield, normalStar;

    void SetGray(bool isGray);
};

// Keeps its children where they were at the start while its own node moves.
class TT : public Component {
    FIELDS(TT, Component)
public:
    void Start() override;
    void Update() override;

private:
    struct ChildTransform {
        Ref<Node> child;
        Vec3 pos;
        Quat rot;
        Vec3 scale;
    };
    std::vector<ChildTransform> m_children;
};
