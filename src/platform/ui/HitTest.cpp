/*
 * Finds the nodes under a screen point, front to back. CanvasSearch walks the scene once, collects
 * hits per canvas and sorts these groups by camera depth and canvas order. HitTest then appends
 * the boxes that a ray through the point meets, camera by camera, so a box ranks behind all canvas
 * hits. With `alwaysInputOnly`, boxes are left out and only canvases that permit it contribute.
 */
#include "platform/ui/HitTest.h"

#include <algorithm>

#include "platform/render/Camera.h"
#include "platform/scene/Box.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasWalk.h"
#include "platform/ui/Graphic.h"

template struct Registered<Box>;

namespace {
struct Ray {
    Vec3 from, to;  // two points on it, the nearer one first

    static Ray Through(Vec2 screen, const Ref<Camera>& camera) {
        // Without a camera, canvas coordinates are screen pixels, so the ray runs straight along
        // z.
        if (!camera) return {{screen, 0}, {screen, 1}};
        return {camera->ToWorld({screen, camera->near}), camera->ToWorld({screen, camera->near + 1})};
    }

    Ray In(const Mat4& space) const {  // converts it from world space
        Mat4 inverse = glm::inverse(space);
        return {Vec3(inverse * Vec4(from, 1)), Vec3(inverse * Vec4(to, 1))};
    }
};

// The hits on a canvas and on the nested canvases that are drawn with it, back to front.
struct CanvasHits {
    float depth;
    int order;
    std::vector<PointerHit> hits;
};

class CanvasSearch {
public:
    CanvasSearch(Vec2 screen, bool alwaysInputOnly) : m_screen(screen), m_alwaysInputOnly(alwaysInputOnly) {}
    std::vector<PointerHit> Run() {
        Scenes::ForEachRoot([this](Node& node) { Visit(node, {}); });
        // Sorted back to front and then read in reverse, as are the hits within each group. Of two
        // canvases with equal depth and order, the one visited later therefore comes out in front.
        std::stable_sort(m_canvases.begin(), m_canvases.end(), [](const CanvasHits& a, const CanvasHits& b) {
            return std::pair(a.depth, a.order) < std::pair(b.depth, b.order);
        });
        std::vector<PointerHit> hits;
        for (auto canvas = m_canvases.rbegin(); canvas != m_canvases.rend(); ++canvas)
            hits.insert(hits.end(), canvas->hits.rbegin(), canvas->hits.rend());
        return hits;
    }

private:
    struct State {  // the state of the search at one node
        const Canvas* canvas = nullptr;  // the outermost canvas
        std::size_t index = 0;  // in m_canvases
        bool receivesInput = false;  // whether the node receives input
        Ray ray{};  // in world space
        CanvasTransform transform;  // also in world space
    };

    // `state` is a copy for each node, so what a canvas sets in it applies to its own subtree and
    // not to its siblings.
    void Visit(Node& node, State state) {
        if (!node.ActiveInScene()) return;
        if (const Canvas* canvas = CanvasOn(node); canvas && !Enter(*canvas, state)) return;
        if (state.canvas) {
            state.transform = state.transform.Below(node);
            if (!CanReach(node, state)) return;
            const bool shows = Shows(node, state);
            // A mask without a graphic under the point is recorded as well, marked as an empty
            // mask, so that a list can be scrolled or dragged by its gaps.
            if (state.receivesInput && (shows || HasMask(node)))
                m_canvases[state.index].hits.push_back({node, state.canvas->camera, !shows});
        }
        for (Node* child : node.Children()) Visit(*child, state);
    }

    static const Canvas* CanvasOn(const Node& node) {
        for (Component* c : node.Components())
            if (RoleOf(*c) == IsCanvas) return static_cast<Canvas*>(c);
        return nullptr;
    }

    // Returns false to skip the canvas with everything below it. Nested canvases keep the camera
    // and ray of the outermost one; a nested canvas starts a group of hits only if it has its own
    // order, and otherwise adds to the group it lies in.
    bool Enter(const Canvas& canvas, State& state) {
        if (!canvas.Running()) return false;
        bool outermost = !state.canvas;
        if (outermost) {
            const Ref<Camera>& camera = canvas.camera;
            if (camera && (!camera->Running() || camera->target || !camera->Pixels().Has(m_screen))) return false;
            state.canvas = &canvas;
            state.ray = Ray::Through(m_screen, camera);
            // Starts from the parent's matrix, because Visit applies the canvas node itself
            // through Below.
            if (Ref<Node> parent = canvas.node().Parent()) state.transform.matrix = parent->Matrix();
        }
        // Once set, this stays set for everything below, including nested canvases without
        // alwaysInput.
        state.receivesInput = state.receivesInput || !m_alwaysInputOnly || canvas.alwaysInput;
        if (outermost || canvas.ownOrder) {
            const Ref<Camera>& camera = state.canvas->camera;
            state.index = m_canvases.size();
            // Infinite depth puts canvases without a camera in front of those with one.
            m_canvases.push_back({camera ? camera->depth : std::numeric_limits<float>::infinity(), canvas.order, {}});
        }
        return true;
    }

    // Returns false if the pointer passes through the node and all nodes below it.
    bool CanReach(const Node& node, const State& state) const {
        for (Component* c : node.Components()) {
            if (!c->Running()) continue;
            if (!c->Hit(m_screen)) return false;
            CanvasRole role = RoleOf(*c);
            if (role == IsGroup && !static_cast<GroupAlpha*>(c)->blocksHits) return false;
            if (role == IsMask && !ContainsPoint(state)) return false;
        }
        return true;
    }

    static bool Shows(const Node& node, const State& state) {
        for (Component* c : node.Components())
            if (c->Running() && RoleOf(*c) == IsGraphic && static_cast<Graphic*>(c)->hits) return ContainsPoint(state);
        return false;
    }

    static bool HasMask(const Node& node) {
        return std::ranges::any_of(node.Components(), [](Component* c) { return c->Running() && RoleOf(*c) == IsMask; });
    }

    static bool ContainsPoint(const State& state) {
        if (!state.transform.hasLayout) return false;
        const Ray ray = state.ray.In(state.transform.matrix);
        const Vec3 direction = ray.to - ray.from;
        if (std::abs(direction.z) < 1e-9F) return false;  // seen edge-on
        // Follows the ray to the node's plane at z = 0: from z 4 with a direction of -2, the
        // factor is -2, and two steps forward lead to 0.
        const Vec3 pointOnPlane = ray.from - direction * (ray.from.z / direction.z);
        return state.transform.Area().Has(Vec2(pointOnPlane));
    }

    Vec2 m_screen;
    bool m_alwaysInputOnly;
    std::vector<CanvasHits> m_canvases;
};
}  // namespace

// Returns the distance along the ray at which it enters the box; empty if the ray misses the box or the box lies behind.
static std::optional<float> Distance(const Box& box, const Ray& world) {
    // In the box's own space its sides are parallel to the axes. Distances count in steps from
    // `from` to `to`, which the matrix does not change, so boxes of different scale can be
    // compared.
    const Ray ray = world.In(box.node().Matrix());
    const Vec3 direction = ray.to - ray.from;
    // The absolute size keeps `low` below `high` if a size is negative.
    const Vec3 low = box.center - glm::abs(box.size) / 2.F;
    const Vec3 high = box.center + glm::abs(box.size) / 2.F;
    // Starting at 0 makes a ray that begins inside the box hit at distance 0, while a box behind
    // it ends with `leave` below `enter`.
    float enter = 0;
    float leave = std::numeric_limits<float>::max();
    for (int axis = 0; axis < 3; ++axis) {
        if (std::abs(direction[axis]) < 1e-9F) {  // parallel to these two sides
            if (ray.from[axis] < low[axis] || ray.from[axis] > high[axis]) return std::nullopt;
            continue;
        }
        const float toLow = (low[axis] - ray.from[axis]) / direction[axis];
        const float toHigh = (high[axis] - ray.from[axis]) / direction[axis];
        // The ray is inside the box while it is between all three pairs of sides. If x allows 2 to
        // 5 and y allows 3 to 7, it enters at 3 and leaves at 5; if y allowed 6 to 7, `enter` 6
        // would exceed `leave` 5, a miss.
        enter = std::max(enter, std::min(toLow, toHigh));
        leave = std::min(leave, std::max(toLow, toHigh));
    }
    return enter <= leave ? std::optional(enter) : std::nullopt;
}

static void AddModels(std::vector<PointerHit>& hits, const std::vector<Ref<Box>>& boxes, const Ref<Camera>& camera, Vec2 screen) {
    Ray ray = Ray::Through(screen, camera);
    std::vector<std::pair<float, PointerHit>> found;
    for (const Ref<Box>& box : boxes)
        if (box->Running() && camera->Sees(box->node().layer))
            if (auto distance = Distance(*box, ray)) found.push_back({*distance, {box->node(), camera}});
    std::stable_sort(found.begin(), found.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    // A node seen by several cameras, or already hit on a canvas, keeps its first and frontmost
    // place.
    for (const auto& [distance, hit] : found)
        if (std::none_of(hits.begin(), hits.end(), [&hit = hit](const PointerHit& known) { return known.node == hit.node; }))
            hits.push_back(hit);
}

// Like Scenes::All, but with the cached RoleOf: a dynamic_cast of every component is too slow for each movement of a finger.
template <class T>
static void Find(const Node& node, CanvasRole role, std::vector<Ref<T>>& found) {
    if (!node.ActiveInScene()) return;
    for (Component* c : node.Components())
        if (RoleOf(*c) == role) found.emplace_back(static_cast<T*>(c));
    for (Node* child : node.Children()) Find(*child, role, found);
}

std::vector<PointerHit> HitTest(Vec2 screen, bool alwaysInputOnly) {
    std::vector<PointerHit> hits = CanvasSearch(screen, alwaysInputOnly).Run();
    std::vector<Ref<Box>> boxes;
    if (!alwaysInputOnly) Scenes::ForEachRoot([&](Node& node) { Find(node, IsBox, boxes); });
    // Spares the second walk through the scene when there are no boxes to test.
    if (boxes.empty()) return hits;
    std::vector<Ref<Camera>> cameras;
    Scenes::ForEachRoot([&](Node& node) { Find(node, IsCamera, cameras); });
    // Cameras of greater depth come first, which matches the order of the canvases.
    std::stable_sort(cameras.begin(), cameras.end(), [](const auto& a, const auto& b) { return a->depth > b->depth; });
    for (const Ref<Camera>& camera : cameras)
        if (camera->Running() && !camera->target && camera->Pixels().Has(screen)) AddModels(hits, boxes, camera, screen);
    return hits;
}
