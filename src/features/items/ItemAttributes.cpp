#include "features/items/ItemAttributes.h"

#include "core/Global.h"
#include "data/tables/ItemTables.h"
#include "data/texts/EquipTexts.h"
#include "platform/base/Format.h"

static constexpr const char *kPlain = "{0}", *kConditional = "<color=#AEA189FF>{0}</color>",
                            *kSuit = "<color=#8E8E8EFF>{0}</color>";

static void AddHeading(ItemAttributes& to, const std::string& text) {
    to.names += Format("<color=#214B9CFF>{0}</color>\r\n", text);
    to.values += "\r\n";
}

static void AddLine(ItemAttributes& to, int type, int name, float value, const char* colour) {
    std::string text = Global::TextOf(name);
    text.erase(0, text.find_first_not_of(' '));  // these texts begin with spaces, as they follow a value in other places
    to.names += Format(colour, text) + "\r\n";
    to.values += Format(colour, "+" + AttrValueText(type, value)) + "\r\n";
}

ItemAttributes ArtifactAttributes(const EquipData& equip) {
    ItemAttributes columns;
    for (const auto& bonus : equip.ArtAttr) {
        if (bonus.ArtAttrDes < 1) continue;
        const bool last = &bonus == &equip.ArtAttr.back();  // only applies to heroes of the artifact's camp
        if (last) AddHeading(columns, Global::TextOf(5300) + Global::GetCampName(equip.Group));
        AddLine(columns, bonus.ArtAttr, bonus.ArtAttrDes, bonus.ArtAttrNum, last ? kConditional : kPlain);
    }
    return columns;
}

static void AddSuit(ItemAttributes& to, const EquipData& equip) {
    AddHeading(to, Global::TextOf(equip.SuitName) + "(4)");
    for (const auto& bonus : std::span(equip.Trigger).first(std::min<std::size_t>(3, equip.Trigger.size())))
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
