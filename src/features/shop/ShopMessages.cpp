// Messages about the shops. The client keeps only the items of the shop that was requested last.
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/shop/MarketplaceWindow.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/tips/TopTips.h"

static Shared<SellList> ReadGoods(const JsonData& from) {
    auto goods = NewRecord<SellList>();
    goods->m_tabId = from["tabId"];
    goods->m_sellOut = from["sellOut"];
    goods->m_starttime = from["starttime"];
    return goods;
}

// If two shop windows are open, refreshes only the upper one. A window that finds another shop's items requests its own again, so
// two windows would never stop sending requests.
static void Refresh(const ShopListInfo& shop, RefreshMarketplace part) {
    const auto kind = static_cast<enumShopType>(shop.m_shopType);
    if (kind < enumShopType::ordinary || kind > enumShopType::monthly) return;
    const bool hero = UIManager::isUIActive(UIFormConst::HeroShopPanel);
    UIManager::RefreshUIForms(hero ? UIFormConst::HeroShopPanel : UIFormConst::MarketplacePanel, {part});
}

ON_MESSAGE(ShopInfo) {
    PlayerData& player = Player();
    ShopListInfo& shop = player.m_ShopListInfo;
    if (ShowError(msg)) {
        shop.m_code = msg["code"];
        return;
    }
    shop = {0, msg["shopType"], msg["refTime"], msg["refCostId"], msg["refCostNum"], ReadList(msg["sellList"], ReadGoods)};
    player.m_TimerManager.SetTimer(GameConfigData::MarketplaceRefreshTimer, shop.m_refTime);
    Refresh(shop, RefreshMarketplace::RefreshUI);
}

static bool AwaitsPurchase(const ShopListInfo& shop) {
    return std::ranges::any_of(shop.m_SellList, [](const Shared<SellList>& goods) { return goods->pendingAmount > 0; });
}

// Counts a purchase as completed. Returns false if it has been counted before, or if the list does not contain the item.
static bool CountPurchase(const ShopListInfo& shop, int index, int tabId) {
    const auto position = static_cast<std::size_t>(index);
    if (position >= shop.m_SellList.size() || shop.m_SellList[position]->m_tabId != tabId) return false;
    SellList& goods = *shop.m_SellList[position];
    int amount = std::exchange(goods.pendingAmount, 0);
    const bool isFromPatch = NetGameManager::IsExpectedResponse() && !AwaitsPurchase(shop);  // requested without SendBuy
    if (amount == 0 && isFromPatch) amount = 1;
    goods.m_sellOut += amount;
    return amount > 0;
}

ON_MESSAGE(ShopBuy) {
    if (ShowErrorWithParam(msg)) return;
    const ShopListInfo& shop = Player().m_ShopListInfo;
    const int amount = msg["itemNum"];
    const bool isCounted = CountPurchase(shop, msg["index"], msg["tabId"]);
    if (!isCounted && !NetGameManager::IsExpectedResponse()) return;  // a duplicate response
    Refresh(shop, RefreshMarketplace::BuyRefresh);
    ShowNewItem(msg["itemId"], amount);
}

ON_MESSAGE(ShopRefresh) { ShowErrorWithParam(msg); }  // the new items arrive in a separate message
