/*
 * Draws the current main task with its reward and the overall progress, and reacts to clicks on
 * the panel. RefreshTaskTips redraws it from the player's data, which Task() and Row() read anew
 * on each call, so nothing but the id of the shown reward is kept here. Start draws it for the
 * first time; later changes need another call.
 */
#include "features/tasks/MainTaskTip.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/TaskTables.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_WonderfulActivityItemCell.h"
#include "ui/tips/DetailsTips.h"
#include "ui/tips/TopTips.h"

static const MainTaskPreInfo& Task() { return Player().m_CurMainTaskPreInfo; }
static Ptr<const MainTaskPreData> Row() { return TableWrapper<MainTaskPreData>::Instance->GetData(Task().m_tabId); }

void UI_MainTaskPreTips::Awake() {
    HOTFIX(Awake);
    m_TipsBtn->onClick.Subscribe(this, &UI_MainTaskPreTips::OnTipsBtnClick);
    m_JumpBtn->onClick.Subscribe(this, &UI_MainTaskPreTips::OnJumpBtnClick);
    m_AwardItem->OnSelectedItem = Slot<int>(&ShowItemTip);
}

void UI_MainTaskPreTips::Start() {
    HOTFIX(Start);
    RefreshTaskTips();
}

// ---- Refreshing
void UI_MainTaskPreTips::RefreshTaskTips() {
    HOTFIX(RefreshTaskTips);
    m_ProgressImage->SetFill(Task().m_progress);
    // The cast drops the fraction: 0.456 gives 45%, and 0.999 still gives 99%, so 100% is not
    // shown too early.
    m_TotalProgressText->text = std::to_string(static_cast<int>(Task().m_progress * 100)) + "%";
    m_ItemRedPointObj->SetActive(Task().m_isShowRedPoint);
    m_RedPointObj->SetActive(Player().m_CurMainTaskPostInfo.m_isShowRedPoint);
    IdleTx->SetActive(!Task().m_isShowRedPoint && !Player().HasUnfinishedGuide());
    ShowBackground();
    ShowTask();
}

void UI_MainTaskPreTips::ShowBackground() {  // after the last task only the big rewards are left
    HOTFIX(ShowBackground);
    constexpr int kAllDone = 3;
    // Both conditions are needed: with full progress but another state, the current task stays
    // visible.
    const bool done = Task().m_progress == 1 && Task().m_state == kAllDone;
    const Ref<Sprite> background = done ? m_TipPostImg : m_TipPreImg;
    m_PreTaskParent->SetActive(!done);
    mTipPostTx->SetActive(done);
    if (background) m_TipBgImg->SetSprite(background);
}

static std::string ProgressText(const MainTaskPreData& row) {
    constexpr int kYesNoTask = 14;  // without a count
    // A ready reward comes first, so its text replaces the count for either kind of task.
    if (Task().m_isShowRedPoint) return Global::GetString(1221053);
    if (row.TaskType == kYesNoTask) return Global::GetString(1221057);
    return Format(Global::GetString(1221052), Task().m_finishNum, row.NeedNum);
}

void UI_MainTaskPreTips::ShowTask() {
    HOTFIX(ShowTask);
    auto row = Row();
    if (!row) return;
    if (const std::string title = Global::TextOf(row->DescLanguageId); !title.empty()) m_ContentTitleText->text = title;
    m_ContentProgressText->text = ProgressText(*row);
    if (m_shownTask == row->ID) return;  // another SetItemUI would hold the pictures twice
    m_shownTask = row->ID;
    // The cell has room for one reward, so the first entry stands for the whole award.
    if (!row->Award.empty()) m_AwardItem->SetItemUI(row->Award.front().ItemId, row->Award.front().ItemNum, false);
}

void UI_MainTaskPreTips::ShowTxGameObjs() {
    HOTFIX(ShowTxGameObjs);
    for (const Ref<Node>& effect : mTxlist) effect->SetActive(true);
}

void UI_MainTaskPreTips::HideTxGameObjs() {
    HOTFIX(HideTxGameObjs);
    for (const Ref<Node>& effect : mTxlist) effect->SetActive(false);
}

// ---- Player actions
void UI_MainTaskPreTips::OnTipsBtnClick() {
    HOTFIX(OnTipsBtnClick);
    UIManager::ShowUIForms(UIFormConst::MainTaskAward);
}

// One button has three uses, and their order matters. A ready reward is collected before anything
// else; otherwise the player is taken to the task's window or told the level it needs. With
// AcceptLevel 10, level 10 jumps and level 9 gets the tip.
void UI_MainTaskPreTips::OnJumpBtnClick() {
    HOTFIX(OnJumpBtnClick);
    auto row = Row();
    if (!row) return;
    if (Task().m_isShowRedPoint) return NetGameManager::sendmsg(GAME_MSG_ID::REQ_RECEIVEMAINTASKPREAWARD);
    if (Player().m_level >= row->AcceptLevel) return Utility::JumpToUI(static_cast<UIFormConst>(row->FunctionId));
    if (!Global::TextOf(1221056).empty()) TopTips::ShowTopTipsWithParam(1221056, {row->AcceptLevel});
}
