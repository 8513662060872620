#pragma once
#include "platform/scene/Node.h"

struct EquipData;
struct JsonData;
struct S_Role;
struct Template;
enum class FightType;
enum class ZF_Type : std::uint8_t;

// Functions that many windows, message handlers and the start of the game call. Each is implemented next to the feature that it
// belongs to: DoPay in features/pay, GotoBattle in battle.
class Global {
public:
    enum Language { ChineseSimplified, ChineseTraditional, English, Thai, XinJiang, Korean, Russian, Vietnamese, Indonesia, Max };
    static inline Language CurrLanguage = ChineseSimplified;
    static void GetLanguageSetting();  // loads the stored choice; on the first start, stores the device's language
    static void StoreLanguageSetting(Language lang);
    static std::string GetLangTableExt();  // suffix of the text table's file name, such as "_en"
    static std::string GetRandomNameTableExt();  // suffix of the name generator's table
    static std::string GetString(int id);  // the text in the current language; the id itself if the text is missing
    static std::string TextOf(int id);  // like GetString, but empty if the text is missing

    // ---- Display names; empty for unknown ids
    static std::string GetVttrDescByTypeOnlyForUI(int attrType);  // attribute types start at 1
    static std::string GetEquipTypeDesc(int equipPos);
    static std::string GetItemTypeDesc(int itemType);
    static std::string GetCareerName(int jobType);
    static std::string GetCampName(int campType);  // unlike the others, returns unrelated texts for unknown ids
    static std::string GetFacility(int facility);

    // ---- Display of items and amounts
    static std::string SetCurrencyShow(std::int64_t m_Count);  // 15999 becomes "15K"
    static std::string GetItemColorWithQuality(int _quality);  // a format string: "{0}" in the quality's colour
    static Color GetItemOutlineColorWithQuality(int _quality);
    static bool AttrEnumIsPercent(int _attrType);
    // Lists the attributes of an equipment or artifact, one per line. Those that its wearer does not benefit from are grey.
    static std::string GetEquipAttrInfo(Ptr<const EquipData> _equipData, std::int64_t _roleGuid);
    static std::string GetArtifactAttrInfo(Ptr<const EquipData> _equipData, Shared<S_Role> _role);

    // Creates the folder and replaces the file atomically. If that fails, shows an error message and returns false.
    static bool SaveFile(const std::string& path, std::string_view bytes);
    static Ref<Node> AddChildUI(const Ref<Node>& parent, const Ref<Template>& prefab);

    // Plays the battle whose report is in the message's "battleInfo", and removes the report from the message. `mapid` selects
    // the scenery; -1 keeps the current one.
    static void GotoBattle(JsonData& msg, FightType type, int mapid);

    // Buys the product. If the channel offers several payment methods, the player chooses one first.
    static void DoPay(std::string productID);
    static void DoPay(std::string productID, ZF_Type type);
    static bool FriendListRedPoint();  // whether a friend has sent a message that is still unread
    static bool NeedSpecInput();  // whether text is typed into a system dialog instead of the window's input field; always false

    // ---- Logging, for patches
    static void Log(std::string message);  // debug output: does nothing unless a patch replaces it
    static void Log(std::string message, Ref<Node> context);
    static void ErrorLog(std::string message);
    static void LogErrorFormat(std::string format, Args args);
};
