/*
 * Decides when an activity page is visible and fills the parts that list pages share. The window's
 * tag event reaches ClickTagWin, which resets the page if the selection changed, shows or hides it
 * and then calls UpdateWin. List pages fill their head there, sort their own copy of the tasks and
 * set up the list, which asks for its rows by index. The remaining time also arrives through a
 * separate event.
 */
#include "features/activities/ActivityTab.h"

#include "core/Global.h"
#include "features/activities/ActivityHub.h"
#include "net/NetGameManager.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"

// ---- All pages
void UI_ActivityPage::Awake() {
    HOTFIX(Awake);
    mPanel->OnClickTag.Subscribe(this, &UI_ActivityPage::ClickTagWin);
}

void UI_ActivityPage::ClickTagWin(ActivityWinType page) {
    HOTFIX(ClickTagWin, page);
    const bool isOwnPage = std::ranges::find(m_pages, page) != m_pages.end();
    const int activityId = isOwnPage ? mPanel->mSelectedActivityTabId : 0;
    // A hidden page stores 0, so leaving activity 7 and coming back (7, 0, 7) resets the page both
    // times. Another event with the same id keeps the scroll positions and whatever is open.
    if (std::exchange(m_shownId, activityId) != activityId) {
        ResetPage();
        // Show another activity from the top of its lists.
        for (const Ref<ScrollView>& list : node().Below<ScrollView>(true)) list->ResetScroll();
    }
    SetActive(isOwnPage);
    if (isOwnPage) UpdateWin(page);
}

// ---- Pages with a list
void UI_ActivityTab::Awake() {
    HOTFIX(Awake);
    UI_ActivityPage::Awake();
    SetCaptions({{mTimeDesc, 5155}});
    mPanel->OnTime.Subscribe(this, &UI_ActivityTab::ShowTime);
}

void UI_ActivityTab::UpdateWin(ActivityWinType page) {
    HOTFIX(UpdateWin, page);
    const auto activity = mPanel->SelectedActivity();
    ShowHead(*activity);
    m_tasks = activity->mTasks;
    std::ranges::sort(m_tasks, {}, [this](const auto& task) {
        // With UnfinishedFirst, task 9 with status 0 sorts as (0, 9), before task 2 with status 1
        // as (1, 2). With ById the first value is 0 throughout, so only the ids decide.
        return std::pair(m_order == Order::UnfinishedFirst ? task->mTaskStatus : 0, task->mTaskId);
    });
    UpdateScrollData();
}

void UI_ActivityTab::ShowHead(const ActivityData& activity) {
    HOTFIX(ShowHead, activity);
    constexpr int kCountedLoops = 3;
    mDesc->text = activity.mDesc;
    mImage->SetActive(!activity.mActivityTitleIcon.empty());
    if (!activity.mActivityTitleIcon.empty()) SetImageSprite(mImage, activity.mActivityTitleIcon, false);
    mLoopNumDesc->SetActive(activity.mLoopType == kCountedLoops);
    mLoopNumDesc->text = Global::GetString(1050) + "(" + std::to_string(activity.mLoopNumFinished) + "/" +
                         std::to_string(activity.mLoopNumMax) + ")";
    for (const Ref<Text>& part : {mTimeDesc, mEndTime}) part->SetActive(activity.mRemaingTime > 0);
    ShowTime(activity.mTabId);
}

void UI_ActivityTab::ShowTime(int id) {
    HOTFIX(ShowTime, id);
    // Times of activities other than the selected one are ignored, as mEndTime belongs to the
    // selected one.
    if (id == ActivityId()) ShowTimeLeft(id, mEndTime);
}

void UI_ActivityTab::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    mLoopListView->Init(static_cast<int>(m_tasks.size()), {this, &UI_ActivityTab::OnGetItemByIndex});
}

Ref<Component> UI_ActivityTab::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    return GetTaskRow(list, *m_tasks.at(static_cast<std::size_t>(index)));
}

// Not pure, because a page that overrides UpdateScrollData can fill its list without this method.
Ref<Component> UI_ActivityTab::GetTaskRow(LoopList& list, const ActivityTaskData& task) {
    HOTFIX(GetTaskRow, list, task);
    return {};
}

int UI_ActivityTab::ActivityId() const {
    HOTFIX(ActivityId);
    return mPanel->mSelectedActivityTabId;
}

void QuestGetActivity(int activityId, int taskId, std::int64_t times) {
    NetGameManager::sendmsg(GAME_MSG_ID::ACTIVITYREC, {{"tabId", activityId}, {"taskId", taskId}, {"buynum", times}});
}
