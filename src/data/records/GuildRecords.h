#pragma once
#include "platform/base/Fields.h"

// The player's guild.
struct GuildBaseData {
    FIELDS(GuildBaseData, void, mGuildQuestListRed, mGuildGid, mGuildName, mGuildLevel, mGuildExpAll, mGuildIconId, mNoticeInfo,
           mGuildLog, mGuildSignInCount, mJoinNeedLevel)
    int mGuildQuestListRed = 0;  // number of open applications
    int mGuildGid = 0;
    std::string mGuildName;
    int mGuildLevel = 0, mGuildExpAll = 0;
    int mGuildIconId = 0;  // GuildIconData
    std::string mNoticeInfo, mGuildLog;
    int mGuildSignInCount = 0, mJoinNeedLevel = 0;
};

// The player's membership in the guild.
struct PlayerGuildBaseData {
    FIELDS(PlayerGuildBaseData, void, mPlayerGuid, mGuildGid, mPlayerIdentity)
    std::int64_t mPlayerGuid = 0;
    int mGuildGid = 0;
    int mPlayerIdentity = 0;  // 1 leader, 2 officer, 3 member
};

// The player's own fights against the guild boss.
struct PlayerGuildBossData {
    FIELDS(PlayerGuildBossData, void, mBossCount)
    int mBossCount = 0;  // fights already made
};

// The guild boss that is being fought.
struct GuildBossInfoData {
    FIELDS(GuildBossInfoData, void, mCurBossId, mHpPrecent, mBossStatus)
    int mCurBossId = 0;
    int mHpPrecent = 0;  // hit points in percent
    int mBossStatus = 0;
};

// A member of the guild.
struct GuildPlayerListData {
    FIELDS(GuildPlayerListData, void, mGuild, mHeadTabId, mPlayerName, mPlayerLevel, mLastLoginSecond, mPlayerType,
           mIsHasGuildFight)
    std::int64_t mGuild = 0;  // id of the player
    int mHeadTabId = 0;
    std::string mPlayerName;
    int mPlayerLevel = 0;
    std::int64_t mLastLoginSecond = 0;  // seconds ago; -1: online
    int mPlayerType = 0;  // as in PlayerGuildBaseData::mPlayerIdentity
    bool mIsHasGuildFight = false;
};

// A row of the damage ranking of a boss.
struct GuildBossAtkRankData {
    FIELDS(GuildBossAtkRankData, void, mName, mLevel, mHeadId, mDamage, mAwardItemIds, mAwardItemNums)
    std::string mName;
    int mLevel = 0, mHeadId = 0;
    std::int64_t mDamage = 0;
    std::vector<int> mAwardItemIds, mAwardItemNums;
};

// A guild that the player can join.
struct GuildOneData {
    FIELDS(GuildOneData, void, mGuid, mGuildLevel, mGuildIcon, mGuildMemberNum, mGuildMaxMemberNum, mName)
    int mGuid = 0, mGuildLevel = 0, mGuildIcon = 0, mGuildMemberNum = 0, mGuildMaxMemberNum = 0;
    std::string mName;
};

// A player who wants to join the guild.
struct GuildQuestPlayerData {
    FIELDS(GuildQuestPlayerData, void, mGuild, mHeadId, mName, mLevel)
    std::int64_t mGuild = 0;  // id of the player
    int mHeadId = 0;
    std::string mName;
    int mLevel = 0;
};

// One of the player's tasks in the guild mill.
struct GuildMillTaskData {
    FIELDS(GuildMillTaskData, void, mTaskGuid, mTaskTabId, mAwardItemTabId, mAwardItemNum)
    std::int64_t mTaskGuid = 0;  // also the id of its countdown
    int mTaskTabId = 0;
    std::vector<int> mAwardItemTabId, mAwardItemNum;
};

// All tasks of the player in the guild mill.
struct PlayerGuildMillData {
    FIELDS(PlayerGuildMillData, void, mTasks, mAwardIds, mAwardNums)
    std::vector<Shared<GuildMillTaskData>> mTasks;
    std::vector<int> mAwardIds, mAwardNums;  // rewards of finished tasks that have not been shown yet
};

// The level of the guild's mill.
struct GuildMillInfoData {
    FIELDS(GuildMillInfoData, void, mMillLevel, mMillCurGold)
    int mMillLevel = 0;
    std::int64_t mMillCurGold = 0;  // donated for the next level
};

// A row of the donation ranking.
struct GuildGiveMoneyRankData {
    FIELDS(GuildGiveMoneyRankData, void, mName, mLevel, mHeadId, mPlayerType, mGoldNum)
    std::string mName;
    int mLevel = 0, mHeadId = 0;
    int mPlayerType = 0;  // as in PlayerGuildBaseData::mPlayerIdentity
    std::int64_t mGoldNum = 0;
};
