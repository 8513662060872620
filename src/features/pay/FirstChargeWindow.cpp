/*
 * Shows the configured rewards for the first payment and leads to the shop. The window sends no
 * request of its own: its pay button closes it and opens the VIP window, where the payment is
 * made.
 */
#include "features/pay/FirstChargeWindow.h"

#include "data/GameConfigData.h"
#include "platform/ui/Button.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_WonderfulActivityItemCell.h"

void UI_FirstChargePanel::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    UIType.UIFormType = UIFormType::PopUp;
    ShowTipsOnClick(mItems);
    m_PayBtn->onClick.Subscribe(this, &UI_FirstChargePanel::ClickPay);
    m_CloseBtn->onClick.Subscribe(this, &UI_FirstChargePanel::ClickClose);
}

void UI_FirstChargePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // Needed at each opening, as ClickClose turns the effect off.
    m_GetEffectRoot->SetActive(true);
    ShowAwards(mItems, {GameConfigData::mFirstPayAwardIds, GameConfigData::mFirstPayAwardNums});
}

void UI_FirstChargePanel::ClickPay() {
    HOTFIX(ClickPay);
    ClickClose();  // must come first: only the topmost window can be closed
    UIManager::ShowUIForms(UIFormConst::VIP);
}

void UI_FirstChargePanel::ClickClose() {
    HOTFIX(ClickClose);
    m_GetEffectRoot->SetActive(false);
    CloseUIForm();
}
