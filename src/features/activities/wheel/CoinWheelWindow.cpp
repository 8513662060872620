/*
 * Adds payment with coins to WheelWindow, for one spin or ten. The buttons all lead to
 * RequestSpin, which remembers the count in m_Currentcount and sends the message chosen by the
 * derived class. ShowPrizes later shows a single prize in the centre and leaves several to the
 * base class. Derived windows supply the coin, the message and the result through virtual methods.
 */
#include "features/activities/wheel/CoinWheelWindow.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/EventMask.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/effects/Blinking.h"
#include "ui/tips/DetailsTips.h"

void CoinWheelWindow::OnAwake() {
    HOTFIX(OnAwake);
    WheelWindow::OnAwake();
    m_CenterItem->OnSelectedItem = {this, [](int item) { ShowItemTip(item); }};
    m_OneBtn->onClick.Subscribe(this, &CoinWheelWindow::ClickOne);
    m_TenBtn->onClick.Subscribe(this, &CoinWheelWindow::ClickTen);
    m_AwardCountBtn->onClick.Subscribe(this, &CoinWheelWindow::ClickAgain);
    SetCaptions({{m_once, 1139}, {m_RefreshTimeText, 1132}});
}

void CoinWheelWindow::OnClose() {
    HOTFIX(OnClose);
    WheelWindow::OnClose();
    // A derived window has to show the slots again when it opens, as
    // UI_CampTurntablePanel::ShowWheel does.
    m_TurnItemObj->SetActive(false);
    UIManager::isJumpMainUI = false;
}

// ---- Coins
void CoinWheelWindow::ShowCost() {
    HOTFIX(ShowCost);
    for (const auto& icon : {m_CostIcon, m_OneCostIcon, m_TenCostIcon, m_CountCostIcon}) SetItemIcon(icon, CostItem());
    m_OneCostNum->text = "1";
    m_TenCostNum->text = std::to_string(TenCost());
    ShowCoins();
}

void CoinWheelWindow::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    if (!IsBusy()) ShowCoins();  // during a spin a new number could reveal the prize
}

void CoinWheelWindow::ShowCoins() {
    HOTFIX(ShowCoins);
    m_CostNum->text = std::to_string(Player().GetItemCount(CostItem()));
}

// ---- Spins
void CoinWheelWindow::RequestSpin(const Ref<Button>& button, int count) {
    HOTFIX(RequestSpin, button, count);
    // If no spin can begin, nothing is sent and m_Currentcount keeps the count of the last
    // request, which ClickAgain relies on.
    if (!TryBeginSpin(button)) return;
    m_Currentcount = count;
    NetGameManager::sendmsg(SpinRequest(), {{"type", m_Currenttype}, {"count", count}});
}

void CoinWheelWindow::ClickOne() {
    HOTFIX(ClickOne);
    RequestSpin(m_OneBtn, 1);
}

void CoinWheelWindow::ClickTen() {
    HOTFIX(ClickTen);
    if (AllowsTen()) RequestSpin(m_TenBtn, 10);
}

void CoinWheelWindow::ClickAgain() {
    HOTFIX(ClickAgain);
    // Removes the prizes of the last spin before the next is requested.
    ResetAwards();
    // Repeats the last count: after a single spin it uses m_OneBtn and 1, after ten m_TenBtn and
    // 10.
    RequestSpin(m_Currentcount == 1 ? m_OneBtn : m_TenBtn, m_Currentcount);
}

// ---- The prizes won. A single one is shown in the centre.
void CoinWheelWindow::ResetAwards() {
    HOTFIX(ResetAwards);
    WheelWindow::ResetAwards();
    mOneLight->SetShow(false);
}

void CoinWheelWindow::ShowPrizes(const std::vector<WheelPrize>& prizes) {
    HOTFIX(ShowPrizes, prizes);
    // Decided by the result and not by m_Currentcount. It also sets the caption and price of the
    // button for another spin: 1 coin, or TenCost().
    const bool single = WonSlot() > 0;
    m_BtnCount->text = Global::GetString(single ? 1139 : 1140);
    m_CountCost->text = std::to_string(single ? 1 : TenCost());
    m_CenterItem->SetActive(single);
    if (!single) return WheelWindow::ShowPrizes(prizes);
    if (!prizes.empty()) {
        Fill(m_CenterItem, prizes.front());
        mOneLight->SetShow(prizes.front().rare);
    }
    // Reached even if there are no prizes, as the mask would otherwise stay. The case of several
    // prizes has already returned through the base class.
    EventMask::Hide();
}
