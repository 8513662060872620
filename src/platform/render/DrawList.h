#pragma once
#include "platform/render/Camera.h"
#include "platform/render/Material.h"
#include "platform/render/Mesh.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Graphic.h"

// One thing to draw. Places are in pixels of the screen or of the camera's target, from the lower left.
struct DrawItem {
    enum Kind {
        Clear,  // the camera's part of the screen, in `color`
        Model,  // a part of `mesh`, or the faces of particles; whatever is nearer hides it
        Picture,  // faces with a part of `texture`; plain colour without one
        Text,  // a face for each run of `lines`
        Take,  // what is in `rect` of the screen by now, into `target`
        Copy  // `texture` into `target`, or on the screen into `rect`
    };
    Kind kind = Picture;
    Ref<Node> node;  // empty for what OnGui draws
    Ref<Camera> camera;  // empty: on the screen itself
    Ref<Canvas> canvas;  // empty for what stands in space
    Ref<RenderTexture> target;  // empty: the screen
    Rect rect, clip;  // the element's own rectangle; what of it and its faces may be seen
    Color color;  // with the alpha of all groups above
    std::string text;  // as written, with its tags
    Ref<Texture> texture;
    Ref<Material> material;
    std::shared_ptr<const MaterialValues> values;  // of the material, as they were when this was listed
    int pass = -1;  // of the material; -1: all
    float scale = 1;  // pixels for each unit of the element
    std::shared_ptr<const TextLayout> lines;
    std::size_t firstPoint = 0, pointCount = 0;  // see DrawList::Points

    Ref<const Mesh> mesh;
    Mesh::Part part;
    Mat4 toScreen{1}, toWorld{1};  // from the mesh's own space; on the screen in pixels, with the depth from -1 to 1
    Ref<Texture> lightmap;
    Vec4 lightmapArea{0};  // its size and corner there

    void Wear(const Ref<Material>& worn);
    bool Hides() const;  // what is farther away; else one can see through it
};

// The picture of a frame, back to front. It is made in one pass from the top once the frame has been laid out, and
// valid until the next frame begins; back ends and tests only read it.
class DrawList {
public:
    std::size_t size() const { return m_order.size(); }
    bool empty() const { return m_order.empty(); }
    const DrawItem& operator[](std::size_t i) const { return m_items[m_order[i]]; }
    struct Iterator {
        const DrawList* list;
        std::size_t i;
        const DrawItem& operator*() const { return (*list)[i]; }
        Iterator& operator++() { return ++i, *this; }
        bool operator==(const Iterator&) const = default;
    };
    Iterator begin() const { return {this, 0}; }
    Iterator end() const { return {this, size()}; }
    std::span<const Vertex> Points(const DrawItem& item) const {  // four for each face, on the screen
        return std::span(m_points).subspan(item.firstPoint, item.pointCount);
    }

    // What is added goes to the front, in the order in which it came.
    DrawItem& Add(DrawItem::Kind kind);
    void AddPoint(DrawItem& to, const Vertex& point);  // only to the latest item

    void Clear();  // a new frame begins
    void Build();  // everything that the cameras and canvases show

private:
    friend class CanvasPass;
    friend class CameraPass;
    // Items that stay together, such as those of one canvas.
    struct Group {
        bool onScreen;  // textures are drawn first: the screen may show them
        float depth;  // of the camera
        bool canvas;  // space comes before the canvases of its camera
        int order;
        std::uint32_t first, count;
        bool operator<(const Group& other) const;
    };
    void Close(Group group);  // with the items since `first`

    std::vector<DrawItem> m_items;  // used again in each frame, with their memory
    std::uint32_t m_count = 0;
    std::vector<std::uint32_t> m_order;
    std::vector<Vertex> m_points;
    std::vector<Group> m_groups;
};
