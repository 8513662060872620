// Reads records from message documents. A missing or invalid member throws, which ends the message's handler.
#include "core/ObjectPool.h"
#include "core/Utility.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "hotpatch/Hotfix.h"
#include "platform/ui/Text.h"

// ---- Heroes, pets
void Utility::Json2Role(const JsonData& _data, S_Role& _role, bool _isMirror) {
    // Overwrites the caller's role in place, member by member. If a read throws halfway, the
    // members before it already have their new values.
    HOTFIX_STATIC(Utility, Json2Role, _data, _role, _isMirror);
    _role.m_guid = _data["heroId"];
    _role.m_tabId = _data["tabId"];
    _role.m_roleLevel = _data["level"];
    _role.m_roleGradLevel = _data["gradeLevel"];
    _role.m_equipDic.clear();
    // Positions count from 1 but the list from 0: position 1 takes element 0 and position 5 takes
    // element 4. The list therefore needs five elements.
    for (int pos = 1; pos <= 5; ++pos) _role.m_equipDic[enumWearEquipPosType{pos}] = _data["equipList"][pos - 1];
    _role.m_crystalId = _data["crystalId"];
    _role.m_crystalAttrType = _data["crystalAttrType"];
    _role.m_crystalAttrVal = _data["crystalAttrNum"];
    _role.m_power = _data["power"];
    // The role may hold values from an earlier message. Without clearing, a shorter list would
    // leave the old values of the later types in place.
    _role.m_attrVals.clear();
    const std::vector<float> attributes = ReadList<float>(_data["attr"]);  // in the order of HeroAttrType
    // The place in the list is the attribute type, so the third number goes to HeroAttrType 2. A
    // change in the order of that enum would assign the values to the wrong attributes.
    for (int type = 0; type < std::ssize(attributes); ++type)
        _role.m_attrVals[HeroAttrType{type}] = attributes[static_cast<std::size_t>(type)];
    _role.m_lock = _data["lock"];
    // Comes from the caller, not from the message.
    _role.m_isMirror = _isMirror;
    // Has to follow the reading of m_tabId, which is the key. The pointer is empty if the table
    // has no such row.
    _role.m_heroData = TableWrapper<HeroData>::Instance->GetData(_role.m_tabId);
}

Shared<Petinfo> Utility::JsonPetInfo(const JsonData& data) {
    HOTFIX_STATIC(Utility, JsonPetInfo, data);
    auto pet = NewRecord<Petinfo>();
    pet->mTabId = data["tabId"];
    pet->mLevel = data["level"];
    pet->mgradeLevel = data["gradeLevel"];
    pet->mSkillLevel = ReadList<int>(data["skillLevel"]);
    return pet;
}

// ---- Tasks
static Shared<Condition> ReadCondition(const JsonData& data) {
    // Element reader for ReadList in JsonPubOneInfo, like ReadSentHero below.
    auto condition = NewRecord<Condition>();
    condition->m_Class = data["class"];
    condition->m_Type = data["type"];
    return condition;
}

static Shared<HeroList> ReadSentHero(const JsonData& data) {
    auto hero = NewRecord<HeroList>();
    hero->m_heroId = data["heroId"];
    hero->m_level = data["level"];
    hero->m_tabId = data["tabId"];
    hero->m_group = data["group"];
    return hero;
}

static int SortingState(int state) {  // tasks with a reward come before the running ones
    constexpr int kRunning = 1;
    constexpr int kRewardAvailable = 2;
    // Swaps 1 and 2 and leaves other states alone: 1, 2, 3 become 2, 1, 3. An ascending sort by
    // the result thus puts available rewards ahead of running tasks.
    if (state == kRunning) return kRewardAvailable;
    if (state == kRewardAvailable) return kRunning;
    return state;
}

Shared<PubOneInfo> Utility::JsonPubOneInfo(const JsonData& data) {
    HOTFIX_STATIC(Utility, JsonPubOneInfo, data);
    auto task = NewRecord<PubOneInfo>();
    task->m_pubId = data["pubId"];
    task->m_tabId = data["tabId"];
    task->m_condition = ReadList(data["condition"], ReadCondition);
    task->m_seconds = data["seconds"];
    task->m_Desc = data["desc"];
    task->m_state = data["state"];
    // m_state keeps the server's number for decisions about the task; only m_state1 has the
    // swapped one.
    task->m_state1 = SortingState(task->m_state);
    task->m_islock = data["islock"];
    task->m_itemId = data["itemId"];
    task->m_itemNum = data["itemNum"];
    task->m_HeroList = ReadList(data["heroList"], ReadSentHero);
    // Reading a task also starts its countdown, with the task's id as the timer's id. This comes
    // after the reads, so a message that throws sets no timer. JsonIslandInfo uses the same timer
    // manager, so ids of tasks and islands must not coincide.
    Player().m_TimerManager.SetTimer(task->m_pubId, task->m_seconds);
    return task;
}

Shared<AchievementOne> Utility::JsonAchievementOneInfo(const JsonData& data) {
    HOTFIX_STATIC(Utility, JsonAchievementOneInfo, data);
    auto achievement = NewRecord<AchievementOne>();
    achievement->m_groupId = data["groupId"];
    achievement->m_tabId = data["tabId"];
    achievement->m_actualNum = data["actualNum"];
    // Kept as sent, without the swap that JsonPubOneInfo makes for sorting.
    achievement->m_state = data["state"];
    return achievement;
}

Shared<DailyTaskOne> Utility::JsonDailyTaskOneInfo(const JsonData& data) {
    HOTFIX_STATIC(Utility, JsonDailyTaskOneInfo, data);
    auto task = NewRecord<DailyTaskOne>();
    task->m_tabId = data["tabId"];
    task->m_actualNum = data["actualNum"];
    task->m_state = data["state"];
    return task;
}

// ---- Mails, chat, comments
Shared<MailInfo> Utility::JsonMailInfoInfo(const JsonData& data) {
    HOTFIX_STATIC(Utility, JsonMailInfoInfo, data);
    auto mail = NewRecord<MailInfo>();
    mail->mailId = data["mailId"];
    mail->tabId = data["tabId"];
    mail->createTime = data["createTime"];
    mail->time = data["time"];
    mail->state = data["state"];
    mail->mailType = data["mailType"];
    mail->itemId = ReadList<int>(data["itemId"]);
    mail->itemNum = ReadList<int>(data["itemNum"]);
    mail->mailFrom = data["mailFrom"];
    mail->mailTitle = data["mailTitle"];
    mail->mailContex = data["mailContex"];
    // Required like the other members, so a mail without parameters still has to carry it.
    mail->param = data["param"];
    return mail;
}

// The two chat records have no common base. The auto parameter accepts both because they name
// these seven members alike, so renaming one in a single record stops this from compiling.
static void ReadChat(auto& chat, const JsonData& data) {  // sender, text and time
    chat.m_gid = data["gid"];
    chat.m_name = data["name"];
    chat.m_level = data["level"];
    chat.m_vip = data["vip"];
    chat.m_headId = data["headId"];
    chat.m_chatText = data["chatText"];
    chat.m_time = data["time"];
}

Shared<ChatOne> Utility::JsonChatInfoInfo(const JsonData& data) {
    HOTFIX_STATIC(Utility, JsonChatInfoInfo, data);
    auto chat = NewRecord<ChatOne>();
    chat->m_type = data["type"];
    // Reads only what both kinds of chat share; the type, the guild and the hero are specific to
    // public channels and are read here.
    ReadChat(*chat, data);
    chat->m_guildid = data["guildid"];
    chat->m_textType = data["textType"];
    // Only the hero as a whole is optional. Once heroInfo is present, its five members are
    // required, and a missing one throws and loses the whole message.
    if (const JsonData* hero = data.TryGetValue("heroInfo")) {
        chat->m_heroinfo.m_tabId = (*hero)["tabId"];
        chat->m_heroinfo.level = (*hero)["level"];
        chat->m_heroinfo.m_glevel = (*hero)["glevel"];
        chat->m_heroinfo.m_power = (*hero)["power"];
        chat->m_heroinfo.m_attr = ReadList<int>((*hero)["attr"]);
    }
    return chat;
}

Shared<FriendChatOne> Utility::JsonFriendChatOneInfo(const JsonData& data) {
    HOTFIX_STATIC(Utility, JsonFriendChatOneInfo, data);
    auto chat = NewRecord<FriendChatOne>();
    ReadChat(*chat, data);
    chat->m_fgid = data["fgid"];
    chat->m_teamgid = data["teamgid"];
    return chat;
}

Shared<PlayerCommentData> Utility::JsonPlayerCommentInfo(int heroTabId, const JsonData& data) {
    HOTFIX_STATIC(Utility, JsonPlayerCommentInfo, heroTabId, data);
    // Returns an empty pointer instead of throwing when there is no comment, so callers have to
    // check the result.
    if (!data.Contains("commentId")) return {};
    auto comment = NewRecord<PlayerCommentData>();
    // The pointer is passed by value, but both copies refer to the same record, so the update
    // fills the one returned here.
    JsonUpdatePlayerCommentInfo(heroTabId, comment, data);
    return comment;
}

void Utility::JsonUpdatePlayerCommentInfo(int heroTabId, Shared<PlayerCommentData> comment, const JsonData& data) {
    HOTFIX_STATIC(Utility, JsonUpdatePlayerCommentInfo, heroTabId, comment, data);
    // Checked again because this function can also be called directly for an existing comment.
    // Without a record or a commentId nothing changes.
    if (!comment || !data.Contains("commentId")) return;
    comment->m_HeroTabId = heroTabId;
    comment->m_CommentId = data["commentId"];
    comment->m_PlayerLevel = data["playerLevel"];
    comment->m_PlayerName = Text::Plain(data["playerName"]);  // removes formatting tags that players may have typed
    comment->m_PlayerHeadIconId = data["playerHeadIconId"];
    comment->m_Content = Text::Plain(data["content"]);
    comment->m_Time = data["time"];
    // The message has no floor of its own; the comment's id serves as one.
    comment->m_Floor = comment->m_CommentId;
    comment->m_LikeNum = data["likeNum"];
    comment->m_IsOwnLiked = data["isOwnLiked"];
}

// ---- Guild war, islands
recordInfo Utility::JsonRecordInfo(const JsonData& data) {
    HOTFIX_STATIC(Utility, JsonRecordInfo, data);
    // Holds one side of a war record and is returned by value, unlike the shared records of most
    // functions here.
    recordInfo side;
    side.m_win = data["win"];
    side.m_guildid = data["guildid"];
    side.m_icon = data["icon"];
    side.m_name = Text::Plain(data["name"]);
    side.m_sname = data["sname"];
    return side;
}

Shared<BattleInfo> Utility::JsonBattleInfo(const JsonData& data) {
    HOTFIX_STATIC(Utility, JsonBattleInfo, data);
    auto battle = NewRecord<BattleInfo>();
    battle->win = data["win"];
    battle->atkHeadId = data["atkHeadId"];
    battle->atkName = Text::Plain(data["atkName"]);
    // Mind the keys: the player's level is atkLevel in the message but atkLv in the record, while
    // atkHeroLv has the same name in both. The defender's members follow the same pattern.
    battle->atkLv = data["atkLevel"];
    battle->atkHeroId = ReadList<int>(data["atkHeroId"]);
    battle->atkHeroLv = ReadList<int>(data["atkHeroLv"]);
    battle->atkDeath = ReadList<int>(data["atkDeath"]);
    battle->atkPetId = data["atkPetId"];
    battle->defHeadId = data["defHeadId"];
    battle->defName = Text::Plain(data["defName"]);
    battle->defLv = data["defLevel"];
    battle->defHeroId = ReadList<int>(data["defHeroId"]);
    battle->defHeroLv = ReadList<int>(data["defHeroLv"]);
    battle->defDeath = ReadList<int>(data["defDeath"]);
    battle->defPetId = data["defPetId"];
    // The only optional member of a battle. The result is ignored, so a battle without an id is
    // still returned.
    TryGetLongValueFromJson(data, "battleId", battle->battleId);
    return battle;
}

FightInfo Utility::JsonFightInfo(const JsonData& data) {
    HOTFIX_STATIC(Utility, JsonFightInfo, data);
    // A short form of JsonBattleInfo with only the outcome and the two players: no heroes, pets or
    // battle id.
    FightInfo fight;
    fight.win = data["win"];
    fight.atkHeadId = data["atkHeadId"];
    fight.atkName = Text::Plain(data["atkName"]);
    fight.atkLevel = data["atkLevel"];
    fight.defHeadId = data["defHeadId"];
    fight.defName = Text::Plain(data["defName"]);
    fight.defLevel = data["defLevel"];
    return fight;
}

Shared<IslandData> Utility::JsonIslandInfo(const JsonData& data) {
    HOTFIX_STATIC(Utility, JsonIslandInfo, data);
    auto island = NewRecord<IslandData>();
    island->mPos = data["pos"];
    island->mTabId = data["tabId"];
    island->mOtherRemainHpList = ReadList<int>(data["hplist"]);
    island->mBossRemainHp = data["bosshp"];
    island->mRefTime = data["reftime"];
    island->mIsDeath = data["death"];
    island->mRemainCount = data["count"];
    island->mskin = data["skin"];
    // The offset separates these ids from the other timers. With an IslandRefreshTime of 20, the
    // island at position 3 gets 20 * 1000 + 3 = 20003.
    const std::int64_t countdown = GameConfigData::IslandRefreshTime * 1000 + island->mPos;  // each island has its own
    // Set after the reads, as for the tasks, so an island that throws leaves its timer untouched.
    Player().m_TimerManager.SetTimer(countdown, island->mRefTime);
    return island;
}

// ---- Optional members
bool Utility::TryGetIntFromJson(const JsonData& _data, std::string key, int& value) {
    HOTFIX_STATIC(Utility, TryGetIntFromJson, _data, key, value);
    // This function and the next two differ only in the type of value. They suit members that a
    // message may leave out, where indexing the document would throw.
    return ReadOptional(_data, key, value);
}

bool Utility::TryGetLongValueFromJson(const JsonData& _data, std::string key, std::int64_t& value) {
    HOTFIX_STATIC(Utility, TryGetLongValueFromJson, _data, key, value);
    return ReadOptional(_data, key, value);
}

bool Utility::TryGetStringFromJson(const JsonData& _data, std::string key, std::string& value) {
    HOTFIX_STATIC(Utility, TryGetStringFromJson, _data, key, value);
    return ReadOptional(_data, key, value);
}

bool Utility::TryGetIntArrayFromJson(const JsonData& _data, std::string key, std::vector<int>& array, bool clean) {
    HOTFIX_STATIC(Utility, TryGetIntArrayFromJson, _data, key, array, clean);
    const JsonData* found = _data.TryGetValue(key);
    // Comes before the clearing, so a missing key keeps the old elements even if clean is true.
    if (!found) return false;
    // With 1, 2 in the array and 3 in the message, the result is 3 if clean is true and 1, 2, 3
    // otherwise.
    if (clean) array.clear();
    for (int element : ReadList<int>(*found)) array.push_back(element);
    // True means that the key was there; the list itself may have been empty.
    return true;
}
