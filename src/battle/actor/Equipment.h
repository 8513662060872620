#pragma once
#include "platform/render/Material.h"
#include "platform/scene/Node.h"

struct MaterialReplaceData {
    FIELDS(MaterialReplaceData, void, Material)
    Ref<::Material> Material;
};

struct ModelReplaceData {  // objects to attach to a dummy node of the model
    FIELDS(ModelReplaceData, void, DummyName, ObjectList)
    std::string DummyName;
    std::vector<Ref<Node>> ObjectList;
};

struct ModelVisibleData {
    FIELDS(ModelVisibleData, void, ModelName, IsVisible)
    std::string ModelName;
    bool IsVisible = true;
};

// Part of each skin's and weapon's template: defines what it changes on the actor that wears it.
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
    std::vector<Ref<Node>> DummyList;  // nodes that weapons are attached to
    std::vector<Ref<Node>> ModelList;  // parts of the body
    std::vector<Ref<Node>> EquipmentList;  // objects that are attached to the dummies now
};
