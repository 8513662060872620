#pragma once
#include "platform/render/Material.h"
#include "platform/scene/Component.h"

// Visual effects of scenes and cameras. These components only keep their settings, and are not drawn.

struct Light : Component {
    FIELDS(Light, Component, color, strength, shadows)
public:
    Color color;
    float strength = 1;
    bool shadows = false;
};

struct Projector : Component {  // projects a picture onto the objects in front of it; its lens is like a camera's
    FIELDS(Projector, Component, near, far, fov, aspect, orthographic, orthoSize)
    OPTIONAL_FIELDS(Projector, material)
public:
    Ref<Material> material;
    float near = 0.1F, far = 100, fov = 60, aspect = 1;
    bool orthographic = false;
    float orthoSize = 10;
};

struct DepthOfField : Component {
    FIELDS(DepthOfField, Component)
};

struct Skybox : Component {
    FIELDS(Skybox, Component)
    OPTIONAL_FIELDS(Skybox, material)
public:
    Ref<Material> material;
};

struct Flare : Component {
    FIELDS(Flare, Component)
};

struct Trail : Component {
    FIELDS(Trail, Component, startWidth, endWidth)
public:
    float startWidth = 1, endWidth = 1;
};
