#pragma once
#include <string>

struct EquipData;

// The attributes that an item gives its wearer, in two columns with the same number of lines.
struct ItemAttributes {
    std::string names, values;
};

ItemAttributes EquipmentAttributes(const EquipData& equip);
ItemAttributes ArtifactAttributes(const EquipData& equip);
