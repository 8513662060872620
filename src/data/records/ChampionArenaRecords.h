#pragma once
#include "data/records/CrystalArenaRecords.h"

// Windows that the player opens with a click, as opposed to windows that reopen after a battle.
enum class CommandType_Champion { None, MainWin, EnemyWin, RecordWin, DetailRecordWin };
// Windows that are open.
enum class WinType_Champion { None, MainWin, EnemyWin, RecordWin, DetailRecordWin };

// One of the player's own teams.
struct ChampionOneTeam {
    FIELDS(ChampionOneTeam, void, mPetTabId, mHeroIds)
    int mPetTabId = 0;
    std::vector<std::int64_t> mHeroIds;  // six; 0: empty place
};

// The player's state in the champion arena.
struct ChampionArenaBaseData {
    FIELDS(ChampionArenaBaseData, void, mIsOpened, mHasEnroll, mIsSkipFight, mRank, mPoint, mChampionAtkTeams, mChampionDefTeams,
           mPendingDefTeams)
    bool mIsOpened = false, mHasEnroll = false, mIsSkipFight = false;
    int mRank = 0, mPoint = 0;
    std::vector<ChampionOneTeam> mChampionAtkTeams, mChampionDefTeams;
    std::vector<ChampionOneTeam> mPendingDefTeams;  // not accepted by the server yet
};

// A row of the ranking.
struct ChampionArenaTeamLeaderboradData {
    FIELDS(ChampionArenaTeamLeaderboradData, void, mServerName, mPlayerGid, mRank, mPoint, mPlayerName, mHeadTabId, mLevel,
           mPower)
    std::string mServerName;
    std::int64_t mPlayerGid = 0;
    int mRank = 0, mPoint = 0;
    std::string mPlayerName;
    int mHeadTabId = 0, mLevel = 0, mPower = 0;
};

// One battle of an attack.
struct ChampionArenaBattleHistoryData {
    FIELDS(ChampionArenaBattleHistoryData, void, mIsWin, mAtkPetTabId, mAtkHeadId, mAtkLevel, mDefHeadId, mDefLevel, mDefPetTabId,
           mBattleId, mAtkName, mDefName, mAtkHeads, mDefHeads, mAtkLevels, mDefLevels)
    bool mIsWin = false;
    int mAtkPetTabId = 0, mAtkHeadId = 0, mAtkLevel = 0, mDefHeadId = 0, mDefLevel = 0, mDefPetTabId = 0;
    std::int64_t mBattleId = 0;  // id for requesting the replay
    std::string mAtkName, mDefName;
    std::vector<int> mAtkHeads, mDefHeads, mAtkLevels, mDefLevels;
};

// An attack, which consists of several battles.
struct ChampionArenaBattleRecord {
    FIELDS(ChampionArenaBattleRecord, void, mIsWin, mAtkGid, mAtkName, mAtkHeadId, mAtkLevel, mAtkPoint, mDefGid, mDefName,
           mDefHead, mDefLevel, mDefPoint, mBattleTime, mHistoryDatas)
    bool mIsWin = false;
    std::int64_t mAtkGid = 0;
    std::string mAtkName;
    int mAtkHeadId = 0, mAtkLevel = 0;
    int mAtkPoint = 0;  // change in points
    std::int64_t mDefGid = 0;
    std::string mDefName;
    int mDefHead = 0, mDefLevel = 0, mDefPoint = 0;
    std::int64_t mBattleTime = 0;
    std::vector<Shared<ChampionArenaBattleHistoryData>> mHistoryDatas;
};

// One of another player's teams.
struct ChampionTeamData {
    FIELDS(ChampionTeamData, void, mPetTabId, mHeroHeadTabIds, mHeroLevels)
    int mPetTabId = 0;
    std::vector<int> mHeroHeadTabIds;  // six; 0: empty place
    std::vector<int> mHeroLevels;
};

// The defence of the player whose details are shown.
struct ChampionArenaDetailInfo {
    FIELDS(ChampionArenaDetailInfo, void, mPlayerGid, mPlayerName, mHeadTabId, mLevel, mServerName, mPower, mTeamDatas)
    std::int64_t mPlayerGid = 0;
    std::string mPlayerName;
    int mHeadTabId = 0, mLevel = 0;
    std::string mServerName;
    int mPower = 0;
    std::vector<ChampionTeamData> mTeamDatas;
};

// An opponent whom the player can attack.
struct ChampionArenaRandomEnemyData {
    FIELDS(ChampionArenaRandomEnemyData, void, mPlayerGid, mPlayerName, mSeverName, mPower, mPoint, mHeadId, mLevel)
    std::int64_t mPlayerGid = 0;
    std::string mPlayerName, mSeverName;
    int mPower = 0, mPoint = 0, mHeadId = 0, mLevel = 0;
};

// The result of the player's last attack.
struct ChampionArenaResult {
    FIELDS(ChampionArenaResult, void, mCurFightNum, mFightNum, misWin, mWinNum, mFailNum, mAtkName, mAtkHeadId, mAtkLevel,
           mAtkCurPoint, mAtkPointAdd, mDefName, mDefHeadId, mDefLevel, mDefCurPoint, mDefPointAdd, mRewardIndex, mItemList)
    int mCurFightNum = 0;  // battles that have been shown already
    int mFightNum = 0;
    bool misWin = false;
    int mWinNum = 0, mFailNum = 0;
    std::string mAtkName;
    int mAtkHeadId = 0, mAtkLevel = 0, mAtkCurPoint = 0, mAtkPointAdd = 0;
    std::string mDefName;
    int mDefHeadId = 0, mDefLevel = 0, mDefCurPoint = 0, mDefPointAdd = 0;
    int mRewardIndex = 0;  // position of the won item in mItemList
    std::vector<ArenaRewardItem> mItemList;
};
