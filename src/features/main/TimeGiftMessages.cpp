// The gift that the main window hands out after some time.
#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "net/MessageHandler.h"
#include "ui/RefreshMain.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

struct TimeGiftInfo : MessageHandler {  // the next gift
    void Execute(JsonData& msg) override;
};
struct GetTimeGift : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(TimeGiftInfo)
HANDLER(GetTimeGift)

void TimeGiftInfo::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    const JsonData& gift = msg["timeGifeInfo"];
    PlayerData& player = *GameManager::PlayerData();
    player.m_ItemGifeInfo = {gift["timeGiftId"], gift["timeGiftTime"], gift["itemId"], gift["itemNum"]};
    player.m_TimerManager.SetTimer(GameConfigData::GiftTime, player.m_ItemGifeInfo.m_timeGiftTime);
    RefreshMainWindow(RefreshMain::RefreshTimeGift);
}
void GetTimeGift::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    RefreshMainWindow(RefreshMain::RefreshTimeGift);  // after a refusal it can be asked for again
    if (!ShowError(msg)) GetTips::ShowGetTips(msg["itemId"], msg["itemNum"]);
}
