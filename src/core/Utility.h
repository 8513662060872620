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

// Helpers for the whole client. Each is implemented next to what it works with, e.g. those that read records in data/records.
class Utility {
public:
    // Routines started here continue when a window closes or the scene changes: they run on an object that is never destroyed.
    static void CreateCoroutineContainer();
    static RoutineRef StartCoroutine(Routine routine) { return Container().StartRoutine(std::move(routine)); }
    template <class T>
    static Coroutine<T> StartCoroutine(Routine routine) {
        return Coroutine<T>(Container(), std::move(routine));
    }

    static std::string version();  // version of the installed package
    static std::string GetPlatformType();
    static std::int64_t TimeStamp();  // the current time in Unix seconds
    static std::int64_t DateTimeToUnixTime(double utcSeconds);  // rounded to the nearest second
    static std::int64_t DateTimeFromUnixTime(std::int64_t unixTime);  // Unix seconds, shifted to the local time zone

    // Returns the key under which a preference is stored for the current player: "1001_speed".
    static std::string PlayerKey(const std::string& key);

    static std::string GetMD5String(const std::string& source);
    static void XorDecryptBytesByKey(std::span<char> bytes, const std::string& key);  // also encrypts
    static void XorDecryptBytes(std::span<char> bytes);  // with the key built into the package

    // Opens the window of a feature, or shows a tip if the player's level is too low for it.
    static void JumpToUI(UIFormConst uiForm);

    // Corrects particle effects below a node that has been mirrored.
    static void MirrorParticleSystem(const std::vector<Ref<Particles>>& list, bool mirror);
    // Projects a point of the scene onto the plane of `rect`. Returns zero if that is impossible.
    static Vec3 ScenePosToUIRectPos(const Ref<Camera>& sceneCamera, const Ref<Camera>& uiCamera, const Ref<Layout>& rect,
                                    Vec3 worldPos);

    // ---- Records from message documents. A missing member throws, which ends the message's handler.
    static void Json2Role(const JsonData& _data, S_Role& _role, bool _isMirror);
    static Shared<Petinfo> JsonPetInfo(const JsonData& data);
    static Shared<PubOneInfo> JsonPubOneInfo(const JsonData& data);  // also starts its countdown
    static Shared<AchievementOne> JsonAchievementOneInfo(const JsonData& data);
    static Shared<DailyTaskOne> JsonDailyTaskOneInfo(const JsonData& data);
    static Shared<MailInfo> JsonMailInfoInfo(const JsonData& data);
    static Shared<ChatOne> JsonChatInfoInfo(const JsonData& data);
    static Shared<FriendChatOne> JsonFriendChatOneInfo(const JsonData& data);
    static Shared<PlayerCommentData> JsonPlayerCommentInfo(int heroTabId, const JsonData& data);  // empty if there is no comment
    static void JsonUpdatePlayerCommentInfo(int heroTabId, Shared<PlayerCommentData> comment, const JsonData& data);
    static recordInfo JsonRecordInfo(const JsonData& data);
    static Shared<BattleInfo> JsonBattleInfo(const JsonData& data);
    static FightInfo JsonFightInfo(const JsonData& data);
    static Shared<IslandData> JsonIslandInfo(const JsonData& data);  // also starts its countdown

    // For optional members: if the member is missing, these return false and leave the value unchanged.
    static bool TryGetIntFromJson(const JsonData& _data, std::string key, int& value);
    static bool TryGetLongValueFromJson(const JsonData& _data, std::string key, std::int64_t& value);
    static bool TryGetStringFromJson(const JsonData& _data, std::string key, std::string& value);
    static bool TryGetIntArrayFromJson(const JsonData& _data, std::string key, std::vector<int>& array, bool clean);

    // ---- Numbers, times and texts for display
    static void ShowTimeBySecond(std::int64_t secondTime, const Ref<Text>& timeText);  // as 05:03:09
    static void ShowTimeBySecond(std::int64_t secondTime, const Ref<Text>& timeText, std::string& timeStr);
    // Inserts the time into otherDesc, in place of "{0}".
    static void ShowTimeBySecond(std::int64_t secondTime, std::string otherDesc, const Ref<Text>& timeText);
    static std::string GetTimeBySecond(std::int64_t secondTime);  // in days, hours, minutes and seconds; empty for 0
    static std::string CaculateTimeDelay(std::int64_t PreTime);  // PreTime: an age in seconds; returns "3 d ago"
    static Color GetColorFromHex(std::string hex);
    static int GetStrLength(std::string inputString);  // width in columns: "?" and characters outside ASCII count as two
    static std::string WithLineBreaks(std::string text);  // replaces "\n" written as two characters, as in tables
    static void SetContent(std::string _info, const Ref<Text>& _content);  // also fits the height
    static void DoGameObjFlowTips(const Ref<Node>& object, float startPosY, float endPosY, Slot<> callback);
    static int GetCampNameId(CampTypeEnum type);
    static std::string GetBuildingName(int type);

    // ---- Heroes and items
    static int WearSuitNum(std::vector<int> suitIds, std::int64_t roleGuid);
    static int GetRoleCarrer(std::int64_t roleGuid);
    static void SortItems(std::vector<Shared<S_Item>>& _items);
    static void SortMyRoleList(std::vector<Shared<S_Role>>& _roleList, enumRoleListSortType _sortType);
    static int GetRoleMaxLevelWithGradeLevel(int _gradeLv, int _starMax);
    static int GetHeroChipByStar(int _star);  // item that stands for any hero with this many stars
    // Return the index of the skill that improves when the hero gets this star; -1: none. The first is for heroes with a
    // HeroQuality of 0, the second for all others.
    static int GetSkillIndex(int _curStarNum);
    static int GetSkillIndex1(int _curStarNum);

private:
    static Component& Container();
};
