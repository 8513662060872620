#include "battle/BattleResourcesManager.h"

#include "battle/looks/MaterialConstant.h"
#include "hotpatch/Hotfix.h"
#include "platform/assets/Template.h"
#include "platform/render/Material.h"

BattleResourcesManager::BattleResourcesManager()
    : SkillPrefabDict{{"KV_Effects/Prefab/Skill/fanghudun", {}}, {"Prefabs/Effect1/Prefabs/General_Effects/fuhuo_01", {}}},
      UIPrefabDict{{"Assets/Prefabs/UI/ActorHUD.prefab", {}}},
      OtherPrefabDict{{"Assets/Prefabs/Effect1/Prefabs/StunStar.prefab", {}},
                      {"Assets/Prefabs/Effect1/Prefabs/General_Effects/suishi01.prefab", {}},
                      {"Assets/Prefabs/Effect1/Prefabs/General_Effects/Suibing01.prefab", {}}},
      ShadowMaterialDict{{"Assets/ArtRes/Materials/PlaneShadowProjector.mat", {}},
                         {"Assets/ArtRes/Materials/PlaneShadowPoint.mat", {}}} {
    for (const auto& [kind, path] : MaterialConstant::ShortNameToPathDict) CommonSkinMaterialDict[path];
    HOTFIX_CTOR();
}
void BattleResourcesManager::Awake() {
    HOTFIX(Awake);
    Active = this;
}
