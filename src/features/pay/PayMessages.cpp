#include "core/GameManager.h"
#include "core/json/JsonLists.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "net/MessageHandler.h"
#include "sdk/AnalyticsManager.h"
#include "sdk/SDK.h"
#include "ui/NetWait.h"
#include "ui/tips/TopTips.h"

// The order for what the player wants to buy. The channel takes the payment.
struct PayInfo : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(PayInfo)

static std::string ProductName(const JsonData& msg) {
    const int id = ValueOr(msg, "goodsname", 0);
    auto text = id >= 1 ? TableWrapper<LanguageData>::Instance->GetData(id) : nullptr;
    return text ? text->txt : msg["goodsid"].As<std::string>();
}
void PayInfo::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    if (msg["code"] != 0) return TopTips::ShowTopTips(1015);
    SDK::current()->Pay(msg["payinfo"], std::to_string(GameManager::GameData()->m_sid), msg["paytype"],
                        std::to_string(GameManager::PlayerData()->m_gid), msg["goodsid"], ProductName(msg), msg["sum"],
                        ValueOr(msg, "payid", 0));
}

// The game server has decided about a payment. What was bought comes with the player's new values.
struct PayBack : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(PayBack)

void PayBack::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    NetWait::ShowNetWait(false);
    const int code = msg["code"];
    if (code >= 0 && code <= 2) TopTips::ShowTopTips(std::array{0, 1146, 1224007}.at(static_cast<std::size_t>(code)));
    SDK::current()->LogEvent(LogEventType::BuyOK);
}

struct PaySuccessInfo : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(PaySuccessInfo)

void PaySuccessInfo::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    AnalyticsManager::Instance()->PaySuccess(msg["payid"], "alipay", msg["currency"], msg["sum"]);
}

// The launch server has a store's receipt.
struct Receipt : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(Receipt)

void Receipt::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    GameManager::GameData()->FinishReceipt(msg["payid"]);
}
