#include "battle/actor/RenderController.h"

#include "battle/Actor.h"
#include "battle/rendering/MaterialRenderer.h"
#include "battle/rendering/ModelRenderer.h"
#include "platform/render/Particles.h"

RenderController::RenderController(::Actor& actor, ::EquipmentData& equipmentData)
    : IActorController(actor),
      EquipmentData(equipmentData),
      _modelRenderer(MakeOwned<ModelRenderer>(*this)),
      _materialRenderer(MakeOwned<MaterialRenderer>(*this)) {
    HOTFIX_CTOR(actor);
}

RenderController::~RenderController() = default;

void RenderController::SetDoubleSideMaterial(Ref<Material> material) {
    HOTFIX(SetDoubleSideMaterial, material);
    _materialRenderer->DoubleSidedMaterial = material;
}

void RenderController::SetDissolveMaterial(Ref<Material> material) {
    HOTFIX(SetDissolveMaterial, material);
    _materialRenderer->DissolveMaterial = material;
}

void RenderController::ChangeEquipment(Equipment& equipment) {
    HOTFIX(ChangeEquipment, equipment);
    _modelRenderer->ReplaceModel(equipment.ChangeWeapon);
    _modelRenderer->SetModelVisible(equipment.ShowModel);
    _materialRenderer->ReplaceBaseMaterial(equipment.ChangeSkin);
    _materialRenderer->RebuildBaseMaterialCache();
}

void RenderController::ChangeMaterial(std::string materialName) {
    HOTFIX(ChangeMaterial, materialName);
    _materialRenderer->ChangeMaterial(materialName);
}

void RenderController::UpdateMaterial() {
    HOTFIX(UpdateMaterial);
    _materialRenderer->UpdateMaterial();
}

void RenderController::ResetMaterial() {
    HOTFIX(ResetMaterial);
    _materialRenderer->ResetMaterial();
}

void RenderController::AddPartNameToRebuildQueue(std::string partName) {
    HOTFIX(AddPartNameToRebuildQueue, partName);
    _materialRenderer->AddPartNameToRebuildQueue(partName);
}

void RenderController::RestartAttackedFlash() {
    HOTFIX(RestartAttackedFlash);
    _materialRenderer->RestartAttackedFlash();
}

void RenderController::StartGhostShadow(Vec4 color, float alpha, float duration, float deltaTime) {
    HOTFIX(StartGhostShadow, color, alpha, duration, deltaTime);
    _materialRenderer->StartGhostShadow(color, alpha, duration, deltaTime);
}

void RenderController::StopGhostShadow() {
    HOTFIX(StopGhostShadow);
    _materialRenderer->StopGhostShadow();
}

void RenderController::StopParticleSystem() {
    HOTFIX(StopParticleSystem);
    SetParticleSystem(false);
}

void RenderController::PlayParticleSystem() {
    HOTFIX(PlayParticleSystem);
    SetParticleSystem(true);
}

void RenderController::SetParticlesBelow(Ref<Node> root, bool isVisible) {
    HOTFIX(SetParticlesBelow, root, isVisible);
    for (const Ref<Particles>& particles : root->Below<Particles>(true)) {
        particles->SetActive(isVisible);
        particles->emitting = isVisible;
    }
}

static bool IsOfModel(const Renderer& renderer) {
    return MaterialConstant::HasShader(renderer, MaterialConstant::BaseShaderName) ||
           MaterialConstant::HasShader(renderer, MaterialConstant::DoubleSidedShaderName);
}

void RenderController::SetParticleSystem(bool isVisible) {
    HOTFIX(SetParticleSystem, isVisible);
    SetParticlesBelow(Actor->node(), isVisible);
    for (const Ref<Node>& dummy : EquipmentData.DummyList) {
        if (!dummy) continue;
        SetParticlesBelow(dummy, isVisible);
        for (const Ref<Renderer>& effect : dummy->Below<Renderer>(true))  // hides the flames on a blade, but not the blade
            if (!IsOfModel(*effect)) effect->SetActive(isVisible);
    }
}
