#pragma once
#include "platform/scene/Node.h"

struct EquipData;
struct JsonData;
struct S_Role;
struct Template;
enum class FightType;
enum class ZF_Type : std::uint8_t;

// What many windows, handlers and the start of the game call. Each function stands beside what it works with: DoPay in
// features/pay, GotoBattle in battle.
class Global {
public:
    enum Language { ChineseSimplified, ChineseTraditional, English, Thai, XinJiang, Korean, Russian, Vietnamese, Indonesia, Max };
    static inline Language CurrLanguage = ChineseSimplified;
    static void GetLanguageSetting();  // the player's choice, at first the device's language
    static void StoreLanguageSetting(Language lang);
    static std::string GetLangTableExt();  // of the file with the texts
    static std::string GetRandomNameTableExt();  // of the file with the parts of names
    static std::string GetString(int id);  // a text of the current language; the id itself when it is missing
    static std::string TextOf(int id);  // empty when it is missing

    // ---- Names of what is known by a number; empty for others
    static std::string GetVttrDescByTypeOnlyForUI(int attrType);  // attributes, from 1
    static std::string GetEquipTypeDesc(int equipPos);
    static std::string GetItemTypeDesc(int itemType);
    static std::string GetCareerName(int jobType);
    static std::string GetCampName(int campType);
    static std::string GetFacility(int facility);

    // ---- How items and amounts are shown
    static std::string SetCurrencyShow(std::int64_t m_Count);  // 15999: 15K
    static std::string GetItemColorWithQuality(int _quality);  // around "{0}"
    static Color GetItemOutlineColorWithQuality(int _quality);
    static bool AttrEnumIsPercent(int _attrType);
    // What an equipment or artifact gives, in lines; grey is what its wearer does not get.
    static std::string GetEquipAttrInfo(Ptr<const EquipData> _equipData, std::int64_t _roleGuid);
    static std::string GetArtifactAttrInfo(Ptr<const EquipData> _equipData, Shared<S_Role> _role);

    // Replaces the file, whole or not at all, and makes its folder. A failure is told to the player.
    static bool SaveFile(const std::string& path, std::string_view bytes);
    static Ref<Node> AddChildUI(const Ref<Node>& parent, const Ref<Template>& what);

    // Plays the fight whose report is the message's "battleInfo", and takes that out. `mapid`: its scenery, -1 the present one.
    static void GotoBattle(JsonData& msg, FightType type, int mapid);

    // Buys the good with that product code: the player is asked how to pay when the channel offers several ways.
    static void DoPay(std::string productID);
    static void DoPay(std::string productID, ZF_Type type);
    static bool FriendListRedPoint();  // a friend has written something that was not read yet
    static bool NeedSpecInput();  // texts are typed into a dialog of the phone instead of the window's field

    // ---- The log, for patches
    static void Log(std::string message);  // for trying things out: players' clients drop it
    static void Log(std::string message, Ref<Node> context);
    static void ErrorLog(std::string message);
    static void LogErrorFormat(std::string format, Args args);
};
