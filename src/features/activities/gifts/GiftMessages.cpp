// Messages of the daily gold and of the gift for new players.
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/refresh/RefreshCrystal.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

// ---- Gold
ON_MESSAGE(GoldFingerInfo) {  // the options already used, and the time until all are available again
    PlayerData& player = Player();
    const std::int64_t seconds = msg["goldFingerTime"];
    player.m_GoldFingerInfo = ReadList<int>(msg["goldFingerInfo"]);
    player.m_TimerManager.SetTimer(GameConfigData::GoldFingerTimer, seconds);
    UIManager::RefreshUIForms(UIFormConst::GoldFingerPanel);
    RefreshMainWindow(RefreshMain::GoldRedPoint);
    RefreshMainWindow(RefreshMain::BagRedPoint);
    // These windows also have a red point for the daily gold. Each has a refresh code of its own.
    const std::pair<UIFormConst, int> others[] = {
        {UIFormConst::Bag, 1}, {UIFormConst::Activity, 9}, {UIFormConst::IslandMain, 6}};
    for (const auto& [window, code] : others) UIManager::RefreshUIForms(window, {code});
    UIManager::RefreshUIForms(UIFormConst::Crystal, {RefreshCrystal::GoldTaken});
    UIManager::RefreshUIForms(UIFormConst::HomelandChallengePanel);
}

ON_MESSAGE(GoldFinger) {
    if (ShowError(msg)) return;
    constexpr int kGold = 1;
    UIManager::RefreshUIForms(UIFormConst::GoldFingerPanel);
    ShowNewItem(kGold, msg["gold"]);
}

// ---- New players
static NewPlayerGiftData& Gift() { return Player().mNewPlayerGiftData; }

ON_MESSAGE(NewPlayerGiftInfo) {
    NewPlayerGiftData gift{msg["newplayergiftflag"], ReadList<int>(msg["itemIdList"]), ReadList<int>(msg["itemNumList"])};
    const std::size_t count = std::min(gift.GiftItemIds.size(), gift.GiftItemNums.size());
    gift.GiftItemIds.resize(count);
    gift.GiftItemNums.resize(count);
    Gift() = gift;
}

ON_MESSAGE(ReceiveNewPlayerGift) {
    if (!ShowError(msg)) {
        const int flag = msg["newplayergiftflag"];
        ShowReceivedItems(msg);
        Gift().mNewPlayerGiftFlag = flag;
    }
    UIManager::RefreshUIForms(UIFormConst::NewPlayerGiftPanel);  // closes the window even after an error: the guide waits for it
}
