#pragma once
#include <string>

struct EquipData;

// What a thing gives its wearer, in two columns of the same number of lines.
struct ItemAttributes {
    std::string names, values;
};
ItemAttributes EquipmentAttributes(const EquipData& equip);
ItemAttributes ArtifactAttributes(const EquipData& equip);
