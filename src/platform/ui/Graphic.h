#pragma once
#include "platform/assets/Asset.h"
#include "platform/scene/Component.h"

struct Material;
struct TextLayout;

struct Vertex {
    Vec2 at{0};  // relative to the node's pivot
    Color color;
    Vec2 uv{0};  // 0..1, from the texture's lower left corner
    float depth = 0;  // -1..1, only used by particles
};

// What a Graphic draws: quads of four vertices each, clockwise from the lower left one.
struct Vertices {
    std::vector<Vertex> all;
    Ref<Texture> texture;  // empty: plain colour
    std::shared_ptr<const TextLayout> text;  // each quad shows a run, in their order; a shadow or outline repeats all runs

    void Add(Rect rect, Color color, Rect area = {0, 0, 1, 1});
};

// Base class of everything that is drawn in 2D.
struct Graphic : Component {
    FIELDS(Graphic, Component)
    OPTIONAL_FIELDS(Graphic, color, material, hits)
public:
    Color color;
    Ref<Material> material;
    bool hits = true;  // receives pointer events on its whole area, even where it is transparent or draws nothing

    virtual void Build(Vertices& to);
    void Draw(Vertices& to);  // calls Build, then the MeshEffects on the same node
};

// Base class of components that change what the Graphic on the same node draws.
struct MeshEffect : Component {
    FIELDS(MeshEffect, Component)
public:
    virtual void Change(Vertices& vertices) = 0;
};
