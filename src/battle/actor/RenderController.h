#pragma once
#include "battle/actor/ActorController.h"

class MaterialRenderer;
class ModelRenderer;
class Equipment;
struct EquipmentData;
struct Material;

// Controls an actor's appearance: the parts of its model, their materials and its particles.
class RenderController : public IActorController {
    FIELDS(RenderController, IActorController)
public:
    RenderController(::Actor& actor, ::EquipmentData& equipmentData);
    ~RenderController() override;

    ::EquipmentData& EquipmentData;  // owned by the actor

    void SetDoubleSideMaterial(Ref<Material> material);
    void SetDissolveMaterial(Ref<Material> material);
    void ChangeEquipment(Equipment& equipment);

    void ChangeMaterial(std::string materialName);  // "Base", "Stone", "Ice", "Transparent", "Dissolve", "DoubleSided"
    void UpdateMaterial();
    void ResetMaterial();
    void AddPartNameToRebuildQueue(std::string partName);  // call when the part's objects have changed

    void RestartAttackedFlash();
    void StartGhostShadow(Vec4 color, float alpha, float duration, float deltaTime);  // see AfterImageEffects::StartShow
    void StopGhostShadow();

    void StopParticleSystem();
    void PlayParticleSystem();
    void SetParticleSystem(bool isVisible);

private:
    void SetParticlesBelow(Ref<Node> root, bool isVisible);

    Owned<ModelRenderer> _modelRenderer;
    Owned<MaterialRenderer> _materialRenderer;
};
