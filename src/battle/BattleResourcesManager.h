#pragma once
#include "battle/stage/LoadCounter.h"
#include "loading/LoadManager.h"

struct Template;
struct Material;

// Effects that any fight may need.
namespace BattleEffects {
inline constexpr const char* Block = "KV_Effects/Prefab/Skill/fanghudun";
inline constexpr const char* Relive = "Assets/Prefabs/Effect1/Prefabs/General_Effects/fuhuo_01.prefab";
inline constexpr const char* StunStar = "Assets/Prefabs/Effect1/Prefabs/StunStar.prefab";
inline constexpr const char* Gravel = "Assets/Prefabs/Effect1/Prefabs/General_Effects/suishi01.prefab";
inline constexpr const char* CrushedIce = "Assets/Prefabs/Effect1/Prefabs/General_Effects/Suibing01.prefab";
}  // namespace BattleEffects

// Other resources that every fight needs.
namespace BattleAssets {
inline constexpr const char* ActorHUD = "Assets/Prefabs/UI/ActorHUD.prefab";
inline constexpr const char* ProjectedShadow = "Assets/ArtRes/Materials/PlaneShadowProjector.mat";
inline constexpr const char* PointShadow = "Assets/ArtRes/Materials/PlaneShadowPoint.mat";
}  // namespace BattleAssets

// Loads all resources of a battle before its first actor is created, and keeps them by path. Empty values are not loaded yet, or
// have failed to load.
// Requesting a path that was never registered is an error.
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
    Templates UIPrefabDict, OtherPrefabDict, SceneObjectPrefabDict;
    Templates EditorModePrefabDict;  // for patches; the client does not load it
    Materials CommonSkinMaterialDict, ShadowMaterialDict;
    bool WaitForBattleController = true;  // cleared when all paths are registered

    BattleResourcesManager();  // registers what every battle needs
    void Awake() override;
    void Start() override;

    static std::string SupplementPath(std::string path);  // adds "Assets/", and ".prefab" except for a ".mat"
    static bool IsFellmoorRes(std::string resPath);

private:
    Routine LoadAll();
    template <class T>
    Routine LoadResource(std::map<std::string, Ref<T>>* dict, Shared<LoadCounter> counter);
    Routine InstantiateFellmoorPrefab();

    Loads m_loads;
};
