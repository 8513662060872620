// Formats names, amounts and qualities for display.
#include "core/Global.h"
#include "core/Utility.h"
#include "data/tables/HeroTables.h"
#include "hotpatch/Hotfix.h"

// ---- Names. They are texts whose ids are calculated from the value.
static constexpr int kAttributeNames = 900;
static constexpr int kCampNames = 5300;
static constexpr int kBuildingNames = 5510;

// Returns the name of a value from 1 to `last`. The ids of these texts follow each other.
static std::string NameInRange(int value, int last, int firstText) {
    return value >= 1 && value <= last ? Global::TextOf(firstText + value - 1) : "";
}

std::string Global::GetVttrDescByTypeOnlyForUI(int attrType) {
    HOTFIX_STATIC(Global, GetVttrDescByTypeOnlyForUI, attrType);
    return attrType > 0 ? TextOf(kAttributeNames + attrType) : "";
}

std::string Global::GetEquipTypeDesc(int equipPos) {
    HOTFIX_STATIC(Global, GetEquipTypeDesc, equipPos);
    return NameInRange(equipPos, 5, 5247);
}

std::string Global::GetItemTypeDesc(int itemType) {
    HOTFIX_STATIC(Global, GetItemTypeDesc, itemType);
    return NameInRange(itemType, 4, 5253);
}

std::string Global::GetCareerName(int jobType) {
    HOTFIX_STATIC(Global, GetCareerName, jobType);
    return NameInRange(jobType, 4, 5261);
}

std::string Global::GetCampName(int campType) {
    HOTFIX_STATIC(Global, GetCampName, campType);
    return TextOf(kCampNames + campType);
}

std::string Global::GetFacility(int facility) {
    HOTFIX_STATIC(Global, GetFacility, facility);
    static constexpr int kTexts[] = {1161, 1162, 1163, 1164, 1173};
    return facility >= 1 && facility <= 5 ? TextOf(kTexts[facility - 1]) : "";
}

int Utility::GetCampNameId(CampTypeEnum type) {
    HOTFIX_STATIC(Utility, GetCampNameId, type);
    return type >= CampTypeEnum::Renlei && type <= CampTypeEnum::Emo ? kCampNames + static_cast<int>(type) : 0;
}

std::string Utility::GetBuildingName(int type) {
    HOTFIX_STATIC(Utility, GetBuildingName, type);
    constexpr int kMainTower = 1;
    if (type < 1 || type > 9) return "";
    return Global::TextOf(type == kMainTower ? 5521 : kBuildingNames + type);
}

// ---- Amounts
std::string Global::SetCurrencyShow(std::int64_t m_Count) {
    HOTFIX_STATIC(Global, SetCurrencyShow, m_Count);
    if (m_Count < 10'000) return std::to_string(m_Count);
    if (m_Count < 10'000'000) return std::to_string(m_Count / 1'000) + "K";
    return std::to_string(m_Count / 1'000'000) + "M";
}

// ---- Colours by ItemQualityEnum
namespace {
struct QualityColor {
    const char* text;
    float red, green, blue;  // of the outline, 0 to 255
};
}  // namespace

static const QualityColor& ColorOf(int quality) {
    static constexpr QualityColor kPlain = {"F8F7EB", 11, 11, 11};
    static constexpr QualityColor kColors[] = {
        {"38F879", 6, 47, 13}, {"37DAFB", 6, 6, 47}, {"E853F9", 33, 6, 47}, {"F89447", 43, 3, 3}, {"FD4343", 32, 4, 4}};
    return quality >= 2 && quality <= 6 ? kColors[quality - 2] : kPlain;
}

std::string Global::GetItemColorWithQuality(int _quality) {
    HOTFIX_STATIC(Global, GetItemColorWithQuality, _quality);
    return std::string("<color=#") + ColorOf(_quality).text + "FF>{0}</color>";
}

Color Global::GetItemOutlineColorWithQuality(int _quality) {
    HOTFIX_STATIC(Global, GetItemOutlineColorWithQuality, _quality);
    const QualityColor& color = ColorOf(_quality);
    return {color.red / 255, color.green / 255, color.blue / 255, 1};
}
