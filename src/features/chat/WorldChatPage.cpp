/*
 * Passes a text on to SendChat only from a total payment of 30: with 29 the player sees a tip and
 * nothing is sent.
 */
#include "features/chat/WorldChatPage.h"

#include "core/TextOrDefault.h"
#include "data/PlayerData.h"
#include "ui/tips/TopTips.h"

void UI_WorldChatWin::ClickSend(const std::string& text) {
    HOTFIX(ClickSend, text);
    constexpr int kMinPayment = 30;
    if (Player().rechargeRmb < kMinPayment)  // "Spend ¥30 in all to write here"
        return TopTips::ShowTopTips(TextOrDefault(2099009, "累计充值30元，方可发送聊天信息"));
    SendChat(text);
}
