/*
 * Gives the water a reflection by rendering the scene, mirrored at the water's plane, into a
 * texture just before the water is drawn. OnNotice filters the calls, and Prepare finds the
 * supported mode, gets a reflection camera for the current camera, copies its settings and
 * renders. Without a reflection camera, the shaders are switched to simple water. The texture and
 * the cameras belong to this component: they are reused between frames, destroyed in OnDisable and
 * created again when needed.
 */
#include "fx/DFWater.h"

#include "hotpatch/Hotfix.h"
#include "platform/render/Draw.h"
#include "platform/render/Renderer.h"
#include "platform/render/SceneEffects.h"
#include "platform/scene/Node.h"

static Ref<Material> MaterialOf(const Node& water) {
    Ref<Renderer> renderer = water.Get<Renderer>();
    return renderer && !renderer->materials.empty() ? renderer->materials.front() : Ref<Material>();
}

// ---- Supported modes
DFWater::WaterMode DFWater::FindHardwareWaterSupport() const {
    HOTFIX(FindHardwareWaterSupport);
    Ref<Material> material = MaterialOf(node());
    return RenderTexture::supported && material && material->Tag("WATERMODE") == "Reflective" ? WaterMode::Reflective
                                                                                              : WaterMode::Simple;
}

DFWater::WaterMode DFWater::GetWaterMode() const {
    // Picks the lower of the wanted and the supported mode, so it depends on the order of the
    // values in WaterMode.
    HOTFIX(GetWaterMode);
    return std::min(m_WaterMode, m_HardwareWaterSupport);
}

// ---- Before the water is drawn
void DFWater::OnNotice(Notice notice, const Args& args) {
    HOTFIX(OnNotice, notice, args);
    // Rendering a reflection can send this notice again for visible water. s_InsideWater stops
    // that from starting a reflection within a reflection.
    if (notice != Notice::WillRenderObject || s_InsideWater || !Enabled() || !MaterialOf(node()) || !Camera::Current()) return;

    struct Inside {  // resets these global settings even if rendering fails
        Inside() { s_InsideWater = true; }
        ~Inside() {
            s_InsideWater = false;
            Draw::invertCulling = false;
        }
    } inside;

    Prepare(Camera::Current());
}

void DFWater::Prepare(Ref<Camera> camera) {
    HOTFIX(Prepare, camera);
    // Must come before CreateWaterObjects, which reads the result through GetWaterMode.
    m_HardwareWaterSupport = FindHardwareWaterSupport();
    Ref<Camera> reflection;
    CreateWaterObjects(camera, reflection);
    UpdateCameraModes(camera, reflection);
    if (reflection) RenderReflection(*camera, *reflection);
    auto& keywords = Shader::GlobalKeywords();
    // The two keywords exclude each other, so the opposite one is removed before the right one is
    // added.
    keywords.erase(reflection ? "WATER_SIMPLE" : "WATER_REFLECTIVE");
    keywords.insert(reflection ? "WATER_REFLECTIVE" : "WATER_SIMPLE");
}

// Leaves reflectionCamera empty in simple mode, which tells Prepare to skip the reflection.
void DFWater::CreateWaterObjects(Ref<Camera> currentCamera, Ref<Camera>& reflectionCamera) {
    reflectionCamera = {};
    HOTFIX(CreateWaterObjects, currentCamera, reflectionCamera);
    if (GetWaterMode() == WaterMode::Simple) return;
    if (!m_ReflectionTexture || m_OldReflectionTextureSize != m_TextureSize) CreateTexture();
    // A separate reflection camera for each viewing camera keeps their settings apart. For a new
    // camera, the lookup adds an empty entry that is filled below.
    reflectionCamera = m_ReflectionCameras[currentCamera];
    if (reflectionCamera) return;
    RemoveUnusedCameras();
    Ref<Node> eye =
        Node::Make("Water Refl Camera id" + std::to_string(node().Id()) + " for " + std::to_string(currentCamera->node().Id()));
    eye->internal = true;
    eye->SetPos(node().Pos());
    eye->SetRot(node().Rot());
    reflectionCamera = m_ReflectionCameras[currentCamera] = eye->Add<Camera>();
    reflectionCamera->SetEnabled(false);  // renders only on demand
    eye->Add<Skybox>();
    eye->Add<Flare>();
}

void DFWater::RemoveUnusedCameras() {  // cameras are destroyed with their scenes and windows
    HOTFIX(RemoveUnusedCameras);
    std::erase_if(m_ReflectionCameras, [](const auto& cameras) {
        // The reflection camera sits on a node of its own, so it would outlive the camera it was
        // made for.
        if (!cameras.first && cameras.second) cameras.second->node().Destroy();
        return !cameras.first;
    });
}

void DFWater::CreateTexture() {
    HOTFIX(CreateTexture);
    constexpr int kDepth = 16;
    if (m_ReflectionTexture) m_ReflectionTexture->Destroy();
    m_ReflectionTexture = RenderTexture::Make(m_TextureSize, m_TextureSize, kDepth);
    m_ReflectionTexture->name = "__WaterReflection" + std::to_string(node().Id());
    m_OldReflectionTextureSize = m_TextureSize;
}

void DFWater::UpdateCameraModes(Ref<Camera> src, Ref<Camera> dest) {
    HOTFIX_STATIC(DFWater, UpdateCameraModes, src, dest);
    if (!dest) return;
    dest->clear = Camera::Colour;
    dest->background = {0, 0, 0, 0};
    dest->near = src->near;
    dest->far = src->far;
    dest->orthographic = src->orthographic;
    dest->orthoSize = src->orthoSize;
    dest->fov = src->fov;
    // The texture is square, so the aspect ratio has to come from the source camera for the
    // reflection to match the view.
    dest->aspect = src->Aspect();
}

// ---- The mirrored scene
void DFWater::RenderReflection(const Camera& from, Camera& reflection) {
    HOTFIX(RenderReflection, from, reflection);
    constexpr int kWaterLayer = 4;
    const Vec3 at = node().Pos();
    const Vec3 up = node().Up();
    const Vec3 eye = from.node().Pos();
    const Vec3 angles = ToAngles(from.node().Rot());
    Mat4 mirror(1);
    // The fourth value is the plane's negative distance from the origin along up. Water at height
    // 5 with an offset of 0.1 gives -5.1, so the mirror lies slightly above the surface.
    CalculateReflectionMatrix(mirror, Vec4(up, -glm::dot(up, at) - m_ClipPlaneOffset));
    reflection.SetView(from.View() * mirror);
    reflection.SetProjection(from.Projection());
    // Puts the near plane on the water, so that objects below the surface do not appear in the
    // reflection. The view must already be set, because CameraSpacePlane reads it.
    reflection.SetProjection(reflection.Oblique(CameraSpacePlane(reflection, at, up, 1)));
    // Leaves out the water's own layer, or the surface could appear in its own reflection.
    reflection.mask = m_ReflectLayers & ~(1 << kWaterLayer);
    reflection.target = m_ReflectionTexture;

    Draw::invertCulling = true;  // mirrored triangles face the other way
    reflection.node().SetPos(Vec3(mirror * Vec4(eye, 1)));
    reflection.node().SetRot(FromAngles({-angles.x, angles.y, angles.z}));
    reflection.Render();
    reflection.node().SetPos(eye);
    Draw::invertCulling = false;
    MaterialOf(node())->Set("_RefTex", Ref<Texture>(m_ReflectionTexture));
}

// Builds a matrix that mirrors points at the plane, whose normal must have length 1. For the plane
// (0, 1, 0, -5), y is negated and then raised by 10, so a point at height 8 lands at 2.
void DFWater::CalculateReflectionMatrix(Mat4& reflectionMat, Vec4 plane) {
    reflectionMat = Mat4(1);
    HOTFIX_STATIC(DFWater, CalculateReflectionMatrix, reflectionMat, plane);
    const Vec3 normal(plane);
    for (int column = 0; column < 4; ++column) reflectionMat[column] -= Vec4(2 * plane[column] * normal, 0);
}

// Returns the water's plane in the camera's space, moved by the offset along the normal. A
// sideSign of -1 turns the plane to face the other way.
Vec4 DFWater::CameraSpacePlane(Ref<Camera> cam, Vec3 pos, Vec3 normal, float sideSign) const {
    HOTFIX(CameraSpacePlane, cam, pos, normal, sideSign);
    const Mat4 view = cam->View();
    const Vec3 point(view * Vec4(pos + normal * m_ClipPlaneOffset, 1));
    // The 0 as fourth component keeps the camera's position out of the result, as a normal is a
    // direction and not a point.
    const Vec3 up = glm::normalize(Vec3(view * Vec4(normal, 0))) * sideSign;
    return Vec4(up, -glm::dot(point, up));
}

void DFWater::OnDisable() {
    HOTFIX(OnDisable);
    if (m_ReflectionTexture) m_ReflectionTexture->Destroy();
    // Clearing the reference makes CreateWaterObjects create a new texture if the water is enabled
    // again.
    m_ReflectionTexture = {};
    for (const auto& [camera, reflection] : std::exchange(m_ReflectionCameras, {}))
        if (reflection) reflection->node().Destroy();
}
