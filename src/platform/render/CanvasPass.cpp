#include "platform/render/CanvasPass.h"

#include <glm/gtc/matrix_transform.hpp>

#include "platform/render/Models.h"
#include "platform/render/PointBounds.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Text.h"

std::vector<CanvasPass::PendingCanvas> CanvasPass::s_pending;
Vertices CanvasPass::s_vertices;

static Vec2 OnScreen(const Mat4& toScreen, Vec2 at) {
    Vec4 p = toScreen * Vec4(at, 0, 1);
    return Vec2(p) / (p.w == 0 ? 1e-6F : p.w);
}

static Rect BoundsOf(const CanvasTransform& transform) {
    const Rect area = transform.Area();
    PointBounds bounds;
    for (float x : {area.x, area.Right()})
        for (float y : {area.y, area.Top()}) bounds.Add(OnScreen(transform.matrix, {x, y}));
    return bounds.Area();
}

// A canvas without a camera lies on the screen itself. Models on it may be up to kDepthRange units behind it or in front of it.
static Mat4 ScreenMatrix(const Camera* camera) {
    constexpr float kDepthRange = 10000;
    return camera ? camera->ScreenMatrix() : glm::scale(Mat4(1), {1, 1, 1 / kDepthRange});
}

void CanvasPass::Run() {
    Scenes::ForEachRoot([this](Node& node) { FindCanvases(node); });
    DrawPending(0);
}

void CanvasPass::FindCanvases(Node& node) {
    if (!node.ActiveInScene()) return;
    for (Component* c : node.Components())
        if (RoleOf(*c) == IsCanvas) {
            if (!c->Running()) return;  // a disabled canvas hides everything below it
            auto& canvas = static_cast<Canvas&>(*c);
            State state;
            state.camera = canvas.camera.get();
            state.clip = Camera::PixelsOf(state.camera);
            state.transform.matrix = ScreenMatrix(state.camera) * (node.Parent() ? node.Parent()->Matrix() : Mat4(1));
            s_pending.push_back({&node, &canvas, state});
            return;
        }
    for (Node* child : node.Children()) FindCanvases(*child);
}

// Draws each canvas, then those found below it, so that canvases with the same order are drawn in the order of the tree.
void CanvasPass::DrawPending(std::size_t first) {
    for (std::size_t i = first; i < s_pending.size(); ++i) {
        PendingCanvas next = s_pending[i];
        std::size_t below = s_pending.size();
        DrawCanvas(next);
        if (i + 1 < below) DrawPending(below);
    }
    s_pending.resize(first);
}

void CanvasPass::DrawCanvas(const PendingCanvas& next) {
    const Camera* camera = next.above.camera;
    if (camera && (!camera->Running() || !camera->Sees(next.node->layer))) return;
    const DrawList::Group group{.onScreen = !camera || !camera->target,
                                .depth = camera ? camera->depth : std::numeric_limits<float>::max(),
                                .canvas = true,
                                .order = next.canvas->order,
                                .first = m_list.m_count};
    State state = next.above;
    state.canvas = next.canvas;
    Visit(*next.node, state);
    m_list.AddGroup(group);
}

void CanvasPass::Visit(Node& node, const State& above) {
    if (!node.ActiveInScene()) return;
    State state = above;
    state.transform = above.transform.Below(node);
    bool masked = false;
    for (Component* c : node.Components()) {  // first those that affect the whole node
        CanvasRole role = RoleOf(*c);
        if (!c->Running() && role == IsCanvas) return;
        if (!c->Running()) continue;
        if (role == IsGroup) state.alpha *= std::clamp(static_cast<GroupAlpha&>(*c).alpha, 0.0F, 1.0F);
        else if (role == IsMask) masked = true;
        else if (role == IsCanvas && c != above.canvas && static_cast<Canvas&>(*c).ownOrder) {
            s_pending.push_back({&node, static_cast<Canvas*>(c), above});
            s_pending.back().above.clip = Camera::PixelsOf(above.camera);
            return;
        }
    }
    if (state.alpha <= 0) return;
    for (std::size_t i = 0; i < node.Components().size(); ++i) {
        Component* c = node.Components()[i];
        if (!c->Running()) continue;
        if (CanvasRole role = RoleOf(*c); role == IsGraphic) Draw(static_cast<Graphic&>(*c), state);
        else if (role == IsRenderer) DrawModel(static_cast<Renderer&>(*c), state);
    }
    if (masked) state.clip = state.clip.Intersect(BoundsOf(state.transform));
    if (state.clip.width > 0 && state.clip.height > 0)
        for (Node* child : node.Children()) Visit(*child, state);
}

void CanvasPass::Draw(Graphic& graphic, const State& state) {
    if (state.transform.matrix[3].w <= 0) return;  // behind the viewer
    s_vertices.all.clear();
    s_vertices.texture = {};
    s_vertices.text.reset();
    if (!Guarded([&] { graphic.Draw(s_vertices); }) || s_vertices.all.empty()) return;
    bool isText = s_vertices.text != nullptr;
    PointBounds bounds;
    for (Vertex& v : s_vertices.all) {
        v.at = OnScreen(state.transform.matrix, v.at);
        v.color.a *= state.alpha;
        bounds.Add(v.at);
    }
    const Rect& clip = state.clip;
    if (bounds.high.x <= clip.x || bounds.high.y <= clip.y || bounds.low.x >= clip.Right() || bounds.low.y >= clip.Top()) return;

    DrawItem& item = m_list.Add(isText ? DrawItem::Text : DrawItem::Image);
    Fill(item, graphic.node(), state);
    item.color = graphic.color;
    item.color.a *= state.alpha;
    item.SetMaterial(graphic.material);
    item.texture = std::move(s_vertices.texture);  // leaves no second Ref, which would keep the texture in use
    item.lines = s_vertices.text;
    if (isText) item.text = static_cast<Text&>(graphic).text;
    for (const Vertex& v : s_vertices.all) m_list.AddPoint(item, v);
}

void CanvasPass::DrawModel(Renderer& renderer, const State& state) {
    if (state.camera && !state.camera->Sees(renderer.node().layer)) return;
    renderer.lastCanvasFrame = Clock::frame;
    AddRenderer(m_list, renderer, state.transform.matrix, ScreenMatrix(state.camera),
                [&](DrawItem& item) { Fill(item, renderer.node(), state); });
}

void CanvasPass::Fill(DrawItem& item, Node& node, const State& state) {
    item.node = node;
    item.canvas = *state.canvas;
    item.camera = state.camera;
    if (state.camera) item.target = state.camera->target;
    item.clip = state.clip;
    if (item.kind == DrawItem::Model) {
        item.text = node.name;
        return;
    }
    item.rect = BoundsOf(state.transform);
    Vec2 side = OnScreen(state.transform.matrix, {0, 1}) - OnScreen(state.transform.matrix, {0, 0});
    item.scale = glm::length(side);
}
