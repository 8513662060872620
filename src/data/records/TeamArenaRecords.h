#pragma once
#include "platform/base/Fields.h"

// The team arena window that was opened last.
enum class Team3v3_State {
    None,
    Team3v3_MainWin,
    Team3v3_HallTeams,
    Team3v3_MyTeam,
    Team3v3_RefreshMainWin,
    Team3v3_InviteFriend,
    Team3v3_HallInvite,
    Team3v3_PlayerWantAddMyTeam
};

// A member of the player's team.
struct ArenaTeamHeadData {
    FIELDS(ArenaTeamHeadData, void, mPlayerGid, mPlayerLevel, mPlayerName, mPlayerPower, mPlayerHeadTabId)
    std::int64_t mPlayerGid = 0;
    int mPlayerLevel = 0;
    std::string mPlayerName;
    int mPlayerPower = 0, mPlayerHeadTabId = 0;
};

// The state of the arena for teams of three players, and the player's own team.
struct ArenaTeamBaseData {
    FIELDS(ArenaTeamBaseData, void, mIsOpened, mSurplusTime, mIsSkipBattle, mPetTabId, mDefFormationGids, mTeamGid, mCurState,
           mIsHasInBattle, mTeamPhysic, mPhysicTime, mPoint, mTeamRank, mTeamName, mCaptainGid, mTeamPower, mPlayerGids,
           mHeadDatas, mPendingFormationGids, mPendingPlayerGids)
    bool mIsOpened = false;
    std::int64_t mSurplusTime = 0;  // seconds until it opens or closes
    bool mIsSkipBattle = false;
    int mPetTabId = 0;
    std::vector<std::int64_t> mDefFormationGids;  // by place; 0: empty
    std::int64_t mTeamGid = 0;  // below 1: no team
    int mCurState = 0;  // above 0: open
    bool mIsHasInBattle = false;
    int mTeamPhysic = 0;
    std::int64_t mPhysicTime = 0;
    int mPoint = 0, mTeamRank = 0;
    std::string mTeamName;
    std::int64_t mCaptainGid = 0;
    int mTeamPower = 0;
    std::vector<std::int64_t> mPlayerGids;  // in battle order
    std::vector<Shared<ArenaTeamHeadData>> mHeadDatas;
    std::vector<std::int64_t> mPendingFormationGids, mPendingPlayerGids;  // not accepted by the server yet
};

// A member's formation.
struct ArenaTeamFormation {
    FIELDS(ArenaTeamFormation, void, mPlayerGid, mForamtionName, mPlayerTabId, mPlayerLevel, mPetTabId, mMemberIds, mMemberLvs)
    std::int64_t mPlayerGid = 0;
    std::string mForamtionName;
    int mPlayerTabId = 0, mPlayerLevel = 0, mPetTabId = 0;
    std::vector<int> mMemberIds, mMemberLvs;
};

// The formations of the player's team.
struct ArenaTeamData {
    FIELDS(ArenaTeamData, void, mTeamGid, mTeamName, mTeamServer, mCaptainGid, mAllPower, mFormations)
    std::int64_t mTeamGid = 0;
    std::string mTeamName, mTeamServer;
    std::int64_t mCaptainGid = 0;
    int mAllPower = 0;
    std::vector<Shared<ArenaTeamFormation>> mFormations;
};

// A team that is listed in the hall.
struct ArenaTeam3V3TeamData {
    FIELDS(ArenaTeam3V3TeamData, void, mTeamGid, mTeamName, mPower, mPowerLimit, mHeads, mLevels)
    std::int64_t mTeamGid = 0;
    std::string mTeamName;
    int mPower = 0, mPowerLimit = 0;
    std::vector<int> mHeads;  // the captain first
    std::vector<int> mLevels;
};

// An invitation to another team.
struct ArenaTeamReceiveData {
    FIELDS(ArenaTeamReceiveData, void, mTeamGid, mTeamName, mTeamPower, mTeamLimitPower, mHeads, mLevels)
    std::int64_t mTeamGid = 0;
    std::string mTeamName;
    int mTeamPower = 0, mTeamLimitPower = 0;
    std::vector<int> mHeads, mLevels;
};

// A friend who can be invited.
struct ArenaTeamFriendData {
    FIELDS(ArenaTeamFriendData, void, mPlayrGid, mName, mLevel, mHeadTabId, mLoginTime)
    std::int64_t mPlayrGid = 0;
    std::string mName;
    int mLevel = 0, mHeadTabId = 0;
    std::int64_t mLoginTime = 0;
};

// A player who wants to join the team.
struct ArenaTeamReceiveQuestData {
    FIELDS(ArenaTeamReceiveQuestData, void, mPlayerGid, mName, mLevel, mHeadTabId, mPower)
    std::int64_t mPlayerGid = 0;
    std::string mName;
    int mLevel = 0, mHeadTabId = 0, mPower = 0;
};

// A team that the player's team can attack.
struct ArenaTeam3v3RandomEnemyData {
    FIELDS(ArenaTeam3v3RandomEnemyData, void, mTeamGid, mTeamName, mSeverName, mPower, mPoint, mHeads, mLevels)
    std::int64_t mTeamGid = 0;
    std::string mTeamName, mSeverName;
    int mPower = 0, mPoint = 0;
    std::vector<int> mHeads, mLevels;
};

// A row of the ranking.
struct ArenaTeam3v3LeaderboradData {
    FIELDS(ArenaTeam3v3LeaderboradData, void, mTeamGid, mRank, mTeamName, mPower, mServerName, mPoint, mHeads, mLevels)
    std::int64_t mTeamGid = 0;
    int mRank = 0;
    std::string mTeamName;
    int mPower = 0;
    std::string mServerName;
    int mPoint = 0;
    std::vector<int> mHeads, mLevels;
};

// One battle of a match.
struct ArenaTeam3v3BattleHistoryData {
    FIELDS(ArenaTeam3v3BattleHistoryData, void, mIsWin, mAtkName, mAtkHeadId, mAtkLevel, mAtkPetTabId, mAtkHeads, mAtkLevels,
           mDefName, mDefHeadId, mDefLevel, mDefPetTabId, mDefHeads, mDefLevels, mBattleId)
    bool mIsWin = false;
    std::string mAtkName;
    int mAtkHeadId = 0, mAtkLevel = 0, mAtkPetTabId = 0;
    std::vector<int> mAtkHeads, mAtkLevels;
    std::string mDefName;
    int mDefHeadId = 0, mDefLevel = 0, mDefPetTabId = 0;
    std::vector<int> mDefHeads, mDefLevels;
    std::int64_t mBattleId = 0;  // id for requesting the replay
};

// A match of the player's team.
struct ArenaTeam3v3BattleRecord {
    FIELDS(ArenaTeam3v3BattleRecord, void, mRecordGid, mIsWin, mAtkTeamGid, mAtkTeamName, mAtkHeads, mAtkLevels, mAtkPoint,
           mDefTeamGid, mDefTeamName, mDefHeads, mDefLevels, mDefPoint, mBattleTime, mHistoryDatas)
    std::int64_t mRecordGid = 0;
    bool mIsWin = false;
    std::int64_t mAtkTeamGid = 0;
    std::string mAtkTeamName;
    std::vector<int> mAtkHeads, mAtkLevels;
    int mAtkPoint = 0;  // change in points
    std::int64_t mDefTeamGid = 0;
    std::string mDefTeamName;
    std::vector<int> mDefHeads, mDefLevels;
    int mDefPoint = 0;
    std::int64_t mBattleTime = 0;
    std::vector<Shared<ArenaTeam3v3BattleHistoryData>> mHistoryDatas;
};

// The last match of the player's team.
struct ArenaTeam3v3Result {
    FIELDS(ArenaTeam3v3Result, void, mCurFightNum, mFightNum, misRes, mWinNum, mFailNum, mAtkName, mAtkHeads, mAtkLevels,
           mAtkCurPoint, mAtkPointAdd, mDefName, mDefHeads, mDefLevels, mDefCurPoint, mDefPointAdd)
    int mCurFightNum = 0;  // battles that have been shown already
    int mFightNum = 0;
    bool misRes = false;  // whether the player's team has won
    int mWinNum = 0, mFailNum = 0;
    std::string mAtkName;
    std::vector<int> mAtkHeads, mAtkLevels;
    int mAtkCurPoint = 0, mAtkPointAdd = 0;
    std::string mDefName;
    std::vector<int> mDefHeads, mDefLevels;
    int mDefCurPoint = 0, mDefPointAdd = 0;
};

// Not used by the client; kept for patches.
struct ArenaTeam3v3OnceResult {
    FIELDS(ArenaTeam3v3OnceResult, void, mIsWin, mAtkName, mAtkHeadId, mAtkLevel, mDefName, mDefHeadId, mDefLevel)
    bool mIsWin = false;
    std::string mAtkName;
    int mAtkHeadId = 0, mAtkLevel = 0;
    std::string mDefName;
    int mDefHeadId = 0, mDefLevel = 0;
};
