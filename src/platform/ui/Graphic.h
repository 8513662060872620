#pragma once
#include "platform/assets/Asset.h"
#include "platform/scene/Component.h"

struct Material;
struct TextLayout;

struct Vertex {
    Vec2 at{0};  // from the node's pivot
    Color color;
    Vec2 uv{0};  // share of the picture from its lower left corner
    float depth = 0;  // from -1 to 1, of what flies about in space
};
// What a Graphic draws: quads of four vertices, from the lower left one clockwise.
struct Vertices {
    std::vector<Vertex> all;
    Ref<Texture> picture;  // none: plain colour
    std::shared_ptr<const TextLayout> text;  // quad i shows its run i; a shadow or outline shows all runs once more

    void Add(Rect place, Color color, Rect area = {0, 0, 1, 1});
};

// Whatever is drawn in 2D.
struct Graphic : Component {
    FIELDS(Graphic, Component)
    OPTIONAL_FIELDS(Graphic, color, material, hits)
public:
    Color color;
    Ref<Material> material;
    bool hits = true;  // takes pointer hits, also when transparent or when it builds nothing

    virtual void Build(Vertices& to);
    void Draw(Vertices& to);  // builds, then lets the effects beside it change the vertices
};

// Beside a Graphic: changes the place and colour of its vertices.
struct MeshEffect : Component {
    FIELDS(MeshEffect, Component)
public:
    virtual void Change(Vertices& vertices) = 0;
};
