#pragma once
#include "platform/base/Fields.h"

enum class enumShopType { None, ordinary, hero, lucky, valiant, champion, guild, monthly };

// A product in a shop.
struct SellList {
    FIELDS(SellList, void, m_tabId, m_sellOut, m_starttime)
    int m_tabId = 0;  // id in the RandomShop table
    int m_sellOut = 0;  // how often the player has bought it
    std::int64_t m_starttime = 0;
    int pendingAmount = 0;  // of the purchase in progress, as the response does not contain it
};

// A shop with its products.
struct ShopListInfo {
    FIELDS(ShopListInfo, void, m_code, m_shopType, m_refTime, m_refCostId, m_refCostNum, m_SellList)
    int m_code = 0, m_shopType = 0;
    std::int64_t m_refTime = 0;
    int m_refCostId = 0, m_refCostNum = 0;
    std::vector<Shared<SellList>> m_SellList;
};
