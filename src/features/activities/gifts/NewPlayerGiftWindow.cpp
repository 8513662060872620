/*
 * Shows the gift stored in the player's data and requests it on a click. The window stays open
 * until the response refreshes it, and closing then runs the action that was passed in at the
 * opening.
 */
#include "features/activities/gifts/NewPlayerGiftWindow.h"

#include "data/PlayerData.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "ui/Captions.h"
#include "ui/cells/UI_WonderfulActivityItemCell.h"

void UI_NewPlayerGiftPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    ShowTipsOnClick(m_AwardItemArr);
    SetCaptions({{m_Title, 1100011}, {m_ReceiveGiftText, 1022}});
    m_ReceiveGiftBtn->onClick.Subscribe(this, &UI_NewPlayerGiftPanel::ClickReceive);
}

void UI_NewPlayerGiftPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // Without an argument an empty slot is stored, which also replaces an action from an earlier
    // opening.
    m_CloseAction = data.Get<Slot<>>(0).value_or(Slot<>());
    const NewPlayerGiftData& gift = Player().mNewPlayerGiftData;
    ShowAwards(m_AwardItemArr, {gift.GiftItemIds, gift.GiftItemNums});
}

void UI_NewPlayerGiftPanel::ClickReceive() {
    HOTFIX(ClickReceive);
    if (NetGameManager::HasPendingRequest(GAME_MSG_ID::RECEIVENEWPLAYERGIFT)) return;  // the server would refuse a second request
    NetGameManager::sendmsg(GAME_MSG_ID::RECEIVENEWPLAYERGIFT);
}

void UI_NewPlayerGiftPanel::OnRefreshData(const Args& data) {  // the server has responded
    HOTFIX(OnRefreshData, data);
    CloseWhenOnTop();
}

void UI_NewPlayerGiftPanel::OnClose() {
    HOTFIX(OnClose);
    // Empties the member before the call, so that the action runs once even if it leads back here.
    std::exchange(m_CloseAction, {}).Call();
}
