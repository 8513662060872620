/*
 * Gives the ground one of two kinds of shadow: a texture that a second camera renders from the
 * projector's view, or a fixed material. Check applies the requested Type to the projector and
 * announces the change. While Type is Projector, Update creates the camera and texture as needed
 * and renders into the texture that the projector's material reads. ShadowPlane chooses the
 * ground's material once, after a wait, and UIShadowCtrl merely switches the projector off and on.
 */
#include "battle/rendering/ShadowProjector.h"

#include "battle/BattleController.h"
#include "battle/BattleResourcesManager.h"
#include "core/GameManager.h"
#include "data/TableWrapper.h"
#include "data/tables/StageTables.h"
#include "fx/BlurGenerator.h"
#include "hotpatch/Hotfix.h"
#include "platform/device/Screen.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Node.h"

void ShadowProjector::Awake() {
    HOTFIX(Awake);
    Active = this;
    m_Projector = node().Get<Projector>();
}

void ShadowProjector::OnEnable() {
    HOTFIX(OnEnable);
    // The quality setting is read at each enabling, so a change of it takes effect the next time
    // the component is enabled. Awake must have run, as Check does nothing without m_Projector.
    Type = GameManager::enableHD() ? ShadowType::Projector : ShadowType::Point;
    Check();
}

void ShadowProjector::Start() {
    HOTFIX(Start);
    InitShadowAlpha();
    GetLightDirect();
}

void ShadowProjector::Update() {
    HOTFIX(Update);
    RenderObjects();
}

void ShadowProjector::OnDisable() {
    HOTFIX(OnDisable);
    Clear();
}

void ShadowProjector::Check() {
    HOTFIX(Check);
    // `_type` starts as Projector, so a first request for Projector ends here without an event.
    // Without a projector `_type` stays unchanged, so a later call can still apply the request.
    if (Type == _type || !m_Projector) return;
    // Stored before the event is raised, so a handler that calls Check again returns at once.
    _type = Type;
    m_Projector->SetEnabled(Type == ShadowType::Projector);
    if (Type == ShadowType::Point) Clear();
    ShadowTypeChangedHandler.Raise(Type);
}

void ShadowProjector::ShowShadow() {
    HOTFIX(ShowShadow);
    if (m_Projector) m_Projector->SetEnabled(true);
}

void ShadowProjector::HideShadow() {
    HOTFIX(HideShadow);
    // Type is left alone, so RenderObjects goes on updating the texture and ShowShadow has a
    // current one at once.
    if (m_Projector) m_Projector->SetEnabled(false);
}

void ShadowProjector::InitShadowAlpha() {
    HOTFIX(InitShadowAlpha);
    Ptr<const MapDesData> map = TableWrapper<MapDesData>::Instance->GetData(BattleController::MapId);
    if (map && m_Projector && m_Projector->material && m_Projector->material->Has("_ShadowAlpha"))
        m_Projector->material->Set("_ShadowAlpha", map->ShadowAlpha);
}

Vec4 ShadowProjector::GetLightDirect() {
    HOTFIX(GetLightDirect);
    // The 0 in w keeps the node's position out of the product, so only its forward axis is turned.
    // The result is kept, so later turns of the node are not followed.
    if (LightDirect == Vec4(0)) LightDirect = node().Matrix() * Vec4(0, 0, 1, 0);
    return LightDirect;
}

// ---- Rendering from the direction of the light
void ShadowProjector::RenderObjects() {
    HOTFIX(RenderObjects);
    if (Type != ShadowType::Projector || !m_Projector) return;
    CreateLightSpaceCamera()->Render();
}

Ref<Camera> ShadowProjector::CreateLightSpaceCamera() {
    HOTFIX(CreateLightSpaceCamera);
    if (!currentCamera) {
        Ref<Node> eye = Node::Make("ProjectorCam", node());
        eye->internal = true;
        currentCamera = eye->Add<Camera>();
        currentCamera->SetEnabled(false);  // renders only on demand
        if (useBlur) UseBlur(*eye->Add<BlurGenerator>());
        InitCamera(*currentCamera);
    }
    // Checked apart from the camera, because Clear destroys only the texture. After the component
    // is enabled again, the old camera gets a new target.
    if (!shadowTexture) {
        shadowTexture = CreateShadowTexture();
        currentCamera->target = shadowTexture;
    }
    return currentCamera;
}

Ref<RenderTexture> ShadowProjector::CreateShadowTexture() {
    HOTFIX(CreateShadowTexture);
    // With shadowSize 0.5, a screen of 1920 x 1080 gives a texture of 960 x 540. The size is fixed
    // until Clear drops the texture.
    const float width = shadowSize * static_cast<float>(Screen::width);
    const float height = shadowSize * static_cast<float>(Screen::height);
    Ref<RenderTexture> texture = RenderTexture::Make(static_cast<int>(width), static_cast<int>(height));
    const Ref<Material>& ground = m_Projector->material;
    // Must be set for each new texture, since the material may still refer to the one that Clear
    // destroyed.
    if (ground && ground->Has("_ShadowTex")) ground->Set("_ShadowTex", Ref<Texture>(texture));
    return texture;
}

void ShadowProjector::UseBlur(BlurGenerator& blur) {
    HOTFIX(UseBlur, blur);
    blur.useBlur = useBlur;
    blur.blurMat = blurMat;
    blur.times = blurTimes;
    blur.offset = blurOffset / 128;
}

void ShadowProjector::InitCamera(Camera& camera) {
    HOTFIX(InitCamera, camera);
    camera.clear = Camera::Colour;
    camera.background = {1, 1, 1, 0};
    // The camera takes over the projector's view, so that each shadow is projected along the line
    // it was rendered from. The values are copied once, when the camera is created, so later
    // changes to the projector don't reach it.
    camera.near = m_Projector->near;
    camera.far = m_Projector->far;
    camera.orthographic = m_Projector->orthographic;
    camera.orthoSize = m_Projector->orthoSize;
    camera.fov = m_Projector->fov;
    camera.aspect = m_Projector->aspect;
    camera.depthTexture = false;
    camera.onlyShapes = true;
    // A mask with a single bit. Nodes on other layers cast no projected shadow.
    camera.mask = 1 << Layer("Actor");
}

void ShadowProjector::Clear() {
    HOTFIX(Clear);
    if (shadowTexture) shadowTexture->Destroy();
    // Emptying the reference makes CreateLightSpaceCamera build a new texture before the camera
    // renders again.
    shadowTexture = {};
}

// ---- The ground
void ShadowPlane::Awake() {
    HOTFIX(Awake);
    Active = this;
}

void ShadowPlane::Start() {
    HOTFIX(Start);
    StartRoutine(WaitForMaterials());
}

Routine ShadowPlane::WaitForMaterials() {
    HOTFIX_ROUTINE(WaitForMaterials);
    co_await While([this] { return WaitForBattleResourceManager; });
    // Type is read after the wait, so a change made during loading still counts.
    if (ShadowProjector::Active) SetMaterial(ShadowProjector::Active->Type);
}

void ShadowPlane::SetMaterial(ShadowType shadowType) {
    HOTFIX(SetMaterial, shadowType);
    Ref<Renderer> renderer = node().Get<Renderer>();
    if (!renderer) return;
    const char* path = shadowType == ShadowType::Projector ? BattleAssets::ProjectedShadow : BattleAssets::PointShadow;
    renderer->materials = {BattleResourcesManager::Active->ShadowMaterialDict.at(path)};
}

void UIShadowCtrl::OnEnable() {
    HOTFIX(OnEnable);
    if (Sobj) Sobj->HideShadow();
}

void UIShadowCtrl::OnDisable() {
    HOTFIX(OnDisable);
    if (Sobj) Sobj->ShowShadow();
}
