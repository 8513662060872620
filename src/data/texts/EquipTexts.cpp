// Describes the bonuses of equipment and artifacts, line by line.
#include "data/texts/EquipTexts.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "hotpatch/Hotfix.h"
#include "platform/base/Format.h"

static constexpr const char* kInactive = "<color=#838383FF>";  // grey
static constexpr int kForWhom = 5300;  // id of the text "For: "

std::string AttrValueText(int type, float value) {
    return Global::AttrEnumIsPercent(type) ? General(value * 100) + "%" : General(value);
}

static std::string Value(int type, float value) { return "+" + AttrValueText(type, value); }

static std::string Line(const std::string& value, int name, bool applies) {
    const std::string text = Global::TextOf(name);
    if (text.empty()) return "";  // a value without a name would mean nothing
    return applies ? value + text + "\r\n" : kInactive + value + text + "</color>\r\n";
}

static std::string Heading(const std::string& name, const std::string& more) {
    return Format("<color=#FFFF00>{0}{1}</color>\r\n", name, more);
}

static std::string MainAttr(int type, int name, float value) {
    return name < 1 ? "" : Line(Value(type, value) + " ", name, true);
}

static std::string SuitLines(const EquipData& equip, std::int64_t wearer) {
    const int worn = wearer > 0 ? Utility::WearSuitNum(equip.SuitId, wearer) : 0;
    std::string text = Heading(Global::TextOf(equip.SuitName), wearer > 0 ? Format("({0}/4)", worn) : "(4)");
    constexpr std::size_t kMaxBonuses = 3;
    for (const auto& bonus : std::span(equip.Trigger).first(std::min(equip.Trigger.size(), kMaxBonuses))) {
        const char* gap = Global::AttrEnumIsPercent(bonus.SuitAttr) ? " " : "";
        const bool applies = wearer > 0 && worn >= bonus.TriggerNumber;
        text += Line(Value(bonus.SuitAttr, bonus.SuitAttrNum) + gap, bonus.SuitAttrDes, applies);
    }
    return text;
}

static std::string JobLines(const EquipData& equip, std::int64_t wearer) {
    std::string text = Heading(Global::TextOf(kForWhom), Global::GetCareerName(equip.Job));
    const bool applies = equip.Job == Utility::GetRoleCarrer(wearer);
    for (const auto& bonus : equip.JobAttr)
        if (bonus.JobAttrDes >= 1) text += Line(Value(bonus.JobAttr, bonus.JobAttrNum), bonus.JobAttrDes, applies);
    return text;
}

bool Global::AttrEnumIsPercent(int _attrType) {
    HOTFIX_STATIC(Global, AttrEnumIsPercent, _attrType);
    const bool isAmount = _attrType >= 1 && _attrType <= 4;  // hit points, attack, armour, speed
    constexpr int kEnergy = 14;
    constexpr int kLastPercentage = 21;
    return !isAmount && _attrType != kEnergy && _attrType <= kLastPercentage;
}

std::string Global::GetEquipAttrInfo(Ptr<const EquipData> _equipData, std::int64_t _roleGuid) {
    HOTFIX_STATIC(Global, GetEquipAttrInfo, _equipData, _roleGuid);
    if (!_equipData) return "";
    const EquipData& equip = *_equipData;
    std::string text =
        MainAttr(equip.AttrType, equip.AttrTypeDes, equip.Number) + MainAttr(equip.AttrType2, equip.AttrTypeDes2, equip.Number2);
    if (equip.IsSuit > 0) text += SuitLines(equip, _roleGuid);
    if (equip.Job > 0) text += JobLines(equip, _roleGuid);
    return text;
}

std::string Global::GetArtifactAttrInfo(Ptr<const EquipData> _equipData, Shared<S_Role> _role) {
    HOTFIX_STATIC(Global, GetArtifactAttrInfo, _equipData, _role);
    if (!_equipData) return "";
    const bool ofCamp = _role && _role->m_heroData && _role->m_heroData->Group == _equipData->Group;
    std::string text;
    for (const auto& bonus : _equipData->ArtAttr) {
        if (bonus.ArtAttrDes < 1) continue;
        const bool last = &bonus == &_equipData->ArtAttr.back();  // only applies to heroes of the artifact's camp
        if (last) text += Heading(Global::TextOf(kForWhom), GetCampName(_equipData->Group));
        text += Line(Value(bonus.ArtAttr, bonus.ArtAttrNum), bonus.ArtAttrDes, !last || ofCamp);
    }
    return text;
}

// ---- The hero who wears the equipment
int Utility::WearSuitNum(std::vector<int> suitIds, std::int64_t roleGuid) {
    HOTFIX_STATIC(Utility, WearSuitNum, suitIds, roleGuid);
    auto role = Player().GetRole(roleGuid);
    if (!role) return 0;
    return static_cast<int>(std::ranges::count_if(
        role->m_equipDic, [&](const auto& worn) { return std::ranges::find(suitIds, worn.second) != suitIds.end(); }));
}

int Utility::GetRoleCarrer(std::int64_t roleGuid) {
    HOTFIX_STATIC(Utility, GetRoleCarrer, roleGuid);
    auto role = Player().GetRole(roleGuid);
    return role && role->m_heroData ? role->m_heroData->Job : 0;
}
