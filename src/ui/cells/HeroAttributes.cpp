/*
 * Turns the attribute values of a hero into numbers and lines of text, where an attribute that the
 * hero lacks counts as 0.
 */
#include "ui/cells/HeroAttributes.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/records/HeroRecords.h"
#include "data/texts/EquipTexts.h"
#include "platform/base/Format.h"

static float Attr(const S_Role& hero, HeroAttrType type) {
    auto found = hero.m_attrVals.find(type);
    return found == hero.m_attrVals.end() ? 0 : found->second;
}

std::array<int, 4> MainAttrs(const S_Role& hero) {
    std::array<int, 4> values{};
    // Fractions are cut off, not rounded.
    for (std::size_t i = 0; i < values.size(); ++i) values[i] = static_cast<int>(Attr(hero, static_cast<HeroAttrType>(i)));
    return values;
}

void ListAttrs(const S_Role& hero, const Ref<Text>& names, const Ref<Text>& values) {
    using enum HeroAttrType;
    std::string allNames, allValues;
    for (int i = 0; i <= static_cast<int>(ControlFreePer); ++i) {
        const HeroAttrType type{i};
        // The texts count attributes from 1, HeroAttrType from 0. Names and values need the same
        // line breaks to stay side by side.
        allNames += Global::GetVttrDescByTypeOnlyForUI(i + 1) + "\r\n";
        const float value = Attr(hero, type);
        // Types after Speed are stored as fractions: 0.05 is shown as 5%.
        const bool isPercentage = type > Speed;
        allValues += isPercentage ? General(value * 100) + "%" : std::to_string(static_cast<int>(value));
        allValues += "\r\n";
    }
    Utility::SetContent(allNames, names);
    Utility::SetContent(allValues, values);
}

std::string AttrLine(int type, float value) {
    // `type` counts from 1 here, as it goes to the text lookup unchanged.
    return "+" + AttrValueText(type, value) + " " + Global::GetVttrDescByTypeOnlyForUI(type) + "\r\n";
}
