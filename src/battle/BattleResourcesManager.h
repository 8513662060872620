#pragma once
#include "battle/stage/LoadCounter.h"
#include "loading/LoadManager.h"

struct Template;
struct Material;

namespace BattleEffects {  // that any hit may need, whatever its script names
inline constexpr const char *Block = "KV_Effects/Prefab/Skill/fanghudun",
                            *Relive = "Assets/Prefabs/Effect1/Prefabs/General_Effects/fuhuo_01.prefab",
                            *StunStar = "Assets/Prefabs/Effect1/Prefabs/StunStar.prefab",
                            *Gravel = "Assets/Prefabs/Effect1/Prefabs/General_Effects/suishi01.prefab",
                            *CrushedIce = "Assets/Prefabs/Effect1/Prefabs/General_Effects/Suibing01.prefab";
}
namespace BattleLooks {  // that every battle has, whoever fights
inline constexpr const char *ActorHUD = "Assets/Prefabs/UI/ActorHUD.prefab",
                            *ProjectedShadow = "Assets/ArtRes/Materials/PlaneShadowProjector.mat",
                            *PointShadow = "Assets/ArtRes/Materials/PlaneShadowPoint.mat";
}

// What a battle needs, by resource path, loaded before its first actor is made. An empty entry is still to be loaded;
// a path that nobody has registered is an error of whoever asks for it.
class BattleResourcesManager : public Component {
public:
    using Templates = std::map<std::string, Ref<Template>>;
    using Materials = std::map<std::string, Ref<Material>>;

private:
    FIELDS(BattleResourcesManager, Component)
    OPTIONAL_FIELDS(BattleResourcesManager, HeroPrefabDict, SkillPrefabDict, WeaponPrefabDict, SkinPrefabDict, UIPrefabDict,
                    OtherPrefabDict, EditorModePrefabDict, SceneObjectPrefabDict, CommonSkinMaterialDict, ShadowMaterialDict)
public:
    static inline Ref<BattleResourcesManager> Active;

    Templates HeroPrefabDict, SkillPrefabDict;
    Templates WeaponPrefabDict, SkinPrefabDict;  // by the names in the hero table
    Templates UIPrefabDict, OtherPrefabDict, EditorModePrefabDict, SceneObjectPrefabDict;
    Materials CommonSkinMaterialDict, ShadowMaterialDict;
    bool WaitForBattleController = true;  // cleared when all paths are registered

    BattleResourcesManager();  // with the entries that every battle needs
    void Awake() override;
    void Start() override;

    static std::string SupplementPath(std::string path);  // "Prefabs/Actor/ada" is "Assets/Prefabs/Actor/ada.prefab"
    static bool IsFellmoorRes(std::string resPath);

private:
    Routine LoadAll();
    template <class T>
    Routine LoadResource(std::map<std::string, Ref<T>>* dict, Shared<LoadCounter> counter);
    Routine InstantiateFellmoorPrefab();

    Loads m_loads;
};
