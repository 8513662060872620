/*
 * Turns a row of the skill table and a level into the bonus text that the skill window shows.
 * SkillValue computes the number and adds the sign and unit, and FormatValue trims the decimals.
 */
#include "features/guild/skills/SkillValues.h"

#include "core/Global.h"
#include "data/tables/GuildTables.h"
#include "platform/base/Format.h"

// Formats whole numbers without decimals, and others with one decimal, or with two if the first is 0: "30", "12.5", "1.06".
static std::string FormatValue(float value) {
    std::string text = Format("{0:F}", value);
    const std::size_t dot = text.find('.');
    if (text.ends_with(".00")) return text.substr(0, dot);
    // The second decimal is cut off, not rounded: "12.57" becomes "12.5".
    return text[dot + 1] == '0' ? text : text.substr(0, dot + 2);
}

std::string SkillValue(const GuildSkillData& skill, std::size_t entry, int level) {
    const float growth = entry < skill.GrowAttrType.size() ? skill.GrowAttrType[entry].GrowNumber : 0;
    // Level 1 gives the base number and growth starts at level 2: base 10 with growth 5 gives 20
    // at level 3. An unlearned skill gives 0.
    const float value = level < 1 ? 0 : skill.AttrType.at(entry).Number + growth * static_cast<float>(level - 1);
    const bool percent = Global::AttrEnumIsPercent(skill.AttrType.at(entry).AttrType);
    // Percentages are stored as fractions, so 0.125 becomes "+12.5%".
    return percent ? "+" + FormatValue(value * 100) + "%" : "+" + FormatValue(value);
}
