// Messages with the state of the player's guild. For joining, leaving and managing a guild see GuildMembershipMessages.cpp.
#include <numeric>

#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/guild/RefreshGuild.h"
#include "net/MessageHandler.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

// ---- The guild
static void CloseGuildWindows() {  // the topmost first
    using enum UIFormConst;
    for (UIFormConst window :
         {GuildBattleRecordDetailPanel, GuildBattleRecordPanel, GuildBattleRankPanel, GuildBattleAwardPanel,
          GuildBattleFormationPanel, GuildBattleSettingFormationPanel, GuildBattlePanel, GuildBossAtkRank, GuildBossInfo,
          GuildBoss, GuildTask, GuildSkill, GuildMemberManager, GuildMemberList, GuildModify, GuildMap, GuildMainPanel})
        UIManager::CloseWhenOnTop(window);
}

// If the player has changed or left the guild, clears the data of the former one and closes its windows.
static void SwitchGuild(int gid) {
    PlayerData& player = Player();
    if (player.mBaseGuildData.mGuildGid == gid) return;
    if (player.mBaseGuildData.mGuildGid > 0) CloseGuildWindows();
    player.mBaseGuildData = {};
    player.mBaseGuildData.mGuildGid = gid;
    player.mGuildBossData = {};
    player.mGuildMillData = {};
    player.mGuildSignInRed = false;
    player.mGuildTaskRed = false;
    player.mGuildBossRed = false;
    player.mGuildWarRed = false;
    player.mGuildPlayerList.clear();
    player.mGuildQuestList.clear();
    player.mGuildAtkRank.clear();
    player.mGuildGiveGoldRank.clear();
    player.mTeamList.clear();
    player.mRecordList.clear();
    player.mThehallbaseinfo = {};
    player.mBattlehallBaseInfo = {};
    player.mGuildRankInfo = {};
    player.mGuildWarType = 0;
}

static void ReadGuild(const JsonData& info) {
    GuildBaseData& current = Player().mBaseGuildData;
    GuildBaseData guild = info["gid"] == current.mGuildGid ? current : GuildBaseData();
    guild.mGuildGid = info["gid"];
    guild.mGuildQuestListRed = info["point"];
    guild.mGuildName = Text::Plain(info["name"]);  // the name may contain tags
    guild.mGuildLevel = info["level"];
    guild.mGuildExpAll = info["exp"];
    guild.mGuildIconId = info["head"];
    guild.mNoticeInfo = Text::PlainLines(info["notice"]);
    guild.mGuildSignInCount = info["signinCount"];
    guild.mJoinNeedLevel = info["joinLevel"];
    SwitchGuild(guild.mGuildGid);
    current = guild;
}

static void ReadBoss(const JsonData& info) {
    GuildBossInfoData& boss = Player().mGuildBossData;
    const int before = boss.mCurBossId;
    boss = {info["bossid"], info["bossper"], info["bStatus"]};
    if (boss.mCurBossId != before) UIManager::RefreshUIForms(UIFormConst::GuildBoss, {RefreshGuildBoss::Boss});
    UIManager::RefreshUIForms(UIFormConst::GuildBossInfo, {RefreshGuildBoss::Boss});
}

static void ReadSharedMill(const JsonData& info) {  // the part that all members share
    Player().mGuildMillData = {info["millLevel"], info["millGold"]};
    UIManager::RefreshUIForms(UIFormConst::GuildTask, {RefreshGuildMill::Gold});
}

ON_MESSAGE(GuildBaseInfo) {
    if (ShowError(msg)) return;
    const JsonData& info = msg["guildInfo"];
    if (auto* guild = info.TryGetValue("baseinfo")) ReadGuild(*guild);
    if (auto* boss = info.TryGetValue("bossinfo")) ReadBoss(*boss);
    if (auto* mill = info.TryGetValue("millinfo")) ReadSharedMill(*mill);
    UIManager::RefreshUIForms(UIFormConst::GuildMainPanel, {RefreshGuildHome::Guild});
    UIManager::RefreshUIForms(UIFormConst::GuildModify);  // a changed name may arrive after the response to the change
}

// ---- Members
static Shared<GuildPlayerListData> ReadMember(const JsonData& data) {
    auto member = NewRecord<GuildPlayerListData>();
    member->mGuild = data["gid"];
    member->mHeadTabId = data["headId"];
    member->mPlayerName = Text::Plain(data["name"]);
    member->mPlayerLevel = data["level"];
    member->mLastLoginSecond = data["loginTime"];
    member->mPlayerType = data["identity"];
    member->mIsHasGuildFight = data["isgFight"].As<int>() > 0;
    return member;
}

static void ShowMembers() {
    UIManager::RefreshUIForms(UIFormConst::GuildMainPanel, {RefreshGuildHome::Members});
    UIManager::RefreshUIForms(UIFormConst::GuildMemberManager);
}

ON_MESSAGE(GuildPlayerList) {
    if (ShowError(msg)) return;
    Player().mGuildPlayerList = ReadList(msg["playerList"], ReadMember);
    ShowMembers();
}

ON_MESSAGE(GuildOnePlayer) {
    if (ShowError(msg)) return;
    auto& members = Player().mGuildPlayerList;
    auto changed = ReadMember(msg["playerInfo"]);
    auto existing = std::ranges::find(members, changed->mGuild, [](const auto& member) { return member->mGuild; });
    if (existing == members.end()) members.push_back(changed);
    else *existing = changed;
    ShowMembers();
}

// ---- The player's part in the guild
static void ReadMembership(const JsonData& info) {
    PlayerData& player = Player();
    const bool canSignIn = info["point"].As<int>() > 0;
    const std::int64_t time = info["signinTime"];
    player.mPlayerGuildInfo = {info["gid"], info["guildgid"], info["identity"]};
    SwitchGuild(player.mPlayerGuildInfo.mGuildGid);
    player.mGuildSignInRed = canSignIn;
    player.m_TimerManager.SetTimer(GameConfigData::GuildSignInTime, time);
    UIManager::RefreshUIForms(UIFormConst::GuildMainPanel, {RefreshGuildHome::Membership});
    if (player.mPlayerGuildInfo.mGuildGid > 0)
        UIManager::RefreshUIForms(UIFormConst::GuildNonePanel, {RefreshGuildEntry::Joined});
}

static void ReadBossFights(const JsonData& info) {
    PlayerData& player = Player();
    const int count = info["bossCount"];
    const int point = info["point"];
    player.m_TimerManager.SetTimer(GameConfigData::GuildBossTime, info["bossTime"]);
    player.mPlayerGuildBossInfo.mBossCount = count;
    player.mGuildBossRed = point > 0;
    UIManager::RefreshUIForms(UIFormConst::GuildBoss, {RefreshGuildBoss::Boss});
    // Refreshed last, as it lies on top: the countdown updates only the last window that has asked for it.
    UIManager::RefreshUIForms(UIFormConst::GuildBossInfo, {RefreshGuildBoss::Boss});
}

// Reads two lists of equal length. If one of them is longer in the message, it is cut.
static void ReadItems(const JsonData& from, std::vector<int>& ids, std::vector<int>& amounts) {
    ids = ReadList<int>(from["itemid"]);
    amounts = ReadList<int>(from["itemnum"]);
    ids.resize(std::min(ids.size(), amounts.size()));
    amounts.resize(ids.size());
}

static Shared<GuildMillTaskData> ReadTask(const JsonData& data) {
    auto task = NewRecord<GuildMillTaskData>();
    task->mTaskGuid = data["taskGid"];
    task->mTaskTabId = data["taskId"];
    ReadItems(data, task->mAwardItemTabId, task->mAwardItemNum);
    Player().m_TimerManager.SetTimer(task->mTaskGuid, data["time"]);
    return task;
}

static void ReadMill(const JsonData& info) {
    PlayerData& player = Player();
    auto mill = player.mPlayerGuildMillInfo;
    const int point = info["point"];
    mill.mTasks = ReadList(info["millList"], ReadTask);
    if (auto* rewards = info.TryGetValue("rewardlist")) ReadItems(*rewards, mill.mAwardIds, mill.mAwardNums);
    player.m_TimerManager.SetTimer(GameConfigData::GuildMillRereshTime, info["millTime"]);
    player.mPlayerGuildMillInfo = mill;
    player.mGuildTaskRed = point > 0;
    UIManager::RefreshUIForms(UIFormConst::GuildTask, {RefreshGuildMill::All});
}

static std::int64_t SumOfSkillLevels() {
    std::int64_t sum = 0;
    for (const auto& [career, levels] : Player().mGuildSkillLevels) sum = std::accumulate(levels.begin(), levels.end(), sum);
    return sum;
}

static void ReadSkills(const JsonData& info) {
    constexpr int kCareers = 4, kSkills = 8;
    PlayerData& player = Player();
    const std::int64_t before = SumOfSkillLevels();
    const auto rows = ReadList(info["skillLevel"], [](const JsonData& row) { return ReadList<int>(row); });
    player.mGuildSkillRestInfos = ReadList<int>(info["skillReset"]);
    player.mGuildSkillLevels.clear();
    for (int career = 1; career <= kCareers; ++career) {
        auto& levels = player.mGuildSkillLevels[career];
        if (static_cast<int>(rows.size()) >= career) levels = rows.at(static_cast<std::size_t>(career - 1));
        levels.resize(kSkills);  // missing skills are at level 0
    }
    const bool wasReset = SumOfSkillLevels() < before;
    UIManager::RefreshUIForms(UIFormConst::GuildSkill, {wasReset ? RefreshGuildSkill::Levels : RefreshGuildSkill::LevelUp});
}

ON_MESSAGE(GuildPlayerInfo) {
    if (ShowError(msg)) return;
    const JsonData& info = msg["guildInfo"];
    if (auto* membership = info.TryGetValue("baseinfo")) ReadMembership(*membership);
    if (auto* boss = info.TryGetValue("bossinfo")) ReadBossFights(*boss);
    if (auto* mill = info.TryGetValue("millinfo")) ReadMill(*mill);
    if (auto* skills = info.TryGetValue("skillinfo")) ReadSkills(*skills);
    if (auto* war = info.TryGetValue("warinfo")) Player().mGuildWarRed = (*war)["point"].As<int>() > 0;
    UIManager::RefreshUIForms(UIFormConst::GuildMainPanel);  // the red point on the button to the town
    UIManager::RefreshUIForms(UIFormConst::GuildMap, {RefreshGuildTown::RedPoints});
    RefreshMainWindow(RefreshMain::GuildRedPoint);
}

ON_MESSAGE(GuildSignIn) {
    if (!ShowError(msg)) ShowReceivedItems(msg, "itemid", "itemnum");
}

ON_MESSAGE(GuildSendRecruit) { ShowError(msg); }

// ---- The log: one line per event
static std::string LogLine(const JsonData& entry) {
    constexpr std::array kTexts{0, 5402, 5403, 5404, 5405, 5406, 5407, 5413, 5414};  // by the event's type, from 1
    const auto type = static_cast<std::size_t>(std::max(0, entry["type"].As<int>()));
    const int text = type < kTexts.size() ? kTexts[type] : 0;
    return entry["time"].As<std::string>() + "\t" + Text::Plain(entry["name"]) + Global::TextOf(text) + "\n\r";
}

ON_MESSAGE(GuildLog) {
    if (ShowError(msg)) return;
    std::string log;
    for (const JsonData& entry : msg["guildLog"]) log += LogLine(entry);
    Player().mBaseGuildData.mGuildLog = log;
    UIManager::RefreshUIForms(UIFormConst::GuildMainPanel, {RefreshGuildHome::Log});
}
