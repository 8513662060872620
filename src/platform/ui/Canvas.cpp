#include "platform/ui/Canvas.h"

#include "platform/render/Camera.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Node.h"
#include "platform/scene/RunningList.h"
#include "platform/ui/Layout.h"

template struct Registered<Canvas>;
template struct Registered<CanvasScaler>;
template struct Registered<GroupAlpha>;
template struct Registered<Mask>;

constexpr float kDistance = 100;  // between a canvas and its camera

static RunningList<Canvas> g_canvases;
static RunningList<GroupAlpha> g_groups;
[[maybe_unused]] static const bool g_fitted =
    Frame::Add(Frame::Drawing, [] { g_canvases.Each([](Canvas& canvas) { canvas.Fit(); }); }, -100);
[[maybe_unused]] static const bool g_notified = Frame::Add(
    Frame::Drawing,
    [] {  // after Canvas::Fit and Flow::Arrange, so that all sizes are final
        g_canvases.Each([](Canvas& canvas) {
            if (Canvas::Of(canvas.node()) == &canvas) canvas.layout().NotifyChanges(Vec2(0));
        });
        g_groups.Each([](GroupAlpha& group) { group.NotifyChanges(); });
    },
    -80);

float CanvasScaler::Factor() const {
    const Canvas* canvas = Canvas::Of(node());
    Rect pixels = Camera::PixelsOf(canvas ? canvas->camera.get() : nullptr);
    if (reference.x <= 0 || reference.y <= 0 || pixels.width <= 0 || pixels.height <= 0) return 1;
    // Mixes the logarithms, so that a screen twice as wide and half as high keeps the size at match = 0.5.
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
    g_canvases.Add(*this);
    Fit();
}

void Canvas::Fit() {
    if (Of(node()) != this) return;
    Ref<CanvasScaler> scaler = node().Get<CanvasScaler>();
    Rect pixels = Camera::PixelsOf(camera.get());
    float factor = scaler ? scaler->Factor() : pixels.height / 1080;
    if (factor <= 0) return;
    Layout& canvasLayout = layout();
    canvasLayout.anchorMin = canvasLayout.anchorMax = canvasLayout.pivot = {.5F, .5F};
    canvasLayout.size = Vec2(pixels.width, pixels.height) / factor;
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
    if (eye) {  // a camera that lies below its own canvas must not be moved with it
        eye->SetPos(eyeAt);
        eye->SetRot(turn);
    }
}

void GroupAlpha::Show(bool shown) {
    alpha = shown ? 1 : 0;
    interactable = blocksHits = shown;
}

void GroupAlpha::OnEnable() { g_groups.Add(*this); }

void GroupAlpha::NotifyChanges() {
    std::array now{alpha, interactable ? 1.0F : 0.0F, blocksHits ? 1.0F : 0.0F};
    if (std::exchange(m_notified, now) != now) node().NotifyBelow(Notice::CanvasGroupChanged);
}
