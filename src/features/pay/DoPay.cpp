/*
 * Starts a payment in two steps. DoPay settles the payment method, through the ChooseType window
 * if there are several, and asks the server for an order. The PayInfo message then brings the
 * order, and its data goes to the channel's SDK, which takes the payment.
 */
#include "core/GameManager.h"
#include "core/json/JsonLists.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"
#include "sdk/SDK.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

void Global::DoPay(std::string productID) {
    HOTFIX_STATIC(Global, DoPay, productID);
    const std::vector<ZF_Type> types = SDK::current()->GetZFType();
    // A single method needs no choice and is used directly. With no methods at all, nothing is
    // sent or shown.
    if (types.size() == 1) DoPay(productID, types.front());
    else if (!types.empty()) UIManager::ShowUIForms(UIFormConst::ChooseType, {productID, types});
}

void Global::DoPay(std::string productID, ZF_Type type) {
    HOTFIX_STATIC(Global, DoPay, productID, type);
    NetGameManager::sendmsg(GAME_MSG_ID::GET_PAYINFO, {{"paytype", static_cast<int>(type)},
                                                       {"goodsid", productID},
                                                       {"goodsname", productID},
                                                       {"cid", static_cast<int>(SDK::current()->m_channel)}});
}

// ---- The server's response: an order, for which the distribution channel takes the payment
static std::string ProductName(const JsonData& msg) {
    // Here the name is the number of a text, while the request carried the product code in this
    // field. If the number is missing or below 1, or the table has no such text, the product code
    // serves as the name.
    const int id = ValueOr(msg, "goodsname", 0);
    auto text = id >= 1 ? TableWrapper<LanguageData>::Instance->GetData(id) : nullptr;
    return text ? text->txt : msg["goodsid"].As<std::string>();
}

ON_MESSAGE(PayInfo) {
    if (!NetGameManager::IsExpectedResponse()) return;  // a duplicate response would start a second payment
    if (msg["code"] != 0) return TopTips::ShowTopTips(1015);  // "This cannot be bought right now"
    const std::string server = std::to_string(GameManager::GameData()->m_sid);
    const std::string player = std::to_string(Player().m_gid);
    SDK::current()->Pay(msg["payinfo"], server, msg["paytype"], player, msg["goodsid"], ProductName(msg), msg["sum"],
                        ValueOr(msg, "payid", 0));
}
