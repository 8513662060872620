#pragma once
#include "battle/actor/ActorController.h"

class MaterialRenderer;
class ModelRenderer;
class Equipment;
struct EquipmentData;
struct Material;

// How an actor looks: its parts, their materials, its particles.
class RenderController : public IActorController {
    FIELDS(RenderController, IActorController)
public:
    RenderController(::Actor& actor, ::EquipmentData& equipmentData);
    ~RenderController() override;

    ::EquipmentData& EquipmentData;  // the actor's own

    void SetDoubleSideMaterial(Ref<Material> material);
    void SetDissolveMaterial(Ref<Material> material);
    void ChangeEquipment(Equipment& equipment);

    void ChangeMaterial(std::string materialName);  // "Base", "Stone", "Ice", "Transparent", "Dissolve", "DoubleSided"
    void UpdateMaterial();
    void ResetMaterial();
    void AddPartNameToRebuildQueue(std::string partName);  // its objects have changed

    void RestartAttackedFlash();
    void StartGhostShadow(Vec4 c, float alpha, float duration, float deltaTime);
    void StopGhostShadow();

    void StopParticleSystem(), PlayParticleSystem();
    void SetParticleSystem(bool isVisible);

private:
    void SetParticlesBelow(Ref<Node> root, bool isVisible);

    Owned<ModelRenderer> _modelRenderer;
    Owned<MaterialRenderer> _materialRenderer;
};
