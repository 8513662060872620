#pragma once
#include "platform/scene/Component.h"

struct Template;
struct Material;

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

    BattleResourcesManager();  // with the entries that every battle needs
    void Awake() override;
};
