// Messages about payments and the goods that are sold for money.
#include "core/GameManager.h"
#include "core/NetWait.h"
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "features/pay/RefreshVip.h"
#include "net/MessageHandler.h"
#include "sdk/AnalyticsManager.h"
#include "sdk/SDK.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

// ---- The goods
static Shared<PayGoodItemData> ReadGood(const JsonData& row) {
    auto good = NewRecord<PayGoodItemData>();
    good->mDataId = row["ID"];
    good->mIcon = row["Icon"];
    good->mPayType = row["Type"];
    good->mGoodPrice = row["Rmb"];
    good->mBaseDiamond = row["BaseDiamond"];
    good->mVal1 = row["Value1"];
    good->mVal2 = row["Value2"];
    good->mVipExp = row["VipExp"];
    good->mChannelId = row["ChannelID"];
    good->mGoodCode = row["GoodCode"];
    good->mName = row["Name"];
    return good;
}

// Stores the terms of a month card. They remain in PlayerData even if a later list of goods does not contain the card.
static void StoreCard(PlayerData& player, const PayGoodItemData& card) {
    auto store = [&](int& vipExp, float& price, int& everyDay, int& base) {
        vipExp = card.mVipExp;
        price = card.mGoodPrice;
        everyDay = card.mVal2;
        base = card.mBaseDiamond;
        player.mCardDayNum = card.mVal1;
    };
    switch (static_cast<PayType>(card.mPayType)) {
        case PayType::SmallCard:
            return store(player.mSmallCardExp, player.mSmallCardPrice, player.mSmallCardAwardEveryDay,
                         player.mSmallCardAwardBase);
        case PayType::BigCard:
            return store(player.mBigCardExp, player.mBigCardPrice, player.mBigCardAwardEveryDay, player.mBigCardAwardBase);
        case PayType::NewCard:
            return store(player.mNewCardExp, player.mNewCardPrice, player.mNewCardAwardEveryDay, player.mNewCardAwardBase);
        default: return;
    }
}

ON_MESSAGE(PayList) {
    PlayerData& player = Player();
    player.mPayItems = ReadList(msg["paylist"], ReadGood);
    for (const auto& good : player.mPayItems) StoreCard(player, *good);
    UIManager::RefreshUIForms(UIFormConst::VIP, {RefreshVip::Goods});  // otherwise the player could buy an outdated item
}

// ---- Payments
// The game server's response to a payment. The purchased goods arrive with the player's new values.
ON_MESSAGE(PayBack) {
    NetWait::ShowNetWait(false);
    const int code = msg["code"];
    constexpr std::array texts{0, 1146, 1224007};  // language ids by code: done, paid, cancelled
    if (code >= 0 && code < static_cast<int>(texts.size())) TopTips::ShowTopTips(texts.at(static_cast<std::size_t>(code)));
    SDK::current()->LogEvent(LogEventType::BuyOK);  // with any result
}

ON_MESSAGE(PaySuccessInfo) { AnalyticsManager::Instance()->PaySuccess(msg["payid"], "alipay", msg["currency"], msg["sum"]); }

// The launch server has confirmed a store's receipt.
ON_MESSAGE(Receipt) { GameManager::GameData()->FinishReceipt(msg["payid"]); }
