/*
 * Creates the materials that a renderer can switch to and animates their shader properties.
 * MaterialHelper finds a prototype by name and picks the subclass, whose constructor copies the
 * prototype and registers an updater for each animated property. CopyProperty then brings in the
 * texture and color of the material to be shown. From there on, Start, Restart and IsFinished
 * address a single updater by its property name, while Update and Reset go to all of them.
 */
#include "battle/rendering/EffectMaterials.h"

#include "battle/BattleResourcesManager.h"
#include "battle/rendering/MaterialRenderer.h"
#include "battle/rendering/ShadowProjector.h"
#include "hotpatch/Hotfix.h"

using Interpolation = MaterialUpdaterInterpolationType;
using ResetMode = MaterialUpdaterResetType;
static constexpr float kFlashRimWidth = 0.7F;
static constexpr float kFlashSeconds = 0.3F;

IMaterial::IMaterial(std::string name, Ref<::Material> prototypeMaterial, MaterialCreateType materialCreateType)
    : Name(std::move(name)), PrototypeMaterial(prototypeMaterial) {
    if (prototypeMaterial->shader) ShaderName = prototypeMaterial->shader->name;
    // With Assignment, changes reach the prototype itself and whatever else uses it; otherwise
    // they stay in a copy. The prototype must not be empty in either case.
    Material = materialCreateType == MaterialCreateType::Assignment ? prototypeMaterial : prototypeMaterial->Copy();
    HOTFIX_CTOR(prototypeMaterial, materialCreateType);
}

void IMaterial::AddUpdater(std::string property, Interpolation curve, ResetMode reset, Animation animation) {
    HOTFIX(AddUpdater, property, curve, reset, animation);
    // The updater is given Material, so the constructor has to set that before any updater is
    // added.
    MaterialUpdater& updater = MaterialUpdaters.emplace_back(Material, std::move(property), curve, reset);
    updater.Init(animation.from, animation.to, animation.seconds);
}

void IMaterial::AddConstantRimWidth() {
    HOTFIX(AddConstantRimWidth);
    // The target is the width the material has at this moment. A later CopyProperty may change the
    // property, but not this target.
    float own = Material->Get<float>(MaterialConstant::AttackedFlash);
    AddUpdater(MaterialConstant::AttackedFlash, Interpolation::Max, ResetMode::OnlyReset, {.to = own, .seconds = kFlashSeconds});
}

void IMaterial::CopyProperty(Ref<::Material> dataMaterial) {
    HOTFIX(CopyProperty, dataMaterial);
    DataMaterial = dataMaterial;
    Material->mainTexture = dataMaterial->mainTexture;
    // The color is copied only if both sides have it, since not every shader declares the
    // property.
    if (Material->Has("_Color") && dataMaterial->Has("_Color")) Material->Set("_Color", dataMaterial->Get<Color>("_Color"));
}

void IMaterial::CopyAll(Ref<::Material> dataMaterial) {
    HOTFIX(CopyAll, dataMaterial);
    // Source and target are the same object if the material was assigned instead of copied; then
    // there is nothing to do.
    if (dataMaterial == Material) return;
    Ref<Shader> own = Material->shader;
    Material->CopyFrom(*dataMaterial);
    // CopyFrom may replace the shader too, so the saved one is put back. The effect takes over the
    // values but keeps its own way of drawing.
    Material->shader = own;
}

void IMaterial::Update() {
    HOTFIX(Update);
    for (MaterialUpdater& updater : MaterialUpdaters) updater.Update();
}

void IMaterial::Reset() {
    HOTFIX(Reset);
    for (MaterialUpdater& updater : MaterialUpdaters) updater.Reset();
}

MaterialUpdater* IMaterial::GetMaterialUpdater(std::string propertyName) {
    HOTFIX(GetMaterialUpdater, propertyName);
    // The first match wins. A second updater for the same property would still run in Update, but
    // could not be reached by name.
    for (MaterialUpdater& updater : MaterialUpdaters)
        if (updater.PropertyName == propertyName) return &updater;
    return nullptr;
}

void IMaterial::Start(std::string propertyName) {
    HOTFIX(Start, propertyName);
    // An unregistered property is ignored, so a caller can send the same request to different
    // kinds of materials.
    if (MaterialUpdater* updater = GetMaterialUpdater(propertyName)) updater->Start();
}

void IMaterial::Restart(std::string propertyName) {
    HOTFIX(Restart, propertyName);
    if (MaterialUpdater* updater = GetMaterialUpdater(propertyName)) updater->Restart();
}

bool IMaterial::IsFinished(std::string propertyName) {
    HOTFIX(IsFinished, propertyName);
    MaterialUpdater* updater = GetMaterialUpdater(propertyName);
    // An unregistered property is never finished, so wait only for one that the material animates.
    return updater && updater->IsFinished();
}

// ---- The kinds of materials
BaseMaterial::BaseMaterial(Ref<::Material> prototype, MaterialCreateType type)
    : IMaterial(MaterialConstant::Base, prototype, type) {
    AddConstantRimWidth();
    HOTFIX_CTOR(prototype, type);
}

void BaseMaterial::CopyProperty(Ref<::Material> dataMaterial) {
    HOTFIX(CopyProperty, dataMaterial);
    // CopyAll takes over the values but does not record DataMaterial, so the base method has to
    // follow.
    CopyAll(dataMaterial);
    IMaterial::CopyProperty(dataMaterial);
}

StoneMaterial::StoneMaterial(Ref<::Material> prototype, MaterialCreateType type)
    : IMaterial(MaterialConstant::Stone, prototype, type) {
    AddConstantRimWidth();
    AddUpdater(MaterialConstant::StoneWeight, Interpolation::Linear, ResetMode::ResetAndStart, {.to = 1, .seconds = 2});
    HOTFIX_CTOR(prototype, type);
}

void StoneMaterial::SetLightDir(Vec4 lightDir) {
    HOTFIX(SetLightDir, lightDir);
    Material->Set("_LightDir", lightDir);
}

IceMaterial::IceMaterial(Ref<::Material> prototype, MaterialCreateType type) : IMaterial(MaterialConstant::Ice, prototype, type) {
    // Unlike AddConstantRimWidth, this aims at a fixed 0.7, whatever width the prototype has.
    AddUpdater(MaterialConstant::AttackedFlash, Interpolation::Sin, ResetMode::OnlyReset,
               {.to = kFlashRimWidth, .seconds = kFlashSeconds});
    AddUpdater(MaterialConstant::IceHightLine, Interpolation::Linear, ResetMode::ResetAndStart, {.to = 10, .seconds = 4});
    HOTFIX_CTOR(prototype, type);
}

// Lets the highlight rise within a second. It always rises equally far, so `height` is not used.
void IceMaterial::SetHeight(float height) {
    HOTFIX(SetHeight, height);
    static constexpr Animation kRise{.to = 5, .seconds = 1};
    // The constructor has already registered a rise to 10 within 4 seconds. Those values are
    // replaced by 5 within 1 second, because a second updater would compete for the same property.
    if (MaterialUpdater* line = GetMaterialUpdater(MaterialConstant::IceHightLine))
        line->Init(kRise.from, kRise.to, kRise.seconds);
    else AddUpdater(MaterialConstant::IceHightLine, Interpolation::Linear, ResetMode::ResetAndStart, kRise);
}

// Registers no updater, so Update and Reset change nothing and IsFinished returns false for each
// property.
TransparentMaterial::TransparentMaterial(Ref<::Material> prototype, MaterialCreateType type)
    : IMaterial(MaterialConstant::Transparent, prototype, type) {
    HOTFIX_CTOR(prototype, type);
}

DissolveMaterial::DissolveMaterial(Ref<::Material> prototype, MaterialCreateType type)
    : IMaterial(MaterialConstant::Dissolve, prototype, type) {
    // The threshold runs past both 0 and 1. Being linear, it stands at 0.35 after 1.5 of the 3
    // seconds.
    AddUpdater(MaterialConstant::DissolveThreshold, Interpolation::Linear, ResetMode::ResetAndStart,
               {.from = -0.5F, .to = 1.2F, .seconds = 3});
    HOTFIX_CTOR(prototype, type);
}

// Carries the name Base, so Name does not tell it apart from a BaseMaterial. The difference lies
// in the rim animation.
DoubleSidedMaterial::DoubleSidedMaterial(Ref<::Material> prototype, MaterialCreateType type)
    : IMaterial(MaterialConstant::Base, prototype, type) {
    AddUpdater(MaterialConstant::AttackedFlash, Interpolation::Sin, ResetMode::OnlyReset,
               {.to = kFlashRimWidth, .seconds = kFlashSeconds});
    HOTFIX_CTOR(prototype, type);
}

void DoubleSidedMaterial::CopyProperty(Ref<::Material> dataMaterial) {
    HOTFIX(CopyProperty, dataMaterial);
    CopyAll(dataMaterial);
    IMaterial::CopyProperty(dataMaterial);
}

Ref<Material> MaterialHelper::FindPrototype(std::string materialName, MaterialRenderer& materialRenderer) {
    HOTFIX_STATIC(MaterialHelper, FindPrototype, materialName, materialRenderer);
    const std::string& path = MaterialConstant::ShortNameToPathDict.at(materialName);
    // The shared materials of a battle take precedence; the renderer's own ones serve where no
    // manager is active.
    if (BattleResourcesManager::Active) return BattleResourcesManager::Active->CommonSkinMaterialDict.at(path);
    if (materialName == MaterialConstant::DoubleSided) return materialRenderer.DoubleSidedMaterial;
    if (materialName == MaterialConstant::Dissolve) return materialRenderer.DissolveMaterial;
    // The renderer holds just the two kinds above. Creating another kind therefore needs an active
    // manager, as the constructors read the prototype.
    return {};
}

Owned<IMaterial> MaterialHelper::CreateMaterial(std::string materialName, MaterialRenderer& materialRenderer) {
    HOTFIX_STATIC(MaterialHelper, CreateMaterial, materialName, materialRenderer);
    // Each call makes a copy, so animating one actor does not change the shared prototype.
    constexpr auto kNew = MaterialCreateType::NewAndCopyProperty;
    Ref<Material> prototype = FindPrototype(materialName, materialRenderer);
    if (materialName == MaterialConstant::Stone) {
        auto stone = MakeOwned<StoneMaterial>(prototype, kNew);
        // The direction is taken once, at creation. Without a projector the prototype's value
        // remains.
        if (ShadowProjector::Active) stone->SetLightDir(ShadowProjector::Active->GetLightDirect());
        return stone;
    }
    if (materialName == MaterialConstant::Ice) {
        auto ice = MakeOwned<IceMaterial>(prototype, kNew);
        // Called after construction, as it adjusts the updater that the constructor registered.
        ice->SetHeight(materialRenderer.GetActorHeight());
        return ice;
    }
    if (materialName == MaterialConstant::Transparent) return MakeOwned<TransparentMaterial>(prototype, kNew);
    if (materialName == MaterialConstant::Dissolve) return MakeOwned<DissolveMaterial>(prototype, kNew);
    if (materialName == MaterialConstant::DoubleSided) return MakeOwned<DoubleSidedMaterial>(prototype, kNew);
    // Names without a branch above end up here, provided that FindPrototype knows them.
    return MakeOwned<BaseMaterial>(prototype, kNew);
}
