#pragma once
#include "platform/render/Camera.h"
#include "platform/render/Material.h"
#include "platform/render/Mesh.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Graphic.h"

// An entry of the draw list. Positions are in pixels of the screen or of the render target, from the lower left corner.
struct DrawItem {
    enum Kind {
        Clear,  // fills the camera's area with `color`
        Model,  // a part of `mesh`, or the quads of particles, with a depth test
        Image,  // quads that show parts of `texture`, or a plain colour without one
        Text,  // a quad for each run of `lines`
        CaptureScreen,  // copies what has been drawn so far in `rect` of the screen into `target`
        Copy  // copies `texture` into `target`, or into `rect` of the screen
    };
    Kind kind = Image;
    Ref<Node> node;  // empty for what Gui and Draw add without a node
    Ref<Camera> camera;  // empty: drawn on the screen itself
    Ref<Canvas> canvas;  // empty for objects in 3D space
    Ref<RenderTexture> target;  // empty: the screen
    Rect rect;  // the element's bounds
    Rect clip;  // the area to which it is clipped
    Color color;  // for pictures and texts, its alpha includes that of all groups above
    std::string text;  // the text with its tags; for a model the name of its node
    Ref<Texture> texture;
    Ref<Material> material;
    std::shared_ptr<const MaterialValues> values;  // the material's values when the item was added
    int pass = -1;  // of the material; -1: all
    float scale = 1;  // pixels per layout unit
    std::shared_ptr<const TextLayout> lines;
    std::size_t firstPoint = 0, pointCount = 0;  // see DrawList::Points

    Ref<const Mesh> mesh;
    Mesh::Part part;
    Mat4 toScreen{1};  // from the mesh's own space to pixels, with a depth from -1 to 1
    Mat4 toWorld{1};  // from the mesh's own space
    Ref<Texture> lightmap;
    Vec4 lightmapArea{0};  // the item's part of the lightmap: its size, then its corner

    void SetMaterial(const Ref<Material>& newMaterial);
    bool Hides() const;  // true for an opaque mesh, which hides what lies behind it
};

// Everything that a frame shows, from back to front. It is built in each frame after the layout, and valid until the next frame
// begins. The painter and tests only read it.
class DrawList {
public:
    std::size_t size() const { return m_order.size(); }
    bool empty() const { return m_order.empty(); }
    const DrawItem& operator[](std::size_t i) const { return m_items[m_order[i]]; }
    struct Iterator {
        const DrawList* list;
        std::size_t i;
        const DrawItem& operator*() const { return (*list)[i]; }
        Iterator& operator++() {
            ++i;
            return *this;
        }
        bool operator==(const Iterator&) const = default;
    };
    Iterator begin() const { return {this, 0}; }
    Iterator end() const { return {this, size()}; }
    std::span<const Vertex> Points(const DrawItem& item) const {  // four for each quad, in screen space
        return std::span(m_points).subspan(item.firstPoint, item.pointCount);
    }

    // Adds an item in front of all earlier ones.
    DrawItem& Add(DrawItem::Kind kind);
    void AddPoint(DrawItem& to, const Vertex& point);  // `to` must be the item added last

    void Clear();  // at the beginning of each frame
    void Build();  // adds everything that the cameras and canvases show

private:
    friend class CanvasPass;
    friend class CameraPass;
    // Items that are sorted as a whole: those of one camera or canvas.
    struct Group {
        bool onScreen;  // false: drawn into a texture, which comes first, as the screen may show it
        float depth;  // of the camera
        bool canvas;  // a camera's 3D objects are drawn before its canvases
        int order;  // of the canvas
        std::uint32_t first;  // index of its first item
        std::uint32_t count = 0;

        bool operator<(const Group& other) const;
    };
    void AddGroup(Group group);  // adds all items since `first` to the group

    std::vector<DrawItem> m_items;  // reused in each frame, to save allocations
    std::uint32_t m_count = 0;
    std::vector<std::uint32_t> m_order;
    std::vector<Vertex> m_points;
    std::vector<Group> m_groups;
};
