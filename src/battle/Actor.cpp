#include "battle/Actor.h"

#include "battle/BattleReport.h"
#include "battle/BattleResourcesManager.h"
#include "battle/BattleStage.h"
#include "battle/actor/AnimationController.h"
#include "battle/actor/BuffStateController.h"
#include "battle/actor/HealthController.h"
#include "battle/actor/HudController.h"
#include "battle/actor/PositionController.h"
#include "battle/actor/RenderController.h"
#include "battle/hud/UI_ActorHud.h"
#include "battle/rendering/MaterialConstant.h"
#include "battle/rendering/ShadowProjector.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "platform/assets/Template.h"
#include "platform/motion/Animator.h"

DESCRIBED_HERE(Actor)

Actor::Actor() = default;
Actor::~Actor() = default;

// ---- Creation
static std::string Choose(bool ui, const std::string& forWindows, const std::string& forBattles) {
    return ui && !forWindows.empty() ? forWindows : forBattles;
}

Routine Actor::Init(int actorId, int posId, bool loadDissolveMaterial, bool ui) {
    HOTFIX_ROUTINE(Init, actorId, posId, loadDissolveMaterial, ui);
    ActorId = actorId;
    PosId = posId;
    PositionController = MakeOwned<::PositionController>(*this);
    RenderController = MakeOwned<::RenderController>(*this, EquipmentData);
    AnimationController = MakeOwned<::AnimationController>(*this);
    Ptr<const HeroData> hero = TableWrapper<HeroData>::Instance->GetData(actorId);
    if (!hero) co_return;
    m_loads.Clear();
    co_await LoadMaterials(loadDissolveMaterial);
    co_await LoadEquipment(Choose(ui, hero->UI_Skin, hero->Skin));
    co_await LoadEquipment(Choose(ui, hero->UI_Weapon, hero->Weapon));
    RenderController->UpdateMaterial();
}

Routine Actor::LoadMaterials(bool loadDissolveMaterial) {
    HOTFIX_ROUTINE(LoadMaterials, loadDissolveMaterial);
    const auto& paths = MaterialConstant::ShortNameToPathDict;
    auto doubleSided = m_loads.Load<Material>(paths.at(MaterialConstant::DoubleSided));
    co_await doubleSided;
    if (doubleSided.Result()) RenderController->SetDoubleSideMaterial(doubleSided.Result());
    if (!loadDissolveMaterial) co_return;
    auto dissolve = m_loads.Load<Material>(paths.at(MaterialConstant::Dissolve));
    co_await dissolve;
    if (dissolve.Result()) RenderController->SetDissolveMaterial(dissolve.Result());
}

Routine Actor::LoadEquipment(std::string name) {
    HOTFIX_ROUTINE(LoadEquipment, name);
    if (name.empty()) co_return;
    auto equipment = m_loads.Load<Template>("Assets/" + name + ".prefab");
    co_await equipment;
    AttachEquipment(equipment.Result());
}

void Actor::AttachEquipment(Ref<Template> equipment) {
    HOTFIX(AttachEquipment, equipment);
    if (!equipment) return;
    if (Ref<Equipment> parts = equipment->Make(node())->Get<Equipment>()) RenderController->ChangeEquipment(*parts);
}

void Actor::Init(int actorId, int enmid, int level, int posId, std::int64_t mhp, std::int64_t hp, std::int64_t mp) {
    HOTFIX(Init, actorId, enmid, level, posId, mhp, hp, mp);
    ActorId = actorId;
    EnemyId = enmid;
    PosId = posId;
    Level = level;
    HealthController = MakeOwned<::HealthController>(*this, mhp, hp, mp);
    PositionController = MakeOwned<::PositionController>(*this);
    RenderController = MakeOwned<::RenderController>(*this, EquipmentData);
    BuffStateController = MakeOwned<::BuffStateController>(*this);
    HudController = MakeOwned<::HudController>(*this);
    AnimationController = MakeOwned<::AnimationController>(*this);
    BindBoxAndPointList.gameObject = node();
    if (AnimationClipEventManager::Active) AnimationClipEventManager::Active->AddAnimator(AnimationController);
    HealthController->HP.ChangedDelegate.Subscribe(this, &Actor::CheckDeath);
}

void Actor::ChangeEquipment() {
    HOTFIX(ChangeEquipment);
    Ptr<const HeroData> hero = TableWrapper<HeroData>::Instance->GetData(ActorId);
    const BattleResourcesManager& loaded = *BattleResourcesManager::Active;
    if (!hero->Skin.empty()) AttachEquipment(loaded.SkinPrefabDict.at(hero->Skin));
    if (!hero->Weapon.empty()) AttachEquipment(loaded.WeaponPrefabDict.at(hero->Weapon));
}

void Actor::SetTransform(Ref<Node> slot, float scalingFactor) {
    HOTFIX(SetTransform, slot, scalingFactor);
    PositionController->SetTransform(slot, scalingFactor);
}

void Actor::SetHUD() {
    HOTFIX(SetHUD);
    Ref<Node> made = BattleResourcesManager::Active->UIPrefabDict.at(BattleAssets::ActorHUD)->Make(Stage->HudRoot);
    made->ToFirst();  // behind the displays of other actors
    Ref<UI_ActorHud> hud = made->Get<UI_ActorHud>();
    HudController->Hud = made;
    HudController->UIActorHud = hud;
    hud->InitCampAndLevel(ActorId, Level);
    if (hud->Enemy) hud->Enemy->SetActive(PosId >= BattleReport::FirstEnemy);
    HealthController->HP.ChangedDelegate.Subscribe(hud->UIHpBar, &UI_ValueBar::UpdateHud);
    HealthController->MP.ChangedDelegate.Subscribe(hud->UIMpBar, &UI_ValueBar::UpdateHud);
    HealthController->MP.ChangedDelegate.Subscribe(hud, &UI_ActorHud::UpdateMpEffect);
    HealthController->Notify();
}

void Actor::Reinit() {
    HOTFIX(Reinit);
    m_death.Stop();  // otherwise it would remove the revived body
    SetActive(true);
    PositionController->ResetPosition();
    BuffStateController->CleanAllBuff();
    HealthController->ResetToOriginalValue();
    HudController->SetVisible(true);
    RenderController->ChangeMaterial(MaterialConstant::Base);
    RenderController->PlayParticleSystem();
    AnimationController->RestAllAnimatorParameters();
    if (ShadowProjector::Active) SetShadowPoint(ShadowProjector::Active->Type);
}

void Actor::Update() {
    HOTFIX(Update);
    if (PositionController) PositionController->UpdateDissolvePosition();
    if (RenderController) RenderController->UpdateMaterial();
    if (HudController) HudController->UpdatePosition();
}

void Actor::OnDestroy() {
    HOTFIX(OnDestroy);
    if (HudController) HudController->Remove();
    m_loads.Clear();
    OnDestroyHandler.Raise(*this);
}

// ---- Appearance
void Actor::SetShadowPoint(ShadowType shadowType) {
    HOTFIX(SetShadowPoint, shadowType);
    if (HealthController && HealthController->IsDead()) return;
    if (Ref<Node> shadow = PositionController->Shadow) shadow->SetActive(shadowType == ShadowType::Point);
}

void Actor::HideShadowPoint() {
    HOTFIX(HideShadowPoint);
    if (Ref<Node> shadow = PositionController->Shadow) shadow->SetActive(false);
}

void Actor::PlayAnimation(std::string name) {
    HOTFIX(PlayAnimation, name);
    AnimationController->PlayAnimation(name);
}

void Actor::PlayRandomShowAnim() {
    HOTFIX(PlayRandomShowAnim);
    AnimationController->PlayRandomAnimation();
}

static Ref<Node> MakeEffect(const std::string& path) { return BattleResourcesManager::Active->OtherPrefabDict.at(path)->Make(); }

void Actor::ShowStunStar() {
    HOTFIX(ShowStunStar);
    if (!StunStar) {
        StunStar = MakeEffect(BattleEffects::StunStar);
        Ref<Node> head = PositionController->GetBindPoint("Head");
        if (!head) head = node();
        StunStar->SetPos(head->Pos() + Vec3(0, 0.05F, 0));
        StunStar->SetParent(head, Keep::World);
    }
    StunStar->SetActive(true);
}

void Actor::HideStunStar() {
    HOTFIX(HideStunStar);
    if (StunStar) StunStar->SetActive(false);
}

void Actor::ShowGravel() {
    HOTFIX(ShowGravel);
    SpawnDebris(BattleEffects::Gravel);
}

void Actor::ShowCrushedIce() {
    HOTFIX(ShowCrushedIce);
    SpawnDebris(BattleEffects::CrushedIce);
}

void Actor::SpawnDebris(std::string path) {
    HOTFIX(SpawnDebris, path);
    static constexpr double kSeconds = 3;
    Ref<Node> effect = MakeEffect(path);
    Ref<Node> feet = PositionController->GetBindPoint("UnderFoot");
    effect->SetPos(feet ? feet->Pos() : node().Pos());
    effect->DestroyAfter(kSeconds);
}

// ---- Death
static constexpr double kFallSeconds = 1.5;
static constexpr double kDissolveSeconds = 3;
static constexpr double kRemovalSeconds = 5;  // until a dissolved body is hidden

void Actor::CheckDeath(std::int64_t health) {
    HOTFIX(CheckDeath, health);
    if (health != 0) return;
    if (!Running()) return HudController->SetVisible(false);  // an inactive actor needs no animation
    m_death.Stop();
    m_death = StartRoutine(HandleDeath());
}

void Actor::DissolveBody() {
    HOTFIX(DissolveBody);
    RenderController->StopParticleSystem();
    RenderController->ChangeMaterial(MaterialConstant::Dissolve);
}

Routine Actor::HandleDeath() {
    HOTFIX_ROUTINE(HandleDeath);
    bool shattered = BuffStateController->IsForzenOrStone();
    BuffStateController->CleanAllBuff();
    if (!ReliveValue && shattered) {
        HudController->SetVisible(false);
        SetActive(false);
        co_return;
    }
    AnimationController->SetTriggerForAnimation("death");
    co_await Seconds(kFallSeconds);
    HudController->SetVisible(false);
    if (ReliveValue) co_return;  // the body stays until it is revived
    DissolveBody();
    co_await Seconds(kDissolveSeconds);
    PositionController->StartDissolvePosition({0, 1, 0}, kDissolveSeconds);
    HideShadowPoint();
    co_await Seconds(kRemovalSeconds);
    SetActive(false);  // not destroyed, as Reinit may need the actor again
}

// The death of an actor that is not needed again. The client does not use it; patches can.
Routine Actor::HandleDeathWithIdleness() {
    HOTFIX_ROUTINE(HandleDeathWithIdleness);
    AnimationController->SetTriggerForAnimation("death");
    co_await Seconds(kFallSeconds);
    DissolveBody();
    co_await Seconds(kDissolveSeconds);
    PositionController->StartDissolvePosition({0, 1, 0}, kDissolveSeconds);
    HideShadowPoint();
    co_await Seconds(kDissolveSeconds);
    node().Destroy();
}

// The death of an enemy in the preview battle. It is shorter, as the next enemy follows.
Routine Actor::MiniHandleDeathWithIdleness() {
    HOTFIX_ROUTINE(MiniHandleDeathWithIdleness);
    if (AnimationController->Animator) AnimationController->Animator->speed = 1.6F;
    AnimationController->SetTriggerForAnimation("death");
    DissolveBody();
    HideShadowPoint();
    co_await Seconds(kDissolveSeconds);
    node().Destroy();
}

// ---- Events of animation clips
void Actor::onDeal(std::string eventName) {
    HOTFIX(onDeal, eventName);
    if (!Stage) return;
    Stage->AddSkillEvent(this, eventName);
    if (AnimationController)
        for (const std::string& prefixed : AnimationController->PrefixedNames(eventName)) Stage->AddSkillEvent(this, prefixed);
}

void Actor::removeEvent(std::string eventName) {
    HOTFIX(removeEvent, eventName);
    const bool isPrefixed = !eventName.empty() && std::isdigit(static_cast<unsigned char>(eventName[0]));  // e.g. "12.hit"
    if (isPrefixed && AnimationController) AnimationController->RemovePrefixedEvent(eventName);
}

void Actor::onAttackEffect(std::string attackEffect) { HOTFIX(onAttackEffect, attackEffect); }
