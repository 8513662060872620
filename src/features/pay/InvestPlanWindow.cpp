/*
 * Shows the investment plans as a list of buttons, with the texts, tasks and buy button of the
 * selected plan. Opening, displaying and refreshing all end in RestoreSelection, which sorts the
 * plans and goes on to SelectPlan, as a click on a plan also does. The selection is kept as a
 * plan's ID and not as a position, so it survives when the list is replaced or sorted anew. Buying
 * and collecting send requests, and the message handlers refresh the window afterwards.
 */
#include "features/pay/InvestPlanWindow.h"

#include "core/Global.h"
#include "core/TextOrDefault.h"
#include "data/PlayerData.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/cells/UI_WonderfulActivityItemCell.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/TopTips.h"

static InvestPlanInfo& Info() { return Player().mInvestPlanInfo; }
static std::string TextOrNone(int id) { return id == 0 ? "" : Global::TextOf(id); }

// ---- Opening
void UI_InvestPlanPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needFixed = UIFixedType::Show;
    m_needAnimation = false;
    SetCaptions({{mTitle, 1224001}, {mBuyBtnText, 1224003}, {mAlreadyBuyBtnText, 1224004}});
    for (const auto& line : {mDesc1, mDesc2, mDesc3}) line->text.clear();
    for (const auto& button : {mBuyBtn, mAlreadyBuyBtn}) button->SetActive(false);  // until a plan is shown
    mBuyBtn->onClick.Subscribe(this, &UI_InvestPlanPanel::ClickBuy);
    mCloseBtn->onClick.Subscribe(this, &UI_InvestPlanPanel::CloseUIForm);
}

void UI_InvestPlanPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // 0 stands for no plan, so each opening starts with the first plan in the list.
    mSelectPlanId = 0;
    RestoreSelection();
}

void UI_InvestPlanPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (!data.empty()) EnableBuyButton();  // the response to a purchase; refreshes without arguments may come at any time
    RestoreSelection();
}

void UI_InvestPlanPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    RestoreSelection();
}

void UI_InvestPlanPanel::RestoreSelection() {  // selects the first plan if the selected one does not exist
    HOTFIX(RestoreSelection);
    UpdateBtns();  // also sorts the plans
    const auto& plans = Info().mPlanList;
    if (Info().Find(mSelectPlanId)) SelectPlan(mSelectPlanId);
    else SelectPlan(plans.empty() ? 0 : plans.front()->mTabId);
}

// ---- The plans
int UI_InvestPlanPanel::SelectPlanId() const {
    HOTFIX(SelectPlanId);
    return mSelectPlanId;
}

void UI_InvestPlanPanel::UpdateBtns() {
    HOTFIX(UpdateBtns);
    auto& plans = Info().mPlanList;
    // Sorts the player's own list, so the indexes that GetPlan receives fit it. Equal orders are
    // decided by the ID: plans with order and ID (1, 7), (2, 1) and (1, 3) end up as 3, 7, 1.
    std::ranges::sort(plans, {}, [](const auto& plan) { return std::pair(plan->mOrder, plan->mTabId); });
    mBtnItemView->Init(static_cast<int>(plans.size()), {this, &UI_InvestPlanPanel::GetPlan});
}

Ref<Component> UI_InvestPlanPanel::GetPlan(LoopList& list, int index) {
    HOTFIX(GetPlan, list, index);
    auto init = [this](UI_InvestPlanBtnItem& made) { made.OnClickBtn = {this, &UI_InvestPlanPanel::ClickPlan}; };
    auto button = list.NewRow<UI_InvestPlanBtnItem>("WActivityBtn", {this, init});
    const auto& plan = Info().mPlanList.at(static_cast<std::size_t>(index));
    button->SetUI(plan, plan->mTabId == mSelectPlanId);
    return button;
}

void UI_InvestPlanPanel::ClickPlan(int planId) {
    HOTFIX(ClickPlan, planId);
    auto plan = Info().Find(planId);
    // A plan without a table row still has a button, with an empty name, but a click on it does
    // nothing, as there would be no texts to show.
    if (plan && plan->mTab) SelectPlan(planId);
}

void UI_InvestPlanPanel::SelectPlan(int planId) {
    HOTFIX(SelectPlan, planId);
    mSelectPlanId = planId;
    auto plan = Info().Find(planId);
    // Being selected counts as a click, even if RestoreSelection made the choice. The main window
    // is told just when this was the last red point; while others remain, its own stays as it is.
    if (plan && !plan->mClicked) {
        plan->mClicked = true;
        Info().RefreshRedPoint();
        if (!Info().mRedPoint) RefreshMainWindow(RefreshMain::InvestPlanRedPoint);
    }
    // Must come after the changes above, since the buttons read the selected ID and the plan's red
    // point.
    UpdateBtns();
    if (plan) ShowPlan(*plan);
}

void UI_InvestPlanPanel::ShowPlan(const InvestPlanData& plan) {
    HOTFIX(ShowPlan, plan);
    // Kept in a member, because GetTask looks the tasks up by index when the list asks for a row.
    mCurPlanTasks = plan.mTaskList;
    // Collected tasks have state 1 and so come after those with state 0. Tasks with state and ID
    // (1, 1), (0, 3) and (0, 2) are shown as 2, 3, 1.
    std::ranges::sort(mCurPlanTasks, {}, [](const auto& task) { return std::pair(task->state, task->tabId); });
    if (!plan.mTab) return;
    const bool byDays = plan.mTab->Type == static_cast<int>(InvestPlanType::Login);
    // The first text of a login plan has a place for a number, which is filled with the plan's
    // loop count. The other plans' texts are shown as they are, and an ID of 0 gives an empty
    // line.
    mDesc1->text = byDays ? Format(Global::TextOf(plan.mTab->Desc1), plan.mLoopCount) : TextOrNone(plan.mTab->Desc1);
    mDesc2->text = TextOrNone(plan.mTab->Desc2);
    mDesc3->text = TextOrNone(plan.mTab->Desc3);
    mBuyBtn->SetActive(plan.mState == 0);
    mAlreadyBuyBtn->SetActive(plan.mState != 0);
    SetImageSprite(mBanner, plan.mTab->PicAct, false);
    mTaskItemView->Init(static_cast<int>(mCurPlanTasks.size()), {this, &UI_InvestPlanPanel::GetTask});
}

Ref<Component> UI_InvestPlanPanel::GetTask(LoopList& list, int index) {
    HOTFIX(GetTask, list, index);
    auto row = list.NewRow<UI_InvestPlanTaskItem>("WonderActivityTaskItem");
    row->SetUI(mCurPlanTasks.at(static_cast<std::size_t>(index)));
    return row;
}

// ---- Buying. Disables the button until the response has arrived, as a second request could start a second payment.
void UI_InvestPlanPanel::ClickBuy() {
    HOTFIX(ClickBuy);
    if (!Info().Find(mSelectPlanId)) return;
    constexpr float kResponseTimeout = 5;
    mBuyBtn->interactable = false;
    // If no response arrives, the button would stay disabled; this call enables it again after 5
    // seconds.
    Call(&UI_InvestPlanPanel::EnableBuyButton, kResponseTimeout);
    NetGameManager::sendmsg(GAME_MSG_ID::BUYINVESTPLAN, {{"planId", mSelectPlanId}});
}

void UI_InvestPlanPanel::EnableBuyButton() {
    HOTFIX(EnableBuyButton);
    // Removes the pending timeout when the response comes first. Otherwise a response after 1
    // second and a new purchase at 3 seconds would let the old timeout enable the button at 5
    // seconds, while the second request is still open.
    CancelCall(&UI_InvestPlanPanel::EnableBuyButton);
    mBuyBtn->interactable = true;
}

// ---- A plan's button
void UI_InvestPlanBtnItem::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_InvestPlanBtnItem::ClickBtn);
}

void UI_InvestPlanBtnItem::SetUI(Shared<InvestPlanData> plan, bool selected) {
    HOTFIX(SetUI, plan, selected);
    mPlanId = plan->mTabId;
    mNameLabel->text = plan->mTab ? Global::TextOf(plan->mTab->Name) : "";
    mNameLabel2->text = mNameLabel->text;
    mLightImg->SetActive(selected);
    mRedPoint->SetActive(plan->HasRedPoint());
}

void UI_InvestPlanBtnItem::ClickBtn() {
    HOTFIX(ClickBtn);
    OnClickBtn.Call(mPlanId);
}

// ---- A task
void UI_InvestPlanTaskItem::Awake() {
    HOTFIX(Awake);
    ShowTipsOnClick(mItems);
    mAvaliableBtn->onClick.Subscribe(this, &UI_InvestPlanTaskItem::ClickReceive);
}

void UI_InvestPlanTaskItem::SetUI(Shared<InvestPlanTaskData> task) {
    HOTFIX(SetUI, task);
    mData = task;
    mTaskId = task->tabId;
    std::vector<int> ids, amounts;
    for (const InvestPlanTaskTab::AwardItem& item : task->mTab->Items) {
        // Entries without an amount are left out, and the later ones move up: amounts of 0, 2 and
        // 5 fill the first two cells with 2 and 5.
        if (item.ItemNum <= 0) continue;
        ids.push_back(item.ItemId);
        amounts.push_back(item.ItemNum);
    }
    ShowAwards(mItems, {ids, amounts});
    mDescLabel->text = Global::TextOf(task->mTab->Name);
    const int goal = task->GetTaskMaxValue();
    // The progress is capped at the goal, so 12 of 10 reads "10/10".
    const std::string progress = std::to_string(std::min(task->actualNum, goal)) + "/" + std::to_string(goal);
    mProgressLabel->text = Format(Global::GetString(1224002), progress);
    mAvaliableBtn->SetActive(task->CanGetAward());
    mDisableBtn->SetActive(!task->CanGetAward());
    constexpr int kCollected = 1224006, kCollect = 1224005;
    const std::string buttonText = Global::GetString(task->state == 1 ? kCollected : kCollect);
    // Both buttons get the same text, as just one of them is visible. On the disabled one it tells
    // a collected reward from one that cannot be collected yet.
    mAvaliableBtnLabel->text = buttonText;
    mDisableBtnLabel->text = buttonText;
}

void UI_InvestPlanTaskItem::ClickReceive() {
    HOTFIX(ClickReceive);
    // Rewards need a bought plan. Without one the player gets this hint and no request is sent.
    if (mData->planState == 0) return TopTips::ShowTopTips(TextOrDefault(2099018, "购买投资后可领取"));  // "Buy the plan first"
    NetGameManager::sendmsg(GAME_MSG_ID::INVESTPLANRECEIVE, {{"taskId", mTaskId}});
}
