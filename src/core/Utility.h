#pragma once
#include <cstdint>
#include <span>

#include "core/Coroutine.h"
#include "platform/base/Event.h"

class Camera;
struct Particles;

struct JsonData;
struct Text;
struct S_Item;
struct S_Role;
struct Petinfo;
struct PubOneInfo;
struct AchievementOne;
struct DailyTaskOne;
struct MailInfo;
struct ChatOne;
struct FriendChatOne;
struct PlayerCommentData;
struct recordInfo;
struct BattleInfo;
struct FightInfo;
struct IslandData;
enum class CampTypeEnum;
enum class UIFormConst : int;
enum class enumRoleListSortType;

// Small operations that everybody shares. Each stands beside what it works with: those that read records in data/records.
class Utility {
public:
    // Work that must go on when its window closes or the scene changes runs on one object that stays for the whole run.
    static void CreateCoroutineContainer();
    static RoutineRef StartCoroutine(Routine routine) { return Container().StartRoutine(std::move(routine)); }
    template <class T>
    static Coroutine<T> StartCoroutine(Routine routine) {
        return Coroutine<T>(Container(), std::move(routine));
    }

    static std::string version();  // of the installed package
    static std::string GetPlatformType();
    static std::int64_t TimeStamp();  // Unix seconds
    static std::int64_t DateTimeToUnixTime(double utcSeconds);  // the nearest whole second
    static std::int64_t DateTimeFromUnixTime(std::int64_t unixTime);  // the same, shifted to the local time zone

    // The key under which a preference belongs to the present player alone: "1001_speed".
    static std::string PlayerKey(const std::string& key);

    static std::string GetMD5String(const std::string& source);
    static void XorDecryptBytesByKey(std::span<char> bytes, const std::string& key);  // its own inverse
    static void XorDecryptBytes(std::span<char> bytes);  // with the key that came with the package

    // Leads from a task or an activity to its feature, or says that the player's level does not open it yet.
    static void JumpToUI(UIFormConst uiForm);

    // Effects below something that has turned to face the other way.
    static void MirrorParticleSystem(const std::vector<Ref<Particles>>& list, bool mirror);
    // Where on the plane of `rect` a place of the scene is seen; zero when it is not.
    static Vec3 ScenePosToUIRectPos(const Ref<Camera>& sceneCamera, const Ref<Camera>& uiCamera, const Ref<Layout>& rect,
                                    Vec3 worldPos);

    // ---- Records from the documents that messages are made of. A missing member throws, and so ends the message's handler.
    static void Json2Role(const JsonData& _data, S_Role& _role, bool _isMirror);
    static Shared<Petinfo> JsonPetInfo(const JsonData& data);
    static Shared<PubOneInfo> JsonPubOneInfo(const JsonData& data);  // starts its countdown too
    static Shared<AchievementOne> JsonAchievementOneInfo(const JsonData& data);
    static Shared<DailyTaskOne> JsonDailyTaskOneInfo(const JsonData& data);
    static Shared<MailInfo> JsonMailInfoInfo(const JsonData& data);
    static Shared<ChatOne> JsonChatInfoInfo(const JsonData& data);
    static Shared<FriendChatOne> JsonFriendChatOneInfo(const JsonData& data);
    static Shared<PlayerCommentData> JsonPlayerCommentInfo(int heroTabId, const JsonData& data);  // empty: no comment
    static void JsonUpdatePlayerCommentInfo(int heroTabId, Shared<PlayerCommentData> comment, const JsonData& data);
    static recordInfo JsonRecordInfo(const JsonData& data);
    static Shared<BattleInfo> JsonBattleInfo(const JsonData& data);
    static FightInfo JsonFightInfo(const JsonData& data);
    static Shared<IslandData> JsonIslandInfo(const JsonData& data);  // starts its countdown too

    // Members that may be missing: then the value stays as it is.
    static bool TryGetIntFromJson(const JsonData& _data, std::string key, int& value);
    static bool TryGetLongValueFromJson(const JsonData& _data, std::string key, std::int64_t& value);
    static bool TryGetStringFromJson(const JsonData& _data, std::string key, std::string& value);
    static bool TryGetIntArrayFromJson(const JsonData& _data, std::string key, std::vector<int>& array, bool clean);

    // ---- Numbers, times and texts as the windows show them
    static void ShowTimeBySecond(std::int64_t secondTime, const Ref<Text>& timeText);  // 05:03:09
    static void ShowTimeBySecond(std::int64_t secondTime, const Ref<Text>& timeText, std::string& timeStr);
    static void ShowTimeBySecond(std::int64_t secondTime, std::string otherDesc, const Ref<Text>& timeText);  // as its "{0}"
    static std::string GetTimeBySecond(std::int64_t secondTime);  // in days, hours, minutes and seconds
    static std::string CaculateTimeDelay(std::int64_t PreTime);  // how long ago, of an age in seconds
    static Color GetColorFromHex(std::string hex);
    static int GetStrLength(std::string inputString);  // in columns: what is not ASCII takes two
    static std::string WithLineBreaks(std::string text);  // tables write them as "\n", two characters
    static void SetContent(std::string _info, const Ref<Text>& _content);  // and fits the height
    static void DoGameObjFlowTips(const Ref<Node>& object, float startPosY, float endPosY, Slot<> callback);
    static int GetCampNameId(CampTypeEnum type);
    static std::string GetBuildingName(int type);

    // ---- Heroes and items
    static int WearSuitNum(std::vector<int> suitIds, std::int64_t roleGuid);
    static int GetRoleCarrer(std::int64_t roleGuid);
    static void SortItems(std::vector<Shared<S_Item>>& _items);
    static void SortMyRoleList(std::vector<Shared<S_Role>>& _roleList, enumRoleListSortType _sortType);
    static int GetRoleMaxLevelWithGradeLevel(int _gradeLv, int _starMax);
    static int GetHeroChipByStar(int _star);  // the item that stands for any hero of that many stars
    static int GetSkillIndex(int _curStarNum);  // the skill that a star level touches; -1: none
    static int GetSkillIndex1(int _curStarNum);

private:
    static Component& Container();
};
