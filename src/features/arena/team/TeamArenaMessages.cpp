// Messages of the arena for teams of three: the player's own team, other teams, and matches.
#include "battle/BattleController.h"
#include "battle/result/FightSeries.h"
#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/arena/ArenaWindow.h"
#include "features/arena/Rankings.h"
#include "features/arena/team/TeamArena.h"
#include "features/formation/FormationWindow.h"
#include "net/MessageHandler.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshArenas.h"
#include "ui/tips/TopTips.h"

// The names in these messages all pass through here, so the stored records hold the result of
// Text::Plain and not the raw value.
static std::string Name(const JsonData& from) { return Text::Plain(from); }
// The server sends flags as numbers: 1 gives true, while 0 and negative values give false.
static bool IsSet(const JsonData& from) { return from.As<int>() > 0; }

// ---- The player's own team
static Shared<ArenaTeamHeadData> ReadMember(const JsonData& from) {
    auto member = NewRecord<ArenaTeamHeadData>();
    member->mPlayerGid = from["gid"];
    member->mPlayerName = Name(from["name"]);
    member->mPlayerLevel = from["level"];
    member->mPlayerPower = from["power"];
    member->mPlayerHeadTabId = from["headId"];
    return member;
}

// Reads the state of the season and, if the player has a team, the part of it that belongs to the
// player: skipping, pet and defence.
static void ReadSeason(const JsonData& from, ArenaTeamBaseData& base) {
    base.mCurState = from["opentype"];
    base.mIsOpened = base.mCurState > 0;
    base.mSurplusTime = from["time"];
    // Reset first, so that a message without "teambase" means that the player has no team. The
    // early return leaves the other fields at their old values, which is why HasTeam looks at the
    // id alone.
    base.mTeamGid = 0;
    const JsonData* own = from.TryGetValue("teambase");
    if (!own) return;
    base.mIsSkipBattle = IsSet((*own)["skip"]);
    base.mPetTabId = (*own)["petTabId"];
    base.mDefFormationGids = ReadList<std::int64_t>((*own)["formation"]);
    base.mTeamGid = (*own)["teamgid"];
}

// Runs only when the team id is positive. It doesn't read the id itself, but relies on the one
// from ReadSeason or from an earlier message.
static void ReadTeam(const JsonData& from, ArenaTeamBaseData& base) {
    base.mIsHasInBattle = IsSet(from["fighttype"]);
    base.mTeamPhysic = from["teamtili"];
    base.mPhysicTime = from["tilitime"];
    base.mPoint = from["integral"];
    base.mTeamRank = from["ranknum"];
    base.mTeamName = Name(from["teamname"]);
    base.mCaptainGid = from["captaingid"];
    base.mTeamPower = from["teampower"];
    // The order in which the members fight is a list of its own; mHeadDatas holds the members as
    // the windows show them.
    base.mPlayerGids = ReadList<std::int64_t>(from["fightgid"]);
    base.mHeadDatas = ReadList(from["teamplayer"], ReadMember);
}

ON_MESSAGE(TeamArenaBaseInfo) {  // contains only the parts that have changed
    if (ShowError(msg)) return;
    // Starts from the known state, so a part that is absent keeps its values. The copy is written
    // back in one step, once it is complete.
    ArenaTeamBaseData base = Player().mArenaTeamBaseData;
    const JsonData* season = msg.TryGetValue("baseinfo");
    const JsonData* team = msg.TryGetValue("teaminfo");
    if (season) ReadSeason(*season, base);
    // Has to follow ReadSeason, which may just have set the id to 0. Team data in the same message
    // is then dropped. If only team data arrives, the stored id decides.
    if (base.mTeamGid < 1) team = nullptr;  // the player has no team
    if (team) ReadTeam(*team, base);
    Player().mArenaTeamBaseData = base;
    // Each timer is set only if its part was sent. Otherwise a message about the team alone would
    // set a season timer that began at 600 and has been running since back to 600.
    if (season) Player().m_TimerManager.SetTimer(GameConfigData::ArenaTeam3v3Time, base.mSurplusTime);
    if (team) Player().m_TimerManager.SetTimer(GameConfigData::ArenaTeam3v3PhysicReset, base.mPhysicTime);
    UIManager::RefreshUIForms(UIFormConst::ArenaChoosePanel, {UI_ArenaPanel::Doors});
    // The refreshes come after the data is stored, because the windows read it from Player().
    // Without a team, this one closes the window.
    UIManager::RefreshUIForms(UIFormConst::Team3v3MyTeam, {kRefreshAll});  // members may have joined or left
    UIManager::RefreshUIForms(UIFormConst::Team3v3AdjustSort, {RefreshTeamOrder::Members});
    UIManager::RefreshUIForms(UIFormConst::Team3v3Enemy, {RefreshTeamEnemies::State});
    UIManager::RefreshUIForms(UIFormConst::Team3v3MainWin, {RefreshTeamHall::Base});
}

// Applies what was sent once the server has accepted it: the response may not contain the new values.
static void Accept(std::vector<std::int64_t>& known, std::vector<std::int64_t>& sent) {
    // Moves the sent list and leaves it empty, so a second response can't apply it again. With
    // known {1,2,3} and sent {2,1,3}, known becomes {2,1,3}; a further response finds nothing sent
    // and leaves it so.
    if (!sent.empty()) known = std::exchange(sent, {});
}

ON_MESSAGE(TeamArenaSetDefFormation) {
    if (ShowError(msg)) return;
    ArenaTeamBaseData& base = Player().mArenaTeamBaseData;
    // Reached only on success: after an error the known defence stays in force, and the line-up
    // window isn't told that it was saved.
    Accept(base.mDefFormationGids, base.mPendingFormationGids);
    UIManager::RefreshUIForms(UIFormConst::Formation, {UI_FormationPanel::DefenceSaved});
}

ON_MESSAGE(TeamArenaCreateTeam) {
    if (ShowError(msg)) return;
    UIManager::CloseUIForms(UIFormConst::Team3v3CreateTeam);  // first, as only the topmost window can be closed
    UIManager::CloseUIForms(UIFormConst::Team3v3HallTeams);
    UIManager::ShowUIForms(UIFormConst::Team3v3MyTeam);  // closes immediately if the team is not known yet
    UIManager::RefreshUIForms(UIFormConst::Team3v3MainWin, {RefreshTeamHall::Joined});
}

ON_MESSAGE(TeamArenaInsertBattleQueue) {
    if (ShowError(msg)) return;
    // Once the team is registered, its window gives way to the main window. The flag
    // mIsHasInBattle isn't touched here; it comes with the team's base data.
    UIManager::CloseUIForms(UIFormConst::Team3v3MyTeam);
    UIManager::RefreshUIForms(UIFormConst::Team3v3MainWin, {RefreshTeamHall::Team});
}

ON_MESSAGE(TeamArenaModifyFormationQueue) {
    if (ShowError(msg)) return;
    ArenaTeamBaseData& base = Player().mArenaTeamBaseData;
    // The new order of the members becomes valid only now, before the refresh that reports it as
    // saved.
    Accept(base.mPlayerGids, base.mPendingPlayerGids);
    UIManager::RefreshUIForms(UIFormConst::Team3v3AdjustSort, {RefreshTeamOrder::Saved});
}

// Shared by dissolving and leaving, which look the same to the client. The stored team isn't
// cleared here, as this is left to the base data.
static void OnTeamLeft(const JsonData& msg) {
    const int code = msg["code"];
    // After an error the window stays open, and only the tip appears.
    if (code == 0) UIManager::CloseUIForms(UIFormConst::Team3v3MyTeam);
    TopTips::ShowTopTips(code);  // also on success: text 0 confirms it
}

ON_MESSAGE(TeamArenaDestroyTeam) { OnTeamLeft(msg); }
ON_MESSAGE(TeamArenaQuitTeam) { OnTeamLeft(msg); }

ON_MESSAGE(TeamArenaCaptainTranslate) {
    // The response isn't searched for the new captain. The window compares each member with
    // mCaptainGid, which the base data brings.
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::Team3v3MyTeam, {kRefreshAll});
}

// Reads the code itself instead of calling ShowError, because the tip is to appear after a success
// too.
ON_MESSAGE(TeamArena3v3TickOut) {
    const int code = msg["code"];
    if (code == 0) UIManager::RefreshUIForms(UIFormConst::Team3v3MyTeam, {kRefreshAll});
    TopTips::ShowTopTips(code);
}

// ---- Other teams
template <class Team>  // the fields that all lists have in common
static Shared<Team> ReadTeamSummary(const JsonData& from) {
    // Team can be any record type that has these five fields under the same names. Heads and
    // levels are parallel lists: the entries at index i belong to the same member.
    auto team = NewRecord<Team>();
    team->mTeamGid = from["teamgid"];
    team->mTeamName = Name(from["name"]);
    team->mPower = from["power"];
    team->mHeads = ReadList<int>(from["headId"]);
    team->mLevels = ReadList<int>(from["level"]);
    return team;
}

static Shared<ArenaTeam3V3TeamData> ReadListedTeam(const JsonData& from) {
    auto team = ReadTeamSummary<ArenaTeam3V3TeamData>(from);
    team->mPowerLimit = from["powerlimit"];
    return team;
}

ON_MESSAGE(TeamArenaAllTeams) {
    if (ShowError(msg)) return;
    // Replaces the whole list, so teams that the server no longer sends disappear from the window.
    Player().mAllTeamDatas = ReadList(msg["teamList"], ReadListedTeam);
    UIManager::RefreshUIForms(UIFormConst::Team3v3HallTeams, {RefreshTeamList::Teams});
}

ON_MESSAGE(TeamArenaFindTeam) { ShowError(msg); }  // no window sends this request

static Shared<ArenaTeam3v3LeaderboradData> ReadRank(const JsonData& from) {
    auto row = ReadTeamSummary<ArenaTeam3v3LeaderboradData>(from);
    row->mRank = from["ranknum"];
    row->mServerName = Name(from["sname"]);
    row->mPoint = from["integral"];
    return row;
}

ON_MESSAGE(TeamArenaLeaderboard) {
    if (ShowError(msg)) return;
    const int type = msg["type"];
    // Both rankings share this list, so the later response replaces the earlier one. The type only
    // decides which window is redrawn; with an unknown type the list is stored and no window is
    // refreshed.
    Player().mArenaTeamRankDatas = ReadList(msg["ranklist"], ReadRank);
    if (type == kSeasonRanking) UIManager::RefreshUIForms(UIFormConst::Team3v3MainWin, {RefreshTeamHall::Ranking});
    if (type == kAllTimeRanking) UIManager::RefreshUIForms(UIFormConst::Team3v3HistoryRank, {kRefreshAll});
}

static Shared<ArenaTeamFormation> ReadLineUp(const JsonData& from) {
    auto lineUp = NewRecord<ArenaTeamFormation>();
    lineUp->mPlayerGid = from["gid"];
    lineUp->mForamtionName = Name(from["name"]);
    lineUp->mPlayerLevel = from["level"];
    lineUp->mPlayerTabId = from["headId"];
    lineUp->mPetTabId = from["petTabId"];
    // Ids and levels of the heroes are parallel lists, matched by index.
    lineUp->mMemberIds = ReadList<int>(from["heroId"]);
    lineUp->mMemberLvs = ReadList<int>(from["heroLevel"]);
    return lineUp;
}

ON_MESSAGE(TeamArenaLookTeamContent) {
    if (ShowError(msg)) return;
    const JsonData& from = msg["teamInfo"];
    // The same response serves two purposes, so the team is read in full before the type is looked
    // at. The fields must be named in the order of their declaration.
    const ArenaTeamData team{.mTeamGid = from["teamgid"],
                             .mTeamName = Name(from["teamname"]),
                             .mTeamServer = Name(from["sname"]),
                             .mCaptainGid = from["captaingid"],
                             .mAllPower = from["teampower"],
                             .mFormations = ReadList(from["teamplayer"], ReadLineUp)};
    if (msg["type"] == kArrangeOwnTeam) {
        // The player's own team has its own field, so looking at another team's line-ups doesn't
        // overwrite the data for arranging.
        Player().mMyTeamDetailData = team;
        return UIManager::RefreshUIForms(UIFormConst::Team3v3AdjustSort, {RefreshTeamOrder::Team});
    }
    // The line-ups reach the window through Player() and have to be stored before it opens; the
    // remaining values are passed as arguments.
    Player().mTempTeamFormations = team.mFormations;
    UIManager::ShowUIForms(UIFormConst::Team3v3LookTeam, {1, team.mTeamName, team.mTeamServer, team.mAllPower, team.mCaptainGid});
}

static Shared<ArenaTeam3v3RandomEnemyData> ReadEnemy(const JsonData& from) {
    auto enemy = ReadTeamSummary<ArenaTeam3v3RandomEnemyData>(from);
    enemy->mSeverName = Name(from["sname"]);
    enemy->mPoint = from["integral"];
    return enemy;
}

ON_MESSAGE(TeamArenaRandomBattleEnemy) {
    if (ShowError(msg)) return;
    Player().mRandomEnemyDatas = ReadList(msg["teamlist"], ReadEnemy);
    // The position refers to the previous batch. Without the reset, the new batch would not be
    // shown from its beginning.
    Player().mReadPosTeamEnemy = 0;
    UIManager::RefreshUIForms(UIFormConst::Team3v3Enemy, {RefreshTeamEnemies::Batch});
}

// ---- Match records
static Shared<ArenaTeam3v3BattleHistoryData> ReadFight(const JsonData& from) {
    // One fight between two players within a match. The lists of heads and levels describe heroes
    // here, while the fields of the same name in a match describe the members of the teams.
    auto fight = std::make_shared<ArenaTeam3v3BattleHistoryData>();
    fight->mIsWin = IsSet(from["win"]);
    fight->mAtkName = Name(from["atkName"]);
    fight->mAtkHeadId = from["atkHeadId"];
    fight->mAtkLevel = from["atkLevel"];
    fight->mAtkPetTabId = from["atkPetTabId"];
    fight->mAtkHeads = ReadList<int>(from["atkheroid"]);
    fight->mAtkLevels = ReadList<int>(from["atkherolv"]);
    fight->mDefName = Name(from["defName"]);
    fight->mDefHeadId = from["defHeadId"];
    fight->mDefLevel = from["defLevel"];
    fight->mDefPetTabId = from["defPetTabId"];
    fight->mDefHeads = ReadList<int>(from["defheroid"]);
    fight->mDefLevels = ReadList<int>(from["defherolv"]);
    fight->mBattleId = from["battleId"];
    return fight;
}

static Shared<ArenaTeam3v3BattleRecord> ReadMatch(const JsonData& from) {
    auto match = NewRecord<ArenaTeam3v3BattleRecord>();
    // The result of the whole match; each fight in mHistoryDatas has its own, so a match that was
    // won can contain lost fights.
    match->mIsWin = IsSet(from["win"]);
    match->mAtkTeamGid = from["atkTeamGid"];
    match->mAtkTeamName = Name(from["atkTeamName"]);
    match->mAtkHeads = ReadList<int>(from["atkHeadIdList"]);
    match->mAtkLevels = ReadList<int>(from["atkLevelList"]);
    match->mAtkPoint = from["atkAddIntegral"];
    match->mDefTeamGid = from["defTeamGid"];
    match->mDefTeamName = Name(from["defTeamName"]);
    match->mDefHeads = ReadList<int>(from["defHeadIdList"]);
    match->mDefLevels = ReadList<int>(from["defLevelList"]);
    match->mDefPoint = from["defAddIntegral"];
    match->mBattleTime = from["fightTime"];
    // The fights are nested in the match, so opening its details needs no further request for
    // them.
    match->mHistoryDatas = ReadList(from["battleList"], ReadFight);
    return match;
}

ON_MESSAGE(TeamArenaBattleLog) {
    if (ShowError(msg)) return;
    Player().mArenaTeamRecords = ReadList(msg["recordList"], ReadMatch);
    UIManager::RefreshUIForms(UIFormConst::Team3v3BattleRecord, {kRefreshAll});
}

ON_MESSAGE(TeamArenaLookBattleLog) {
    if (ShowError(msg)) return;
    JsonDoc& fight = Player().mTeamArenaOnceData;
    // Takes the fight out of the message and keeps it in Player(), as the battle goes on after the
    // message has been handled.
    fight = msg.Remove("fightInfo");
    // Only set if there is a replay. Its end resets the flag, which would otherwise make the next match end like a replay.
    Player().mIsOnceBattle = fight && HasReport(*fight);
    Global::GotoBattle(*fight, FightType::Team3V3, GameConfigData::ArenaMapid);
}

// ---- A match, played fight by fight or skipped to its result
static ArenaTeam3v3Result ReadResult(const JsonData& from) {
    // Builds a fresh result, so nothing of the previous match survives. The number of fights to
    // play isn't read here; the handler of the match adds it.
    ArenaTeam3v3Result result;
    result.misRes = IsSet(from["win"]);
    result.mWinNum = from["wincount"];
    result.mFailNum = from["failcount"];
    result.mAtkName = Name(from["atkName"]);
    result.mAtkHeads = ReadList<int>(from["atkHeadIdList"]);
    result.mAtkLevels = ReadList<int>(from["atkLevelList"]);
    result.mAtkCurPoint = from["atkIntegral"];
    result.mAtkPointAdd = from["atkAdd"];
    result.mDefName = Name(from["defName"]);
    result.mDefHeads = ReadList<int>(from["defHeadIdList"]);
    result.mDefLevels = ReadList<int>(from["defLevelList"]);
    result.mDefCurPoint = from["defIntegral"];
    result.mDefPointAdd = from["defAdd"];
    return result;
}

ON_MESSAGE(TeamArenaToBattle) {
    if (ShowError(msg)) return;
    // Not const, because the list of fights is removed from it below.
    JsonData& match = msg["fightInfo"];
    const int win = match["win"];
    ArenaTeam3v3Result& result = Player().mTeamArenaResult;
    JsonDoc& fights = Player().mTeamArenaJsonData;
    result = ReadResult(match);
    // Moved to Player() so that the later fights are still available when the first one ends. The
    // summary is read separately and doesn't need this list.
    fights = match.Remove("battleInfoList");
    // The first fight decides for all: three fights count as 3 if it can be played, and as 0 if it
    // can't. With 0 the match goes straight to its result.
    result.mFightNum = CanBePlayed(fights, 0) ? fights->Count() : 0;
    // Both flags are set before the paths part, so they hold for a match that is played as well as
    // for a skipped one.
    Player().mFromTeam3v3Battle = true;
    Player().mIsOnceBattle = false;  // still set if the player left a replay early
    // Needs both conditions: with skipping switched on, the result is shown at once, even if there
    // are fights to play.
    if (!Player().mArenaTeamBaseData.mIsSkipBattle && result.mFightNum > 0)
        return Global::GotoBattle((*fights)[0], FightType::Team3V3, GameConfigData::ArenaMapid);
    // GotoBattle gets the type as an argument, but this path doesn't call it. The type is
    // therefore set here, before the result window opens.
    BattleController::FightType = FightType::Team3V3;
    UIManager::ShowUIForms(UIFormConst::BattleResultPanel, {win});
    // Only the skipped match reports this here, since the player hasn't left for a battle.
    UIManager::RefreshUIForms(UIFormConst::Team3v3Enemy, {RefreshTeamEnemies::Fought});
}

ON_MESSAGE(TeamArenaSetBattleSkipState) {
    if (ShowError(msg)) return;
    // Takes the value from the response and not from the click, so the switch shows what the
    // server has stored.
    Player().mArenaTeamBaseData.mIsSkipBattle = IsSet(msg["skip"]);
    UIManager::RefreshUIForms(UIFormConst::Team3v3Enemy, {RefreshTeamEnemies::State});
}
