#include "battle/BattleResourcesManager.h"

#include "battle/BattleController.h"
#include "battle/rendering/MaterialConstant.h"
#include "battle/rendering/ShadowProjector.h"
#include "hotpatch/Hotfix.h"
#include "platform/assets/Template.h"
#include "platform/render/Material.h"

BattleResourcesManager::BattleResourcesManager()
    : SkillPrefabDict{{BattleEffects::Block, {}}, {BattleEffects::Relive, {}}},
      UIPrefabDict{{BattleAssets::ActorHUD, {}}},
      OtherPrefabDict{{BattleEffects::StunStar, {}}, {BattleEffects::Gravel, {}}, {BattleEffects::CrushedIce, {}}},
      ShadowMaterialDict{{BattleAssets::ProjectedShadow, {}}, {BattleAssets::PointShadow, {}}} {
    for (const auto& [kind, path] : MaterialConstant::ShortNameToPathDict) CommonSkinMaterialDict[path];
    HOTFIX_CTOR();
}

void BattleResourcesManager::Awake() {
    HOTFIX(Awake);
    Active = this;
}

void BattleResourcesManager::Start() {
    HOTFIX(Start);
    StartRoutine(LoadAll());
}

Routine BattleResourcesManager::LoadAll() {
    HOTFIX_ROUTINE(LoadAll);
    co_await While([this] { return WaitForBattleController; });
    Shared<LoadCounter> all = std::make_shared<LoadCounter>();
    for (Templates* dict : {&HeroPrefabDict, &SkillPrefabDict, &WeaponPrefabDict, &SkinPrefabDict, &UIPrefabDict,
                            &OtherPrefabDict, &SceneObjectPrefabDict})
        StartRoutine(LoadResource<Template>(dict, all));
    StartRoutine(LoadResource<Material>(&CommonSkinMaterialDict, all));
    StartRoutine(LoadResource<Material>(&ShadowMaterialDict, all));
    co_await Until([&] { return all->IsEndOfLoading(); });
    if (BattleController::Active) BattleController::Active->WaitForBattleResourceManager = false;
    if (ShadowPlane::Active) ShadowPlane::Active->WaitForBattleResourceManager = false;
    co_await InstantiateFellmoorPrefab();
}

// Fills the dictionary only when all of its resources are loaded.
template <class T>
Routine BattleResourcesManager::LoadResource(std::map<std::string, Ref<T>>* dict, Shared<LoadCounter> counter) {
    HOTFIX_ROUTINE(LoadResource<T>, dict, counter);
    LoadCounter::Group group(counter);
    std::map<std::string, Coroutine<Ref<T>>> loads;
    for (const auto& [path, value] : *dict)
        if (!value) loads.emplace(path, m_loads.Load<T>(SupplementPath(path)));
    for (auto& [path, load] : loads) co_await load;
    for (auto& [path, load] : loads) Guarded([&] { (*dict)[path] = load.Result(); });
}

std::string BattleResourcesManager::SupplementPath(std::string path) {
    HOTFIX_STATIC(BattleResourcesManager, SupplementPath, path);
    if (!path.starts_with("Assets")) path = "Assets/" + path;
    return path.ends_with(".prefab") || path.ends_with(".mat") ? path : path + ".prefab";
}

// Returns true for effects that take long to instantiate for the first time.
bool BattleResourcesManager::IsFellmoorRes(std::string resPath) {
    HOTFIX_STATIC(BattleResourcesManager, IsFellmoorRes, resPath);
    return resPath.starts_with("KV_Effects/Prefab/Skill/yaoshou") || resPath.starts_with("Prefabs/Fellmoor");
}

Routine BattleResourcesManager::InstantiateFellmoorPrefab() {
    HOTFIX_ROUTINE(InstantiateFellmoorPrefab);
    Templates effects = SkillPrefabDict;
    for (auto& [path, effect] : effects) {
        if (!effect || !IsFellmoorRes(path)) continue;
        co_await NextFrame();
        effect->Make()->Destroy();
    }
}
