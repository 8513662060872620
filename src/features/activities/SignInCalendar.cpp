/*
 * Draws a round of daily sign-in rewards and asks the server for today's. The methods read the
 * player's sign-in state afresh: curIndex gives the round and the day, curStatus what today's cell
 * and the button show. UpdateScrollData sets the counter and the button, then has FillDay fill the
 * cells. A click just sends a message, so the calendar changes when UpdateScrollData runs again.
 */
#include "features/activities/SignInCalendar.h"

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ActivityTables.h"
#include "data/tables/ItemTables.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/cells/UI_BagCellItem.h"
#include "ui/tips/DetailsTips.h"

static constexpr int kDays = 30;  // per round; the table lists all rounds one after another

enum { NotYet, RewardReady, RoundComplete };  // values of LoginSignInData::curStatus

static const LoginSignInData& SignIn() { return Player().mCurSignInfo; }
// An index of 30 gives 29, the last day, and 31 gives 0, the first day of the next round. An index
// of 0 gives -1, because C++ rounds the division toward zero.
static int Today() { return (SignIn().curIndex - 1) % kDays; }  // from 0; -1 until the server has sent the state

void SignInCalendar::Awake() {
    HOTFIX(Awake);
    SetCaptions({{mSignInNumDesc, 5159}, {mSignInBtnDesc, 5160}});
    mSignInBtn->onClick.Subscribe(this, &SignInCalendar::ClickSignBtn);
}

void SignInCalendar::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    SetSignNum();
    const bool ready = SignIn().curStatus == RewardReady;
    mSignInBtn->interactable = ready;
    SetGrey(mSignInBtn->image, !ready);
    constexpr int kPerRow = 5;
    mLoopListView->InitCells<UI_EveryDayLoginAwardItem>(kDays, kPerRow, "SignInLine", {this, &SignInCalendar::FillDay});
}

void SignInCalendar::SetSignNum() {
    HOTFIX(SetSignNum);
    // Counted from 0, today's position equals the number of days before it: index 12 shows
    // "11/30". A complete round needs its own case, as the last day would otherwise show 29. The
    // maximum turns -1 into 0.
    const int signedIn = SignIn().curStatus == RoundComplete ? kDays : std::max(0, Today());
    mSignInNum->text = std::to_string(signedIn) + "/" + std::to_string(kDays);
}

void SignInCalendar::FillDay(UI_EveryDayLoginAwardItem& cell, int position) {
    HOTFIX(FillDay, cell, position);
    using State = UI_EveryDayLoginAwardItem::State;
    // Index 31 gives one finished round, so position 0 reads row 31. Index 0 gives 0 rounds and
    // thus the first 30 rows.
    const int finishedRounds = (SignIn().curIndex - 1) / kDays;
    const int row = finishedRounds * kDays + position + 1;  // the table's ids begin with 1
    const auto reward = TableWrapper<SigninData>::Instance->GetData(row);
    cell.SetActive(reward != nullptr);
    if (!reward) return;
    // The cast holds for today's cell alone, since the next two lines replace it elsewhere. With
    // index 12, positions 0 to 10 are collected, 11 is today and the rest are upcoming. Before the
    // state arrives, today is -1 and all cells are upcoming.
    State state = static_cast<State>(SignIn().curStatus);  // today's; both enumerations have the same order
    if (position < Today()) state = State::Collected;
    if (position > Today()) state = State::Upcoming;
    cell.SetItemUI(reward->ItemId, reward->Number, state);
}

void SignInCalendar::ClickSignBtn() {
    HOTFIX(ClickSignBtn);
    // Carries no day or item; the button is enabled just while a reward is ready.
    NetGameManager::sendmsg(GAME_MSG_ID::RECEIVELOGINAWARD);
}

// ---- A day
void UI_EveryDayLoginAwardItem::SetItemUI(int itemTabId, int num, State state) {
    HOTFIX(SetItemUI, itemTabId, num, state);
    const auto item = TableWrapper<ItemData>::Instance->GetData(itemTabId);
    // Can hide a cell that FillDay has just shown, if the reward's item is unknown.
    SetActive(item != nullptr);
    if (!item) return;
    ShowItem(*item, mIconbK, mFrameBk);
    m_ItemNum->text = std::to_string(num);
    // Each part is switched both on and off, so a cell can be filled again with another state.
    mMaskObj->SetActive(state == Collected);
    m_CurDay->SetActive(state == Ready);
    mLight->Show(state == Ready);
    m_Time->SetActive(state == Waiting);
    if (state == Waiting) ShowCountdown(GameConfigData::LoginAwardTime, m_Time);
}

void UI_EveryDayLoginAwardItem::SelectedItem() {
    HOTFIX(SelectedItem);
    ShowItemTip(m_itemTabId);
}
