#pragma once
#include "platform/render/Material.h"
#include "platform/scene/Node.h"

struct MaterialReplaceData {
    FIELDS(MaterialReplaceData, void, Material)
    Ref<::Material> Material;
};
struct ModelReplaceData {  // what to hang on a dummy of the model
    FIELDS(ModelReplaceData, void, DummyName, ObjectList)
    std::string DummyName;
    std::vector<Ref<Node>> ObjectList;
};
struct ModelVisibleData {
    FIELDS(ModelVisibleData, void, ModelName, IsVisible)
    std::string ModelName;
    bool IsVisible = true;
};
// On every skin and weapon: what it changes on the actor that puts it on.
class Equipment : public Component {
    FIELDS(Equipment, Component)
    OPTIONAL_FIELDS(Equipment, ChangeWeapon, ShowModel, ChangeSkin)
public:
    std::vector<ModelReplaceData> ChangeWeapon;
    std::vector<ModelVisibleData> ShowModel;
    std::vector<MaterialReplaceData> ChangeSkin;
};

// The parts of a model.
struct EquipmentData {
    FIELDS(EquipmentData, void, DummyList, ModelList, EquipmentList)
    std::vector<Ref<Node>> DummyList;  // where weapons hang
    std::vector<Ref<Node>> ModelList;  // its own body
    std::vector<Ref<Node>> EquipmentList;  // what hangs on the dummies now
};
