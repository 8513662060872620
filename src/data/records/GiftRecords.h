#pragma once
#include "platform/base/Fields.h"

// The daily sign-in.
struct LoginSignInData {
    FIELDS(LoginSignInData, void, curIndex, curStatus, lastIndex)
    int curIndex = 0;  // from 1, over all rounds of 30 days
    int curStatus = 0;  // 0 not yet, 1 reward waits, 2 round complete
    int lastIndex = 0;
};

struct NewPlayerGiftData {
    FIELDS(NewPlayerGiftData, void, mNewPlayerGiftFlag, GiftItemIds, GiftItemNums)
    int mNewPlayerGiftFlag = 1;  // 0: waits to be taken
    std::vector<int> GiftItemIds, GiftItemNums;

    void CleanUp() { GiftItemIds.clear(), GiftItemNums.clear(); }
};

// A gift that comes after some time.
struct ItemGifeInfo {
    FIELDS(ItemGifeInfo, void, m_timeGiftId, m_timeGiftTime, m_itemId, m_itemNum)
    int m_timeGiftId = 0;  // 0: none
    int m_timeGiftTime = 0, m_itemId = 0, m_itemNum = 0;
};
