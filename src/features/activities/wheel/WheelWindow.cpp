/*
 * Carries a spin from the click to the display of its prizes, for all wheel windows. TryBeginSpin
 * marks a request as pending and starts a timeout; the server's result arrives as a Won refresh,
 * which turns the pointer, and its stop shows the prizes and requests the wheel again. A refusal,
 * timeout or reconnection clears the pending state. An event mask covers the time from the turn to
 * the last prize, and closing the window early has to remove it.
 */
#include "features/activities/wheel/WheelWindow.h"

#include "data/tables/ItemTables.h"
#include "features/activities/wheel/WheelPointer.h"
#include "platform/motion/Clip.h"
#include "platform/ui/Button.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/UISound.h"
#include "ui/boxes/EventMask.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/effects/Blinking.h"
#include "ui/tips/DetailsTips.h"
#include "ui/tips/GetTips.h"

static void ShowPrizeTips(const std::vector<WheelPrize>& won) {
    for (const WheelPrize& prize : won) GetTips::ShowGetTips(prize.item, prize.amount);
}

void HandleSpinResult(UIFormConst window, const std::vector<WheelPrize>& won) {
    // The active window shows the prizes after its pointer has stopped. Otherwise tips announce
    // them at once.
    if (UIManager::isUIActive(window)) UIManager::RefreshUIForms(window, {RefreshTurntable::Won});
    else ShowPrizeTips(won);
}

// ---- Opening
void WheelWindow::OnAwake() {
    HOTFIX(OnAwake);
    for (const auto& cell : itemList) cell->OnSelectedItem = {this, [](int item) { ShowItemTip(item); }};
    for (const auto& cell : m_AwardItemList) cell->OnSelectedItem = {this, [](int item) { ShowItemTip(item); }};
    m_AwardOkBtn->onClick.Subscribe(this, &WheelWindow::ResetAwards);
    m_CloseBtn->onClick.Subscribe(this, &WheelWindow::CloseUIForm);
    m_HelpBtn->onClick.Subscribe(this, &WheelWindow::ClickHelp);
    SetCaptions({{m_ten, 1140}, {m_GetItemTitle, 1137}, {m_GetItemOkBtnTxt, 1138}});
}

void WheelWindow::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    ClearRequest();
    ResetPointer();
    ResetAwards();
}

void WheelWindow::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    switch (data.Get<RefreshTurntable>(0).value_or(RefreshTurntable::ShowTurntableInfo)) {
        case RefreshTurntable::Won: return TurnPointer();
        case RefreshTurntable::Refused: return AbortSpin();
        default: return ShowWheel();
    }
}

void WheelWindow::OnDisplay() {  // hidden windows receive no refreshes
    HOTFIX(OnDisplay);
    ShowWheel();
}

void WheelWindow::OnReconnect() {  // a response may have been lost
    HOTFIX(OnReconnect);
    ClearRequest();
    RequestWheel();
}

void WheelWindow::OnClose() {
    HOTFIX(OnClose);
    // Must come before the two calls below, which end the very states that show whether this
    // window's mask is still up.
    if (Pointer()->IsTurning() || m_prizeAnimation.Playing()) EventMask::Hide();
    m_prizeAnimation.Kill();
    ResetPointer();
}

void WheelWindow::ClickHelp() {
    HOTFIX(ClickHelp);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {HelpText()});
}

// ---- The slots
void WheelWindow::HideSlots() {
    HOTFIX(HideSlots);
    for (const auto& cell : itemList) cell->SetActive(false);
}

void WheelWindow::ShowSlot(std::size_t index, const WheelPrize& prize, bool grey) {
    HOTFIX(ShowSlot, index, prize, grey);
    auto item = TableWrapper<ItemData>::Instance->GetData(prize.item);
    // The slot stays hidden if the item is unknown or the window has fewer slots.
    if (!item || index >= itemList.size()) return;
    itemList[index]->SetActive(true);
    itemList[index]->SetTurnItemUI(item, prize.amount, true, grey);
}

void WheelWindow::Fill(const Ref<UI_ItemCell>& cell, const WheelPrize& prize) {
    HOTFIX_STATIC(WheelWindow, Fill, cell, prize);
    if (auto item = TableWrapper<ItemData>::Instance->GetData(prize.item)) cell->SetItemUI(item, prize.amount, true);
}

// ---- A spin
void WheelWindow::PlaySound(Sound sound) {
    HOTFIX(PlaySound, sound);
    // All sounds of a spin play on the button that started it; before the first spin there is
    // none.
    if (m_pressed) m_pressed->node().GetOrAdd<UISound>()->PlaySound(sound);
}

bool WheelWindow::TryBeginSpin(const Ref<Button>& button) {
    HOTFIX(TryBeginSpin, button);
    constexpr double kResponseTimeout = 5;
    const auto clips = node().Get<ClipPlayer>();
    const bool changing = clips && clips->Playing();  // switching to another wheel
    if (changing || IsBusy()) return false;
    // Set before PlaySound, which needs the button.
    m_pressed = button;
    m_requestPending = true;
    Call(&WheelWindow::AbortSpin, kResponseTimeout);
    PlaySound(Pressed);
    return true;
}

bool WheelWindow::IsBusy() const {
    HOTFIX(IsBusy);
    // The first part covers the wait for the server, the second the turn that follows.
    return m_requestPending || Pointer()->IsTurning();
}

void WheelWindow::ClearRequest() {
    HOTFIX(ClearRequest);
    // Otherwise the timeout of a finished spin could abort the next one.
    CancelCall(&WheelWindow::AbortSpin);
    m_requestPending = false;
}

void WheelWindow::AbortSpin() {  // after an error or timeout; updates the coins, as the server may have charged the spin
    HOTFIX(AbortSpin);
    ClearRequest();
    OnInventoryChanged();
}

void WheelWindow::TurnPointer() {
    HOTFIX(TurnPointer);
    ClearRequest();
    if (!IsSpunWheelShown()) return ShowPrizeTips(Prizes());
    ResetAwards();
    PlaySound(Response);
    // With the default AllTime of 2, this is 3 seconds: the turn and one more for the prizes.
    // ShowPrizes normally hides the mask at its end.
    EventMask::Show(Pointer()->AllTime + 1);
    Pointer()->OnStopped = {this, &WheelWindow::OnPointerStopped};
    Pointer()->Turn(WonSlot());
}

void WheelWindow::OnPointerStopped() {
    HOTFIX(OnPointerStopped);
    ShowAwardItemInfo();
    OnInventoryChanged();  // updates that were held back during the spin
    RequestWheel();
}

void WheelWindow::ResetPointer() {
    HOTFIX(ResetPointer);
    Pointer()->Stop();
    m_dipanObj->SetAngles(Vec3(0));
}

// ---- The prizes won
void WheelWindow::ResetAwards() {
    HOTFIX(ResetAwards);
    m_GetAwardObj->SetActive(false);
    for (const auto& light : mTenLight) light->SetShow(false);
    // ShowPrizes enlarges the cells it fills; the others stay invisible at scale 0.
    for (const auto& cell : m_AwardItemList) cell->node().SetLocalScale(Vec3(0));
}

void WheelWindow::ShowAwardItemInfo() {
    HOTFIX(ShowAwardItemInfo);
    PlaySound(Awards);
    m_GetAwardObj->SetActive(true);
    m_GetAwardObj->SetLocalScale(Vec3(0.5F));
    Tween::Scale(m_GetAwardObj, 1, 0.3).Ease(Ease::OutBack);
    ShowPrizes(Prizes());
    if (WonSlot() < 1) ResetPointer();
}

void WheelWindow::ShowPrizes(const std::vector<WheelPrize>& prizes) {  // one after the other
    HOTFIX(ShowPrizes, prizes);
    Sequence row(this);
    // Prizes beyond the number of cells are not shown. mTenLight is indexed alike, so it needs at
    // least as many entries as m_AwardItemList.
    for (std::size_t i = 0; i < std::min(prizes.size(), m_AwardItemList.size()); ++i) {
        Fill(m_AwardItemList[i], prizes[i]);
        mTenLight[i]->SetShow(prizes[i].rare);
        // At 0.1 seconds per prize, ten prizes take one second, which is the extra time
        // TurnPointer gives the mask.
        row.Then(Tween::Scale(Ref<Node>(m_AwardItemList[i]->node()), 1, 0.1).Ease(Ease::OutCirc));
    }
    // Also reached with an empty list, so the mask does not stay up when there is nothing to show.
    row.Call([] { EventMask::Hide(); });
    // Kept so that OnClose can detect and stop the animation.
    m_prizeAnimation = row;
}
