#pragma once
#include "platform/base/Fields.h"

// A hero of the team in the dungeon.
struct Herolist {
    FIELDS(Herolist, void, index, dead, heroId, tabId, level, hpper, enper)
    int index = 0, dead = 0;
    std::int64_t heroId = 0;
    int tabId = 0, level = 0;
    int hpper = 0;  // hit points in percent
    int enper = 0;
};

// A monster of the floor.
struct Enemylist {
    FIELDS(Enemylist, void, dead, tabId, level, hpper)
    int dead = 0, tabId = 0, level = 0;
    int hpper = 0;  // hit points in percent
};

// A potion that the team carries.
struct Druglist {
    FIELDS(Druglist, void, tabId, itemId, itemNum)
    int tabId = 0, itemId = 0, itemNum = 0;
};

// The current run through the dungeon.
struct Dungeoninfo {
    FIELDS(Dungeoninfo, void, ttype, time, point, heroIndex, floor, state, enemyId, rewardid, skip, heroList, enemyList, drugList,
           juniorlist, middlelist, seniorlist)
    int ttype = 0;  // 2: closed
    int time = 0, point = 0;
    int heroIndex = 0;  // from 1; 0: none selected
    int floor = 0;  // id of the DungeonData
    int state = 0, enemyId = 0;
    int rewardid = 0;  // the merchant on this floor; below 1: there are monsters instead
    int skip = 0;
    std::vector<Herolist> heroList;
    std::vector<Enemylist> enemyList;
    std::vector<Druglist> drugList;
    std::vector<int> juniorlist, middlelist, seniorlist;  // goods of the three shops
};

// The last battle in the dungeon.
struct DungeonFightInfo {
    FIELDS(DungeonFightInfo, void, win, atkLevel, atkHeadId, atkdead, defLevel, defHeadId, defdead, skip, battleInfo, rewardtype,
           rewardid, rewardnum)
    int win = 0, atkLevel = 0, atkHeadId = 0, atkdead = 0, defLevel = 0, defHeadId = 0, defdead = 0, skip = 0, battleInfo = 0;
    int rewardtype = 0;  // 2: a potion, 3: an item
    int rewardid = 0;  // the potion's position from 1, or the item's id; 0: nothing to show
    int rewardnum = 0;
};

// A row of the dungeon ranking.
struct Dungeonrank {
    FIELDS(Dungeonrank, void, rank, headId, level, name, time, floor)
    int rank = 0, headId = 0, level = 0;
    std::string name, time;
    int floor = 0;
};

// The dungeon ranking, and the player's own place in it.
struct DunRank {
    FIELDS(DunRank, void, mDungeonSelfRankInfo, mDungeonRankInfo)
    Dungeonrank mDungeonSelfRankInfo;
    std::vector<Dungeonrank> mDungeonRankInfo;
};

// Rewards for floors that were cleared automatically.
struct DungeonReward {
    FIELDS(DungeonReward, void, cleartype, itemid, itemnum)
    int cleartype = 0;
    std::vector<int> itemid, itemnum;
};
