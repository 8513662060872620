/*
 * Shows the payment goals and lets the player collect their rewards. The window asks the server
 * for the goals when it is initialised, displayed or reconnected; a message handler stores the
 * answer in PlayerData and triggers OnRefreshData, which builds the rows from there. A click on a
 * row either requests the reward or opens the VIP window, and the row changes only after the
 * server's answer has led to another refresh.
 */
#include "features/pay/UnlimitChargeWindow.h"

#include "core/Global.h"
#include "core/TextOrDefault.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "ui/ProgressBar.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/tips/DetailsTips.h"
#include "ui/tips/TopTips.h"

// The order matters: the code below compares statuses by size and uses them as indexes for the
// captions.
enum { kUnfinished, kRewardReady, kRewardCollected };  // values of UnlimitChargeData::Status

// ---- The window
void UI_UnlimitChargePanel::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    UIType.UIFormType = UIFormType::PopUp;
    m_needFixed = UIFixedType::Show;
    m_CloseBtn->onClick.Subscribe(this, &UI_UnlimitChargePanel::CloseUIForm);
}

void UI_UnlimitChargePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    RequestGoals();
}

void UI_UnlimitChargePanel::OnDisplay() {
    HOTFIX(OnDisplay);
    RequestGoals();
}

void UI_UnlimitChargePanel::OnReconnect() {  // the response may have been lost
    HOTFIX(OnReconnect);
    RequestGoals();
}

void UI_UnlimitChargePanel::RequestGoals() {
    HOTFIX(RequestGoals);
    // An inactive window sends nothing. It requests the goals when it is displayed.
    if (IsActive()) StartRoutine(SendWhenIdle(GAME_MSG_ID::UNLIMITCHARGEINFO));
}

void UI_UnlimitChargePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // The first argument tells what has changed, so a refresh without arguments is ignored.
    if (data.empty()) return;
    // "New goals in {0}"
    const std::string text = TextOrDefault(2099019, "<color=#452305FF>刷新时间:</color><color=#FF0000FF>{0}</color>");
    // Restarts the countdown only for a full refresh, since a single changed goal does not affect
    // the refresh time. RequestGoals is passed as the callback to fetch the next goals.
    if (data.Get<RefreshUnlimitCharge>(0) == RefreshUnlimitCharge::RefreshAll)
        ShowCountdown(GameConfigData::UnlimitChargeRefreshTime, m_RefreshText, {this, &UI_UnlimitChargePanel::RequestGoals},
                      text);
    // The list is built anew for both kinds of refresh; the changed goal that comes with
    // RefreshOne is not needed here.
    const auto& goals = Player().mUnlimitChargeDatas.ChargeList;
    mLoopListView->Init(static_cast<int>(goals.size()), {this, &UI_UnlimitChargePanel::GetGoal});
}

Ref<Component> UI_UnlimitChargePanel::GetGoal(LoopList& list, int index) {
    HOTFIX(GetGoal, list, index);
    auto row = list.NewRow<UI_UnlimitChargeItem>("ItemLine", {this, [](UI_UnlimitChargeItem& made) { made.Init(); }});
    row->SetItemUI(Player().mUnlimitChargeDatas.ChargeList.at(static_cast<std::size_t>(index)));
    return row;
}

// ---- A goal
void UI_UnlimitChargeItem::Awake() {
    HOTFIX(Awake);
    m_ReceiveBtn->onClick.Subscribe(this, &UI_UnlimitChargeItem::ClickReceive);
}

void UI_UnlimitChargeItem::Init() {
    HOTFIX(Init);
    m_ItemCell->OnSelectedItem = {this, [](int item) { ShowItemTip(item); }};
}

void UI_UnlimitChargeItem::SetItemUI(Shared<UnlimitChargeData> goal) {
    HOTFIX(SetItemUI, goal);
    m_UnlimitChargeData = goal;
    m_CurrentTabID = goal->ChargeTabId;
    m_TitleName->text = Global::GetString(goal->DescribeId);
    ShowProgress(m_Number, Slider, goal->CurChargeNum, goal->NeedChargeNum);
    auto item = TableWrapper<ItemData>::Instance->GetData(goal->AwardItemId);
    m_ItemCell->SetActive(item != nullptr);  // otherwise a reused row would still show its previous reward
    if (item) m_ItemCell->SetItemUI(item, goal->AwardItemNum, true);
    SetGrey(m_ReceiveBg, goal->Status >= kRewardCollected);
    constexpr std::array captions{1229205, 1229203, 1229204};  // by status
    // Protects the array access. Status 1, for example, picks caption 1229203, while a status
    // outside 0 to 2 leaves the caption as it was.
    if (goal->Status >= kUnfinished && goal->Status <= kRewardCollected)
        m_ReceiveBtnText->text = Global::GetString(captions.at(static_cast<std::size_t>(goal->Status)));
    // The button stays usable for an unfinished goal too, because a click then leads to the VIP
    // window, where the player can pay.
    m_ReceiveBtn->interactable = goal->Status < kRewardCollected;
}

void UI_UnlimitChargeItem::ClickReceive() {
    HOTFIX(ClickReceive);
    // The status is read from the goal at the time of the click. Nothing is changed locally when a
    // reward is requested; the handler of the answer does that.
    switch (m_UnlimitChargeData->Status) {
        case kRewardCollected: return TopTips::ShowTopTips(2003048);  // "You have collected this already"
        case kRewardReady: return NetGameManager::sendmsg(GAME_MSG_ID::UNLIMITCHARGEAWARD, {{"tabId", m_CurrentTabID}});
        default: UIManager::ShowUIForms(UIFormConst::VIP);
    }
}
