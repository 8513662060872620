#include "battle/Actor.h"
#include "battle/BattleController.h"
#include "battle/BattleReport.h"
#include "battle/BattleResourcesManager.h"
#include "battle/panel/UIBattle.h"
#include "battle/rendering/ShadowProjector.h"
#include "battle/script/ScriptParser.h"
#include "core/ResolutionChecker.h"
#include "core/SoundManager.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "data/tables/SkillTables.h"
#include "data/tables/StageTables.h"
#include "loading/LoadScene.h"
#include "platform/assets/Template.h"
#include "ui/tips/TopTips.h"

void BattleController::Start() {
    HOTFIX(Start);
    StartRoutine(StartBattle());
}

Routine BattleController::StartBattle() {
    HOTFIX_ROUTINE(StartBattle);
    std::exception_ptr error;
    try {
        co_await Prepare();
        CreateActors();
    } catch (...) {
        error = std::current_exception();
    }
    co_await uiBattle->Preload();  // needed to leave the battle, even after an error
    if (LoadScene::Active) LoadScene::Active->Finish();
    if (error) {
        m_BattleFinished = true;
        TopTips::ShowTopTips(1017);  // "That did not work"
        uiBattle->ShowResult();
        std::rethrow_exception(error);  // logs the error
    }
    co_await Seconds(1);
    Run();
    m_BattleStart = true;
}

void BattleController::Run() {
    HOTFIX(Run);
    runScript = true;
    PlayBGM();
}

void BattleController::PlayBGM() {
    HOTFIX(PlayBGM);
    auto map = TableWrapper<MapDesData>::Instance->GetData(MapId);
    if (SoundManager::Active && map && !map->Music.empty()) SoundManager::Active->PlayBGM(map->Music, true, 0.5F, 0.5F);
    else uiBattle->PlayRandomBGM();
}

// ---- Resources: registered first, by adding their paths to the dictionaries, then loaded together
Routine BattleController::Prepare() {
    HOTFIX_ROUTINE(Prepare);
    const JsonData& report = *BattleReportJsonData;
    RegisterActors(report["formations"]);
    PlaceSlots();
    co_await ScriptParser->GetAllSkillJsonData(ScriptParser->GetAllSkillIds(report["process"]));
    BattleResourcesManager& resources = *BattleResourcesManager::Active;
    for (const std::string& path : ScriptParser->GetAllSkillResPath()) resources.SkillPrefabDict[path];
    resources.WaitForBattleController = false;
    co_await While([&] { return WaitForBattleResourceManager; });
}

void BattleController::RegisterPrefab(int actorId, std::string path) {
    HOTFIX(RegisterPrefab, actorId, path);
    ActorIdToPrefabDict[actorId] = path;
    BattleResourcesManager::Active->HeroPrefabDict[path];
}

void BattleController::RegisterActors(const JsonData& formations) {
    HOTFIX(RegisterActors, formations);
    for (const char* side : {"ourArmies", "enemies"})
        for (const JsonData& unit : formations[side])
            RegisterPrefab(unit["actor"], TableWrapper<HeroData>::Instance->GetData(unit["actor"])->Prefab);
    for (const char* pet : {"apet", "dpet"})
        if (int id = ValueOr<int>(formations, pet); id > 0)
            RegisterPrefab(id, TableWrapper<PetBaseData>::Instance->GetData(id)->BattlePrefab);
    std::set<std::string> skins, weapons;
    ScriptParser->GetAllEquipResPath(formations, skins, weapons);
    for (const std::string& path : skins) BattleResourcesManager::Active->SkinPrefabDict[path];
    for (const std::string& path : weapons) BattleResourcesManager::Active->WeaponPrefabDict[path];
}

void BattleController::PlaceSlots() {
    HOTFIX(PlaceSlots);
    const float interpolation = ResolutionChecker::Active ? ResolutionChecker::Active->Interpolation : 0;
    LeftPosition = PlaceArmy(OurArmy, interpolation);
    RightPosition = PlaceArmy(Enemy, interpolation);
}

Vec3 BattleController::PlaceArmy(ArmySlots& army, float interpolation) {
    HOTFIX(PlaceArmy, army, interpolation);
    army.Parent->SetPos(glm::mix(army.MinParent->Pos(), army.MaxParent->Pos(), interpolation));
    Vec3 sum(0);
    for (int i = 0; i < MaxHeroCount; ++i) {
        Vec3 at = glm::mix(army.TransformsMin.at(i)->Pos(), army.TransformsMax.at(i)->Pos(), interpolation);
        army.Transforms.at(i)->SetPos(at);
        sum += at;
    }
    return sum / static_cast<float>(MaxHeroCount);
}

// ---- Placing both sides
void BattleController::CreateActors() {
    HOTFIX(CreateActors);
    for (const auto& [path, object] : BattleResourcesManager::Active->SceneObjectPrefabDict) object->Make();
    const JsonData& formations = (*BattleReportJsonData)["formations"];
    CreatePet(formations, 0);
    CreatePet(formations, 1);
    CreateHeroes(formations["ourArmies"], 0);
    CreateHeroes(formations["enemies"], 1);
    m_MainCameraInitPos = m_MainCamera->Pos();
    m_BackoundInitPos = m_Background->LocalPos();
    SetMaskAlpha(0);
}

Ref<Actor> BattleController::CreateActor(int actorId, int forceId) {
    HOTFIX(CreateActor, actorId, forceId);
    Ref<Node> made = BattleResourcesManager::Active->HeroPrefabDict.at(ActorIdToPrefabDict.at(actorId))->Make();
    made->tag = forceId == 0 ? "OurArmy" : "Enemy";
    Ref<Actor> actor = made->Get<Actor>();
    actor->Stage = this;
    actor->ForceId = forceId;
    return actor;
}

static ShadowType CurrentShadowType() { return ShadowProjector::Active ? ShadowProjector::Active->Type : ShadowType::Point; }

static constexpr int kPetSlot = 6;  // in ArmySlots::Transforms, after the heroes

void BattleController::CreatePet(const JsonData& formations, int forceId) {
    HOTFIX(CreatePet, formations, forceId);
    int petId = ValueOr<int>(formations, forceId == 0 ? "apet" : "dpet");
    if (petId <= 0) return;
    Ref<Actor> pet = CreateActor(petId, forceId);
    pet->Init(petId, 0, 1, kPetSlot, 1, 1, 1);  // a pet has no health or energy; the values only have to be valid
    pet->SetTransform((forceId == 0 ? OurArmy : Enemy).Transforms.at(kPetSlot),
                      TableWrapper<PetBaseData>::Instance->GetData(petId)->BattleScale);
    pet->SetShadowPoint(CurrentShadowType());
    PetActorDict.at(forceId) = pet;
    AllActorDict[forceId == 0 ? BattleReport::OurPet : BattleReport::EnemyPet] = pet;
}

void BattleController::CreateHeroes(const JsonData& units, int forceId) {
    HOTFIX(CreateHeroes, units, forceId);
    for (const JsonData& entry : units) {
        BattleReport::Unit unit(entry);
        if (AllActorDict.contains(unit.id)) throw std::runtime_error("two units on position " + std::to_string(unit.id));
        Ref<Actor> hero = CreateActor(unit.actor, forceId);
        hero->Init(unit.actor, unit.enmid, unit.lv, unit.id, unit.mhp, unit.hp, unit.mp);
        hero->ChangeEquipment();
        hero->SetTransform(
            forceId == 0 ? OurArmy.Transforms.at(unit.id) : Enemy.Transforms.at(unit.id - BattleReport::FirstEnemy),
            GetEnemyScale(unit.enmid));
        hero->SetShadowPoint(CurrentShadowType());
        hero->SetHUD();
        (forceId == 0 ? OurArmyActorList : EnemyActorList).push_back(hero);
        AllActorDict[unit.id] = hero;
    }
}
