/*
 * Fills the rows of the mill window: the player's orders and the donors. An order's row takes its
 * rewards from the order and its icon, price and duration from the table, then lets a timer drive
 * its bar, label and buttons through SetTime and ShowState. It also reports each timer call to the
 * window, which requests new data when an order is done. Clicks send requests and change nothing
 * in the row; the responses lead to a refresh.
 */
#include "features/guild/mill/MillRows.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/TableWrapper.h"
#include "data/records/GuildRecords.h"
#include "data/tables/GuildTables.h"
#include "features/guild/GuildMemberCells.h"
#include "features/guild/mill/MillWindow.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Slider.h"
#include "ui/Captions.h"
#include "ui/boxes/MsgBox.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/RewardCells.h"

// ---- An order
void UI_GuildTaskItem::Awake() {
    HOTFIX(Awake);
    mUpTaskBtn->onClick.Subscribe(this, &UI_GuildTaskItem::ClickUpTask);
    mGetTaskBtn->onClick.Subscribe(this, &UI_GuildTaskItem::ClickStartTask);
    SetCaptions({{mBtnDesc, 5397}});
}

void UI_GuildTaskItem::SetItem(const GuildMillTaskData& task) {
    HOTFIX(SetItem, task);
    mTaskGid = task.mTaskGuid;
    ShowRewards(mItems, task.mAwardItemTabId, task.mAwardItemNum);
    if (auto row = TableWrapper<GuildMillData>::Instance->GetData(task.mTaskTabId)) {
        SetImageSprite(mTaskIcon, row->Icon, false);
        NeedDiamond = row->Cost;
        mMaxSecond = std::int64_t{row->Time} * 60;  // the table contains minutes
        mHasLessMaxLevel = row->NextId > 0;
    }
    // Comes last because SetTime reads the duration and the upgrade flag that were set above.
    SetUITimer(mTaskGid, {this, &UI_GuildTaskItem::SetTime});
}

void UI_GuildTaskItem::SetTime(std::int64_t seconds, std::int64_t id) {
    HOTFIX(SetTime, seconds, id);
    constexpr int kNotStarted = -1;
    if (id != mTaskGid) return;  // a timer of the order that this row showed before
    // An order counts as done when its time has run out, but not when it was never started: 0 is
    // done, while -1 and 30 are not. The window needs both answers, since "not done" allows a
    // later request for the same order.
    mPanel->OnOrderTimer(id, seconds != kNotStarted && seconds < 1);
    if (seconds == kNotStarted) {
        ShowState(false, 0, mMaxSecond);
    } else if (seconds > 0) {
        // With 900 of 3600 seconds left, the remaining part is 0.25 and the bar is filled to 0.75.
        // Taking the larger value as the divisor keeps the result between 0 and 1 if the timer
        // exceeds the table's duration, and avoids dividing by zero.
        const float remaining = static_cast<float>(seconds) / static_cast<float>(std::max(seconds, mMaxSecond));
        ShowState(true, 1 - remaining, seconds);
    } else {
        ShowState(true, 1, mMaxSecond);
    }
}

// Sets everything that depends on the order's progress. An order that hasn't started shows its
// full duration in the label; the upgrade button needs both an idle order and a further level.
void UI_GuildTaskItem::ShowState(bool running, float done, std::int64_t seconds) {
    HOTFIX(ShowState, running, done, seconds);
    mGetTaskBtn->SetActive(!running);
    mUpTaskBtn->SetActive(!running && mHasLessMaxLevel);
    mSlider->SetValue(done);
    Utility::ShowTimeBySecond(seconds, mTimerDesc);
}

void UI_GuildTaskItem::ClickStartTask() {
    HOTFIX(ClickStartTask);
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDSTARTMILLTASK, {{"taskGid", mTaskGid}});
}

void UI_GuildTaskItem::ClickUpTask() {  // upgrades the clicked order, even if the row has changed since
    HOTFIX(ClickUpTask);
    const std::string question = Format(Global::GetString(5411), NeedDiamond);  // "Get better orders for {0} diamonds?"
    // Copies the id now, because the row can be reused for another order while the question is
    // open.
    auto upgrade = [task = mTaskGid] { NetGameManager::sendmsg(GAME_MSG_ID::GUILDUPMILLTASK, {{"taskGid", task}}); };
    Ask(question, {this, upgrade});
}

// ---- A donor
void UI_TaskGiveGoldRankItem::Awake() {
    HOTFIX(Awake);
    SetCaptions({{mDesc, 5373}});
}

void UI_TaskGiveGoldRankItem::SetItemData(int rank, const GuildGiveMoneyRankData& giver) {
    HOTFIX(SetItemData, rank, giver);
    ShowPlayerHead(*this, giver.mHeadId, {mHeadIcon, mFrameBk, mCamp});
    ShowRank(rank, mRank, {mRank1, mRank2, mRank3});
    mName->text = giver.mName;
    mLevel->text = std::to_string(giver.mLevel);
    mGiveMoneyNum->text = Global::SetCurrencyShow(giver.mGoldNum);
    mType->text = IdentityName(giver.mPlayerType);
}
