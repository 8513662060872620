#include "platform/ui/Canvas.h"

#include "platform/device/Screen.h"
#include "platform/render/Camera.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"

template struct Registered<Canvas>;
template struct Registered<CanvasScaler>;
template struct Registered<GroupAlpha>;
template struct Registered<Mask>;

constexpr float kDistance = 100;  // of a canvas from its camera

static std::vector<Ref<Canvas>> g_canvases;
[[maybe_unused]] static const bool g_fitted = Frame::Add(
    Frame::Drawing,
    [] {
        std::erase_if(g_canvases, [](const Ref<Canvas>& canvas) { return !canvas || !canvas->Running(); });
        for (const Ref<Canvas>& canvas : g_canvases) canvas->Fit();
    },
    -100);

static Rect PixelsOf(const Canvas* canvas) {
    if (canvas && canvas->camera) return canvas->camera->Pixels();
    return {0, 0, static_cast<float>(Screen::viewWidth), static_cast<float>(Screen::viewHeight)};
}
float CanvasScaler::Factor() const {
    Rect pixels = PixelsOf(Canvas::Of(node()));
    if (reference.x <= 0 || reference.y <= 0 || pixels.width <= 0 || pixels.height <= 0) return 1;
    return std::exp2(glm::mix(std::log2(pixels.width / reference.x), std::log2(pixels.height / reference.y), match));
}

Canvas* Canvas::Of(const Node& node) {
    std::vector<Ref<Canvas>> all = node.AllAbove<Canvas>();
    return all.empty() ? nullptr : all.back().get();
}
void Canvas::Awake() {
    node().GetOrAdd<Layout>();
    Fit();
}
void Canvas::OnEnable() {
    if (std::find(g_canvases.begin(), g_canvases.end(), Ref<Canvas>(this)) == g_canvases.end()) g_canvases.emplace_back(this);
    Fit();
}
void Canvas::Fit() {
    if (Of(node()) != this) return;
    Ref<CanvasScaler> scaler = node().Get<CanvasScaler>();
    Rect pixels = PixelsOf(this);
    float factor = scaler ? scaler->Factor() : pixels.height / 1080;
    if (factor <= 0) return;
    Layout& place = layout();
    place.anchorMin = place.anchorMax = place.pivot = {.5F, .5F};
    place.size = Vec2(pixels.width, pixels.height) / factor;
    float scale = factor;
    Vec3 at(pixels.Center(), 0);
    Quat turn(1, 0, 0, 0);
    if (camera) {
        float distance = kDistance > camera->near && kDistance < camera->far ? kDistance : (camera->near + camera->far) / 2;
        Vec3 low = camera->ToWorld({at.x, pixels.y, distance}), high = camera->ToWorld({at.x, pixels.Top(), distance});
        scale *= glm::distance(low, high) / pixels.height;
        at = camera->ToWorld({at.x, at.y, distance});
        turn = camera->node().Rot();
    }
    Ref<Node> eye = camera && camera->node().IsBelow(node()) ? Ref<Node>(camera->node()) : Ref<Node>();
    Vec3 eyeAt = eye ? eye->Pos() : Vec3(0);
    Ref<Node> parent = node().Parent();
    node().SetLocalScale(Vec3(scale) / (parent ? glm::max(parent->Scale(), Vec3(1e-6F)) : Vec3(1)));
    node().SetPos(at);
    node().SetRot(turn);
    if (eye) eye->SetPos(eyeAt), eye->SetRot(turn);  // a camera below its own canvas would run away with it
}
