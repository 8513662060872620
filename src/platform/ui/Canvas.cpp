/*
 * Keeps outermost canvases covering the screen or their camera's view, and tells the nodes below
 * when sizes or group values change. OnEnable enters canvases and groups in two running lists,
 * which two Drawing callbacks go through: the first fits the canvases, the second sends the
 * notices. Fit takes its scale from a CanvasScaler, if the node has one, and its place in the
 * world from PlaceInView.
 */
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
    // A size of 0 would make a logarithm infinite, so the factor is 1 then. At match = 0, 2560
    // pixels against a reference of 1920 give 1.33.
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

namespace {
struct Placement {  // in world space
    Vec3 position{0};
    Quat rotation{1, 0, 0, 0};
    float pixelSize = 1;
};
}  // namespace

// Returns where a canvas covers these pixels: on the screen itself, or in front of its camera.
static Placement PlaceInView(const Rect& pixels, const Camera* camera) {
    const Vec2 center = pixels.Center();
    if (!camera) return {.position = Vec3(center, 0)};
    // If kDistance lies outside the camera's range, the canvas goes halfway between the planes:
    // near 1 and far 51 give 26.
    const bool isVisible = kDistance > camera->near && kDistance < camera->far;
    const float distance = isVisible ? kDistance : (camera->near + camera->far) / 2;
    const Vec3 bottom = camera->ToWorld({center.x, pixels.y, distance});
    const Vec3 top = camera->ToWorld({center.x, pixels.Top(), distance});
    // The last value is the world height of the view at that distance per pixel: 10 units over
    // 1000 pixels give 0.01.
    return {camera->ToWorld({center.x, center.y, distance}), camera->node().Rot(), glm::distance(bottom, top) / pixels.height};
}

void Canvas::Fit() {
    if (Of(node()) != this) return;
    Ref<CanvasScaler> scaler = node().Get<CanvasScaler>();
    const Rect pixels = Camera::PixelsOf(camera.get());
    // Without a scaler the canvas is 1080 units high: 1440 pixels give 1.33 pixels per unit.
    const float pixelsPerUnit = scaler ? scaler->Factor() : pixels.height / 1080;
    if (pixelsPerUnit <= 0) return;
    Layout& canvasLayout = layout();
    canvasLayout.anchorMin = canvasLayout.anchorMax = canvasLayout.pivot = {.5F, .5F};
    canvasLayout.size = Vec2(pixels.width, pixels.height) / pixelsPerUnit;

    // A camera below the canvas is carried along when the canvas moves, so its position is read
    // first. Its rotation is kept in `placement`.
    const bool holdsItsCamera = camera && camera->node().IsBelow(node());
    const Vec3 cameraPosition = holdsItsCamera ? camera->node().Pos() : Vec3(0);
    const Placement placement = PlaceInView(pixels, camera.get());
    Ref<Node> parent = node().Parent();
    // Dividing by the parent's scale cancels it out; the lower bound prevents a division by zero.
    const Vec3 parentScale = parent ? glm::max(parent->Scale(), Vec3(1e-6F)) : Vec3(1);
    node().SetLocalScale(Vec3(pixelsPerUnit * placement.pixelSize) / parentScale);
    node().SetPos(placement.position);
    node().SetRot(placement.rotation);
    if (holdsItsCamera) {  // moves the camera back to where it was
        camera->node().SetPos(cameraPosition);
        camera->node().SetRot(placement.rotation);
    }
}

void GroupAlpha::Show(bool shown) {
    alpha = shown ? 1 : 0;
    interactable = blocksHits = shown;
}

void GroupAlpha::OnEnable() { g_groups.Add(*this); }

void GroupAlpha::NotifyChanges() {
    std::array now{alpha, interactable ? 1.0F : 0.0F, blocksHits ? 1.0F : 0.0F};
    // Stores the new values while comparing the old ones, so each change is sent once. A group
    // still at its defaults sends nothing.
    if (std::exchange(m_notified, now) != now) node().NotifyBelow(Notice::CanvasGroupChanged);
}
