#include "features/items/ItemAttributes.h"

#include <ranges>

#include "core/Global.h"
#include "data/tables/ItemTables.h"
#include "data/texts/EquipTexts.h"
#include "platform/base/Format.h"

// Formats of the lines, with their colour.
static constexpr const char* kPlain = "{0}";
static constexpr const char* kConditional = "<color=#AEA189FF>{0}</color>";  // only applies to heroes of one camp or career
static constexpr const char* kSuit = "<color=#8E8E8EFF>{0}</color>";  // only applies if four pieces of the suit are worn

static void AddHeading(ItemAttributes& to, const std::string& text) {
    to.names += Format("<color=#214B9CFF>{0}</color>\r\n", text);
    to.values += "\r\n";
}

static void AddLine(ItemAttributes& to, int type, int name, float value, const char* format) {
    std::string text = Global::TextOf(name);
    text.erase(0, text.find_first_not_of(' '));  // these texts begin with spaces, as they follow a value in other places
    to.names += Format(format, text) + "\r\n";
    to.values += Format(format, "+" + AttrValueText(type, value)) + "\r\n";
}

ItemAttributes ArtifactAttributes(const EquipData& equip) {
    ItemAttributes columns;
    for (const auto& bonus : equip.ArtAttr) {
        if (bonus.ArtAttrDes < 1) continue;
        const bool isForCamp = &bonus == &equip.ArtAttr.back();  // the last one only applies to heroes of the artifact's camp
        if (isForCamp) AddHeading(columns, Global::TextOf(5300) + Global::GetCampName(equip.Group));
        AddLine(columns, bonus.ArtAttr, bonus.ArtAttrDes, bonus.ArtAttrNum, isForCamp ? kConditional : kPlain);
    }
    return columns;
}

static void AddSuit(ItemAttributes& to, const EquipData& equip) {
    constexpr std::size_t kMaxLines = 3;
    AddHeading(to, Global::TextOf(equip.SuitName) + "(4)");
    for (const auto& bonus : equip.Trigger | std::views::take(kMaxLines))
        AddLine(to, bonus.SuitAttr, bonus.SuitAttrDes, bonus.SuitAttrNum, kSuit);
}

static void AddCareer(ItemAttributes& to, const EquipData& equip) {
    AddHeading(to, Global::TextOf(5300) + Global::GetCareerName(equip.Job));
    for (const auto& bonus : equip.JobAttr)
        if (bonus.JobAttrDes > 0) AddLine(to, bonus.JobAttr, bonus.JobAttrDes, bonus.JobAttrNum, kConditional);
}

ItemAttributes EquipmentAttributes(const EquipData& equip) {
    ItemAttributes columns;
    if (equip.AttrType > 0) AddLine(columns, equip.AttrType, equip.AttrTypeDes, equip.Number, kPlain);
    if (equip.AttrType2 > 0) AddLine(columns, equip.AttrType2, equip.AttrTypeDes2, equip.Number2, kPlain);
    if (equip.IsSuit > 0) AddSuit(columns, equip);
    if (equip.Job > 0) AddCareer(columns, equip);
    return columns;
}
