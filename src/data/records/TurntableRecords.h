#pragma once
#include "platform/base/Fields.h"
#include "platform/base/OrderedMap.h"

// The contents of a wheel.
struct TurnInfo {
    FIELDS(TurnInfo, void, seconds, tableIdList, countList, refresh)
    std::int64_t seconds = 0;
    std::vector<int> tableIdList;  // by position on the wheel
    std::vector<int> countList;
    int refresh = 0;  // not 0: the next refresh is free
};

// One of the lucky wheels.
struct TurnTableInfo {
    FIELDS(TurnTableInfo, void, type, turnInfoList)
    int type = 0;
    Shared<TurnInfo> turnInfoList;  // empty before the first response
};

// The last spin.
struct TurnTableAwakeInfo {
    FIELDS(TurnTableAwakeInfo, void, type, count, itemId, Position)
    int type = 0, count = 0;
    std::vector<int> itemId;
    int Position = 0;  // position won by a single spin, from 1
};

// A prize that a player has won.
struct RecordInfo {
    FIELDS(RecordInfo, void, name, itemId, itemNum)
    std::string name;
    int itemId = 0, itemNum = 0;
};

// The latest prizes that players have won on a wheel.
struct TurnTableRecordAllInfo {
    FIELDS(TurnTableRecordAllInfo, void, type, recordInfoList)
    int type = 0;
    std::vector<RecordInfo> recordInfoList;
};

// One of the camp wheels.
struct CampTurnInfo {
    FIELDS(CampTurnInfo, void, OpenTime, UseCount, IsOpen)
    std::int64_t OpenTime = 0;
    int UseCount = 0;  // spins left today, despite its name
    bool IsOpen = false;
};

// All camp wheels.
struct CampTurnTableInfo {
    FIELDS(CampTurnTableInfo, void, RefreshTime, TurnInfoDic)
    std::int64_t RefreshTime = 0;
    OrderedMap<int, CampTurnInfo> TurnInfoDic;  // by camp, in the server's order

    bool CheckNeedShowRedPoint() const;  // whether an open wheel has spins left and the player has a coin
};

// The last spin of a camp wheel.
struct CampTurnTableAwakeInfo {
    FIELDS(CampTurnTableAwakeInfo, void, type, count, itemId, Position)
    int type = 0, count = 0;
    std::vector<int> itemId;
    int Position = 0;
};

// The timed wheel.
struct NewTurnTableInfo {
    FIELDS(NewTurnTableInfo, void, addCount, useCount, addTime)
    int addCount = 0, useCount = 0, addTime = 0;
};

// The last spin of the timed wheel.
struct NewTurnTableAwakeInfo {
    FIELDS(NewTurnTableAwakeInfo, void, itemId, Position)
    std::vector<int> itemId;
    int Position = 0;
};
