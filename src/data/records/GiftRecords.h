#pragma once
#include "platform/base/Fields.h"

// The daily sign-in.
struct LoginSignInData {
    FIELDS(LoginSignInData, void, curIndex, curStatus, lastIndex)
    int curIndex = 0;  // day of the next reward, from 1 across all rounds; after a claim already the following day
    int curStatus = 0;  // of this reward. 0: not available yet, 1: available, 2: collected, as the last one of its round
    int lastIndex = 0;
};

// The gift for new players.
struct NewPlayerGiftData {
    FIELDS(NewPlayerGiftData, void, mNewPlayerGiftFlag, GiftItemIds, GiftItemNums)
    int mNewPlayerGiftFlag = 1;  // 0: the gift can be claimed
    std::vector<int> GiftItemIds, GiftItemNums;

    void CleanUp() {
        GiftItemIds.clear();
        GiftItemNums.clear();
    }
};

// A gift that becomes available after some time.
struct ItemGifeInfo {
    FIELDS(ItemGifeInfo, void, m_timeGiftId, m_timeGiftTime, m_itemId, m_itemNum)
    int m_timeGiftId = 0;  // 0: none
    int m_timeGiftTime = 0, m_itemId = 0, m_itemNum = 0;
};
