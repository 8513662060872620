#include "platform/render/CameraPass.h"

#include <tuple>

#include "platform/render/Draw.h"
#include "platform/render/ImageEffect.h"
#include "platform/render/Models.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Node.h"

static Ref<Camera> g_current;

Ref<Camera> Camera::Current() { return g_current; }
void Camera::Render() { CameraPass(Frame::drawList).DrawCamera(*this); }

void CameraPass::Run() {
    std::vector<Ref<Camera>> cameras;  // a copy, as callbacks may add and destroy cameras
    for (Camera* camera : Camera::All()) cameras.emplace_back(camera);
    for (Renderer* renderer : Renderer::All()) renderer->seen = renderer->lastCanvasFrame == Clock::frame;
    for (const Ref<Camera>& camera : cameras) {
        if (!camera || !camera->Running()) continue;
        const DrawList::Group group{
            .onScreen = !camera->target, .depth = camera->depth, .canvas = false, .order = 0, .first = m_list.m_count};
        DrawCamera(*camera);
        m_list.AddGroup(group);
    }
    NotifyVisibility();
}

void CameraPass::DrawCamera(Camera& camera) {
    struct Drawing {  // restores the previous camera, as callbacks may render one while another is being drawn
        Ref<Camera> previous = g_current;

        explicit Drawing(Camera& current) { g_current = current; }

        ~Drawing() { g_current = previous; }
    } drawing(camera);

    Ref<Camera> alive(camera);
    Node& node = camera.node();
    node.Notify(Notice::PreCull);
    std::vector<Seen> seen = SeenBy(camera);
    node.Notify(Notice::PreRender);
    if (camera.clear == Camera::Sky || camera.clear == Camera::Colour) {
        DrawItem& item = m_list.Add(DrawItem::Clear);
        Fill(item, camera);
        item.node = node;
        item.rect = item.clip;
        item.color = camera.background;
    }
    for (const Seen& object : seen)
        if (object.renderer && alive) DrawModel(*object.renderer, camera);
    if (!alive) return;
    for (const Draw::MeshInstance& instance : Draw::Meshes())
        if (instance.mesh && camera.Sees(instance.layer))
            AddModel(m_list, &*instance.mesh, {&instance.material, 1},
                     {camera.ScreenMatrix() * instance.toWorld, instance.toWorld}, [&](DrawItem& item) { Fill(item, camera); });
    node.Notify(Notice::PostRender);
    if (alive) ApplyEffects(camera);
}

void CameraPass::Fill(DrawItem& item, Camera& camera) {
    item.camera = camera;
    item.target = camera.target;
    item.clip = camera.Pixels();
}

// By queue, then from back to front, as transparent objects need it.
bool CameraPass::Seen::operator<(const Seen& other) const {
    return std::tuple(queue, -distance) < std::tuple(other.queue, -other.distance);
}

std::vector<CameraPass::Seen> CameraPass::SeenBy(const Camera& camera) const {
    std::vector<Seen> seen;
    Mat4 view = camera.View();
    for (Renderer* renderer : Renderer::All()) {
        if (renderer->lastCanvasFrame == Clock::frame || !camera.Sees(renderer->node().layer)) continue;
        const auto& materials = renderer->materials;
        int queue = !materials.empty() && materials.front() ? materials.front()->Queue() : 0;
        seen.push_back({queue, (view * Vec4(renderer->node().Pos(), 1)).z, renderer});
    }
    std::stable_sort(seen.begin(), seen.end());
    return seen;
}

void CameraPass::DrawModel(Renderer& renderer, Camera& camera) {
    Ref<Renderer> alive(renderer);
    Node& node = renderer.node();
    node.Notify(Notice::WillRenderObject);
    if (!alive || !renderer.Running()) return;
    const Mat4 world = camera.ScreenMatrix();
    const bool seen = AddRenderer(m_list, renderer, world * node.Matrix(), world, [&](DrawItem& item) {
        Fill(item, camera);
        item.node = node;
        item.text = node.name;
    });
    if (!seen) return;
    renderer.seen = true;
    node.Notify(Notice::RenderObject);
}

void CameraPass::NotifyVisibility() {
    std::vector<Ref<Renderer>> changed;
    for (Renderer* renderer : Renderer::All())
        if (std::exchange(renderer->visible, renderer->seen) != renderer->seen) changed.emplace_back(renderer);
    for (const Ref<Renderer>& renderer : changed)
        if (renderer) renderer->node().Notify(renderer->visible ? Notice::BecameVisible : Notice::BecameInvisible);
}

void CameraPass::CaptureImage(Camera& camera, const Ref<RenderTexture>& image) {
    if (camera.target) return Draw::Copy(camera.target, image);  // its image is already in a texture
    DrawItem& item = m_list.Add(DrawItem::CaptureScreen);
    item.camera = camera;
    item.rect = camera.Pixels();
    item.target = image;
}

// Each effect reads the image of the camera or of the previous effect. The last one writes to the camera's target.
void CameraPass::ApplyEffects(Camera& camera) {
    std::vector<Ref<ImageEffect>> effects;
    for (const Ref<ImageEffect>& effect : camera.node().All<ImageEffect>())
        if (effect->Running()) effects.push_back(effect);
    const Rect size = camera.Pixels();
    auto makeImage = [&] { return RenderTexture::Temp(static_cast<int>(size.width), static_cast<int>(size.height)); };
    Ref<RenderTexture> source = makeImage();
    Ref<RenderTexture> target = camera.target;
    if (!effects.empty()) CaptureImage(camera, source);
    camera.node().Notify(Notice::RenderImage, {source, target});
    for (std::size_t i = 0; i < effects.size(); ++i) {
        Ref<RenderTexture> next = i + 1 < effects.size() ? makeImage() : target;
        if (effects[i]) Guarded([&] { effects[i]->Apply(source, next); });
        RenderTexture::Release(source);
        source = next;
    }
    if (effects.empty()) RenderTexture::Release(source);
}
