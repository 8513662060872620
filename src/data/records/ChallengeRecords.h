#pragma once
#include "platform/base/Fields.h"

// Number of fights in one type of challenge.
struct ChallengeListData {
    FIELDS(ChallengeListData, void, fightnum, buynum)
    int fightnum = 0;  // used today
    int buynum = 0;  // bought in addition to the free ones
};

// The challenge mode.
struct ChallengeList {
    FIELDS(ChallengeList, void, time, challengeListdata, skip)
    std::int64_t time = 0;
    std::vector<ChallengeListData> challengeListdata;  // by type, from 1
    int skip = 0;  // 1: battles are skipped
};
