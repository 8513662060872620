// Messages about the gifts in the main window, each of which can be collected after some time.
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "net/MessageHandler.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

ON_MESSAGE(TimeGiftInfo) {  // the next gift
    const JsonData& gift = msg["timeGifeInfo"];
    PlayerData& player = Player();
    player.m_ItemGifeInfo = {gift["timeGiftId"], gift["timeGiftTime"], gift["itemId"], gift["itemNum"]};
    player.m_TimerManager.SetTimer(GameConfigData::GiftTime, player.m_ItemGifeInfo.m_timeGiftTime);
    RefreshMainWindow(RefreshMain::RefreshTimeGift);
}

ON_MESSAGE(GetTimeGift) {
    if (ShowError(msg)) return;
    GetTips::ShowGetTips(msg["itemId"], msg["itemNum"]);
    RefreshMainWindow(RefreshMain::RefreshTimeGift);
}
