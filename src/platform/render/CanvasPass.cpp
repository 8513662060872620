#include "platform/render/CanvasPass.h"

#include <glm/gtc/matrix_transform.hpp>

#include "platform/render/Models.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Text.h"

std::vector<CanvasPass::Waiting> CanvasPass::s_waiting;
Vertices CanvasPass::s_vertices;

static Vec2 OnScreen(const Mat4& toScreen, Vec2 at) {
    Vec4 p = toScreen * Vec4(at, 0, 1);
    return Vec2(p) / (p.w == 0 ? 1e-6F : p.w);
}
static Rect Around(const CanvasPlace& place) {
    const Mat4& toScreen = place.matrix;
    Rect area = place.Area();
    Vec2 first = OnScreen(toScreen, {area.x, area.y}), least = first, greatest = first;
    for (Vec2 corner : {Vec2(area.x, area.Top()), Vec2(area.Right(), area.Top()), Vec2(area.Right(), area.y)}) {
        Vec2 p = OnScreen(toScreen, corner);
        least = glm::min(least, p), greatest = glm::max(greatest, p);
    }
    return {least.x, least.y, greatest.x - least.x, greatest.y - least.y};
}
// A canvas without a camera lies on the screen itself. Models on it may be up to kRoom units behind it or in front of it.
static Mat4 ScreenMatrix(const Camera* camera) {
    constexpr float kRoom = 10000;
    return camera ? camera->ScreenMatrix() : glm::scale(Mat4(1), {1, 1, 1 / kRoom});
}

void CanvasPass::Run() {
    Scenes::EachTop([this](Node& node) { FindCanvases(node); });
    DrawFrom(0);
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
            state.place.matrix = ScreenMatrix(state.camera) * (node.Parent() ? node.Parent()->Matrix() : Mat4(1));
            s_waiting.push_back({&node, &canvas, state});
            return;
        }
    for (Node* child : node.Children()) FindCanvases(*child);
}
// Draws each canvas, then those found below it, so that canvases with the same order are drawn in the order of the tree.
void CanvasPass::DrawFrom(std::size_t first) {
    for (std::size_t i = first; i < s_waiting.size(); ++i) {
        Waiting next = s_waiting[i];
        std::size_t below = s_waiting.size();
        DrawCanvas(next);
        if (i + 1 < below) DrawFrom(below);
    }
    s_waiting.resize(first);
}
void CanvasPass::DrawCanvas(const Waiting& next) {
    const Camera* camera = next.above.camera;
    if (camera && (!camera->Running() || !camera->Sees(next.node->layer))) return;
    DrawList::Group group{!camera || !camera->target,
                          camera ? camera->depth : std::numeric_limits<float>::max(),
                          true,
                          next.canvas->order,
                          m_list.m_count,
                          0};
    State state = next.above;
    state.canvas = next.canvas;
    Visit(*next.node, state);
    m_list.Close(group);
}

void CanvasPass::Visit(Node& node, const State& above) {
    if (!node.ActiveInScene()) return;
    State state = above;
    state.place = above.place.Below(node);
    bool masked = false;
    for (Component* c : node.Components()) {  // first those that affect the whole node
        CanvasRole role = RoleOf(*c);
        if (!c->Running() && role == IsCanvas) return;
        if (!c->Running()) continue;
        if (role == IsGroup) state.alpha *= std::clamp(static_cast<GroupAlpha&>(*c).alpha, 0.0F, 1.0F);
        else if (role == IsMask) masked = true;
        else if (role == IsCanvas && c != above.canvas && static_cast<Canvas&>(*c).ownOrder) {
            s_waiting.push_back({&node, static_cast<Canvas*>(c), above});
            s_waiting.back().above.clip = Camera::PixelsOf(above.camera);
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
    if (masked) state.clip = state.clip.Intersect(Around(state.place));
    if (state.clip.width > 0 && state.clip.height > 0)
        for (Node* child : node.Children()) Visit(*child, state);
}

void CanvasPass::Draw(Graphic& graphic, const State& state) {
    if (state.place.matrix[3].w <= 0) return;  // behind the viewer
    s_vertices.all.clear();
    s_vertices.picture = {};
    s_vertices.text.reset();
    if (!Guarded([&] { graphic.Draw(s_vertices); }) || s_vertices.all.empty()) return;
    bool isText = s_vertices.text != nullptr;
    Vec2 least(std::numeric_limits<float>::max()), greatest = -least;
    for (Vertex& v : s_vertices.all) {
        v.at = OnScreen(state.place.matrix, v.at);
        v.color.a *= state.alpha;
        least = glm::min(least, v.at), greatest = glm::max(greatest, v.at);
    }
    const Rect& clip = state.clip;
    if (greatest.x <= clip.x || greatest.y <= clip.y || least.x >= clip.Right() || least.y >= clip.Top()) return;

    DrawItem& item = m_list.Add(isText ? DrawItem::Text : DrawItem::Picture);
    Fill(item, graphic.node(), state);
    item.color = graphic.color;
    item.color.a *= state.alpha;
    item.Wear(graphic.material);
    item.texture = s_vertices.picture;
    item.lines = s_vertices.text;
    if (isText) item.text = static_cast<Text&>(graphic).text;
    for (const Vertex& v : s_vertices.all) m_list.AddPoint(item, v);
}
void CanvasPass::DrawModel(Renderer& renderer, const State& state) {
    if (state.camera && !state.camera->Sees(renderer.node().layer)) return;
    renderer.shownOnCanvas = Clock::frame;
    AddShown(m_list, renderer, state.place.matrix, ScreenMatrix(state.camera),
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
    item.rect = Around(state.place);
    Vec2 side = OnScreen(state.place.matrix, {0, 1}) - OnScreen(state.place.matrix, {0, 0});
    item.scale = glm::length(side);
}
