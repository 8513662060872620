/*
 * Runs the window of the seven-day event: the buttons for days and kinds, the task list, the
 * reward boxes and the countdown. What it shows comes from the player's mSevenActivityInfo, which
 * it changes only in EndActivity. RefreshAll redraws the window for the current mSelectDay and
 * mSelectTag. A click on a day or kind passes through SelectTasks, ClickDay and ClickTag, which
 * fills mCurList before the loop list asks OnGetItemByIndex for rows. A click on a box either
 * sends a request to the server or returns to the panel to list the rewards.
 */
#include "features/activities/sevenday/SevenDayWindow.h"

#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/activities/sevenday/SevenDayTask.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/cells/UI_WonderfulActivityItemCell.h"
#include "ui/refresh/RefreshMain.h"

// Returns a reference, so that EndActivity changes the player's own data and not a copy.
static SevenActivityInfo& Info() { return Player().mSevenActivityInfo; }
// On day 9 of an event whose last day is 7 this gives 7, so the window opens on the last day of
// the event.
static int Today() { return std::min(Info().mCurCreateDay, Info().mEndDay); }  // of the event, from 1

// Button i selects kTags[i], so the first button stands for kind 3, which is also the kind
// selected on opening. There must be an entry for each of mTagBtns, as the loops use one index for
// both.
static constexpr std::array kTags{3, 1, 2};  // kinds of tasks, in the order of their buttons

// ---- Opening
void UI_SevenActivityPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needFixed = UIFixedType::Show;
    m_needAnimation = false;
    mDesc->text = Show(1100033);
    mBoxAwardTitle->text = Show(1100042);
    ShowTipsOnClick(mBoxAwardItems);
    SetButtons();
    mCloseBtn->onClick.Subscribe(this, &UI_SevenActivityPanel::CloseUIForm);
    mBoxAwardCloseBtn->onClick.Subscribe(this, [this] { mBoxAwardPanel->SetActive(false); });
}

void UI_SevenActivityPanel::SetButtons() {
    HOTFIX(SetButtons);
    for (std::size_t i = 0; i < mDayBtns.size(); ++i) {
        const int day = static_cast<int>(i) + 1;
        mDayBtns[i]->SetDay(day);
        // The day is captured by value, as each button needs its own. mSelectTag is read at the
        // time of the click, so a change of day keeps the selected kind.
        mDayBtns[i]->OnClickBtn = {this, [this, day] { SelectTasks(day, mSelectTag); }};
    }
    for (std::size_t i = 0; i < mTagBtns.size(); ++i) {
        mTagBtns[i]->SetTag(kTags[i]);
        // The other way round: the kind is fixed here, and the selected day is read at the time of
        // the click.
        mTagBtns[i]->OnClickBtn = {this, [this, tag = kTags[i]] { SelectTasks(mSelectDay, tag); }};
    }
}

// Goes back to the current day and the first kind, while OnRefreshData and OnDisplay keep the
// player's selection. It must be set before RefreshAll, which passes it on to ClickDay.
void UI_SevenActivityPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // The list of a box's rewards may still be open from the last time, as OnClose doesn't hide
    // it.
    mBoxAwardPanel->SetActive(false);
    mSelectDay = Today();
    mSelectTag = kTags.front();
    RefreshAll();
}

void UI_SevenActivityPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    RefreshAll();
}

void UI_SevenActivityPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    RefreshAll();
}

void UI_SevenActivityPanel::OnHiding() {
    HOTFIX(OnHiding);
    // RefreshAll shows the boxes again when the window returns.
    mBoxBtnRoot->SetActive(false);
}

void UI_SevenActivityPanel::OnClose() {
    HOTFIX(OnClose);
    mBoxBtnRoot->SetActive(false);
    ClearTimers.Raise();
    // The empty callback detaches ShowTime from the timer, and the next line cancels an
    // EndActivity that ShowTime may have queued. Otherwise either could still run after the window
    // has closed.
    SetUITimer(GameConfigData::SevenActivityTime, {});
    CancelCall(&UI_SevenActivityPanel::EndActivity);
    OnInitChildWin.Raise();
}

void UI_SevenActivityPanel::RefreshAll() {
    HOTFIX(RefreshAll);
    mBoxBtnRoot->SetActive(true);
    RefreshPoint();
    RefreshBox();
    ShowDayRedPoints();
    // Calls ClickDay and not SelectTasks, as a refresh should not move the list to the top.
    ClickDay(mSelectDay, mSelectTag);
    RefreshTime();  // last, as it closes the window if the event is over
}

// ---- Points and time
void UI_SevenActivityPanel::RefreshPoint() {
    HOTFIX(RefreshPoint);
    const int points = Info().mTotalPoints;
    const int maxPoints = Info().mPointMax;
    float share = 0;
    // With 30 of 120 points the share is 0.25, and the marker stands at a quarter of the bar's
    // height. Without points or a maximum the share stays 0, which avoids a division by zero and
    // hides the marker. Points above the maximum count as a full bar.
    if (points >= 1 && maxPoints >= 1) share = std::min(1.0F, static_cast<float>(points) / static_cast<float>(maxPoints));
    mTaskCount->text = Show(1100032) + std::to_string(points);
    mTaskProgressSlider->SetValue(share);
    mTaskProgressPoint->SetActive(share > 0);
    mTaskProgressPoint->SetLocalY(share * mTaskProgressRect->Height());
}

void UI_SevenActivityPanel::RefreshTime() {
    HOTFIX(RefreshTime);
    SetUITimer(GameConfigData::SevenActivityTime, {this, &UI_SevenActivityPanel::ShowTime});
}

void UI_SevenActivityPanel::ShowTime(std::int64_t seconds, std::int64_t id) {
    HOTFIX(ShowTime, seconds, id);
    // Drops an end queued by an earlier call, so that at most one is pending, and none if there is
    // time left again.
    CancelCall(&UI_SevenActivityPanel::EndActivity);
    if (seconds > 0) mTime->text = Show(1100031) + Utility::GetTimeBySecond(seconds);
    else Call(&UI_SevenActivityPanel::EndActivity, 0);  // deferred, as the window may still be opening
}

void UI_SevenActivityPanel::EndActivity() {
    HOTFIX(EndActivity);
    // Set before the main window is refreshed, so that the refresh finds the new state.
    Info().mSevenActivityState = 1;
    RefreshMainWindow(RefreshMain::ShowSevenActivity);
    CloseWhenOnTop();
}

// ---- Boxes, spaced evenly along the progress bar
void UI_SevenActivityPanel::RefreshBox() {
    HOTFIX(RefreshBox);
    const auto& boxes = Info().mSevenBoxList;
    // Must come before the loop, which goes through the buttons: a box without a button would not
    // appear.
    AddBoxes();
    for (std::size_t i = 0; i < mBoxBtns.size(); ++i) {
        // Surplus buttons are hidden and kept for later: with 5 buttons and 3 boxes, the last two
        // disappear.
        mBoxBtns[i]->SetActive(i < boxes.size());
        if (i >= boxes.size()) continue;
        mBoxBtns[i]->SetUI(this, boxes[i], Info().mTotalPoints);
        // The position depends on the number of boxes, not on the points they need: four boxes
        // stand at 0.25, 0.5, 0.75 and 1 of the height.
        const float height = static_cast<float>(i + 1) / static_cast<float>(boxes.size());
        mBoxBtns[i]->node().SetLocalY(height * mBoxBtnRoot->Height());
    }
}

void UI_SevenActivityPanel::AddBoxes() {
    HOTFIX(AddBoxes);
    // The first button is the template for the copies, so without it none can be added.
    if (mBoxBtns.empty()) return;
    while (mBoxBtns.size() < Info().mSevenBoxList.size())
        mBoxBtns.push_back(mBoxBtns.front()->node().Copy(mBoxBtnRoot->node())->Get<UI_SevenPointBoxItem>());
}

void UI_SevenActivityPanel::ShowBoxAwards(const SevenBoxData& box) {
    HOTFIX(ShowBoxAwards, box);
    ShowItems(mBoxAwardItems, box.mItems);
    mBoxAwardPanel->SetActive(true);
}

// ---- Tasks by day and kind
// Returns the tasks of a day and kind. Those whose reward can be collected come first.
std::vector<Shared<SevenData>> UI_SevenActivityPanel::GetCurTaskList(int day, int tag) const {
    HOTFIX(GetCurTaskList, day, tag);
    std::vector<Shared<SevenData>> list;
    std::ranges::copy_if(Info().mSevenTaskList, std::back_inserter(list),
                         [&](const auto& task) { return task->mDay == day && task->mShowType == tag; });
    // Compares the state first, then the order: tasks with (1, 2), (0, 5) and (0, 3) are listed as
    // (0, 3), (0, 5), (1, 2). Tasks equal in both keep their order from mSevenTaskList.
    std::ranges::stable_sort(list, {}, [](const auto& task) { return std::pair(task->mState, task->mOrder); });
    return list;
}

void UI_SevenActivityPanel::ShowDayRedPoints() {
    HOTFIX(ShowDayRedPoints);
    for (std::size_t i = 0; i < mDayBtns.size(); ++i) {
        // Considers tasks of every kind, so a day can have a red point because of a kind that
        // isn't selected.
        const auto hasRedPoint = [day = static_cast<int>(i) + 1](const auto& task) {
            return task->mDay == day && task->RedPoint(Info().mCurCreateDay);
        };
        mDayBtns[i]->SetRedPoint(std::ranges::any_of(Info().mSevenTaskList, hasRedPoint));
    }
}

void UI_SevenActivityPanel::ClickDay(int day, int tag) {
    HOTFIX(ClickDay, day, tag);
    // Must be set before ClickTag, which reads it to build the list.
    mSelectDay = day;
    for (std::size_t i = 0; i < mDayBtns.size(); ++i) mDayBtns[i]->SetSelected(static_cast<int>(i) + 1 == day);
    const auto hasRedPoint = [](const auto& task) { return task->RedPoint(Today()); };
    // The red points of the kinds belong to the selected day, so they are worked out again
    // whenever it changes.
    for (std::size_t i = 0; i < mTagBtns.size(); ++i)
        mTagBtns[i]->SetRedPoint(std::ranges::any_of(GetCurTaskList(day, kTags[i]), hasRedPoint));
    ClickTag(tag);
}

void UI_SevenActivityPanel::ClickTag(int tag) {
    HOTFIX(ClickTag, tag);
    mSelectTag = tag;
    for (std::size_t i = 0; i < mTagBtns.size(); ++i) mTagBtns[i]->SetSelected(kTags[i] == tag);
    // Replaced before Init, because OnGetItemByIndex takes its rows from here. The number given to
    // Init must match, as at() throws for an index past the end.
    mCurList = GetCurTaskList(mSelectDay, mSelectTag);
    mLoopListView->Init(static_cast<int>(mCurList.size()), {this, &UI_SevenActivityPanel::OnGetItemByIndex});
}

void UI_SevenActivityPanel::SelectTasks(int day, int tag) {
    HOTFIX(SelectTasks, day, tag);
    ClickDay(day, tag);
    mLoopListView->MoveTo(0);  // shows the new tasks from the top
}

Ref<Component> UI_SevenActivityPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_SevenActivitySaleItem>("SevenActivitySaleAwardItem");
    row->SetUI(mCurList.at(static_cast<std::size_t>(index)));
    return row;
}

// ---- Pages added by templates and patches
void UI_SevenActivityPanel::UpdateTag(int page) {
    HOTFIX(UpdateTag, page);
    OnUpdateWin.Call(page);
}

void UI_SevenActivityPanel::ClickSetSlectedBtnState() {
    HOTFIX(ClickSetSlectedBtnState);
    CallSelectedFunc.Raise(mSelectedActivityTabId);
}

// ---- The buttons for days and kinds of tasks
void SevenDayButton::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &SevenDayButton::ClickBtn);
    SetRedPoint(false);
}

void SevenDayButton::ClickBtn() {
    HOTFIX(ClickBtn);
    OnClickBtn.Call();
}

void SevenDayButton::SetRedPoint(bool shown) {
    HOTFIX(SetRedPoint, shown);
    mRedPoint->SetActive(shown);
}

// Switches the icon but only returns the colour, as the texts belong to the derived classes: two
// on a day button, one on a kind button.
Color SevenDayButton::Select(bool selected) {
    HOTFIX(Select, selected);
    mSelectedIcon->SetActive(selected);
    return selected ? nSelectColor : mNormalColor;
}

void UI_SevenActivityDayBtnItem::SetDay(int day) {
    HOTFIX(SetDay, day);
    constexpr int kTitles = 1100000, kNames = 1100010;  // the texts of the first day follow these ids
    // Day 7 gets the title 1100007 and the name 1100017.
    SetCaptions({{mDayTitle, kTitles + day}, {mDayName, kNames + day}});
}

void UI_SevenActivityDayBtnItem::SetSelected(bool selected) {
    HOTFIX(SetSelected, selected);
    const Color color = Select(selected);
    mDayTitle->color = color;
    mDayName->color = color;
}

void UI_SevenActivityTagBtnItem::SetTag(int tag) {
    HOTFIX(SetTag, tag);
    constexpr int kNames = 1100020;  // the text of the first kind follows this id
    // Kind 3, on the first button, gets the text 1100023.
    SetCaptions({{mTagName, kNames + tag}});
}

void UI_SevenActivityTagBtnItem::SetSelected(bool selected) {
    HOTFIX(SetSelected, selected);
    mTagName->color = Select(selected);
}

// ---- A box
void UI_SevenPointBoxItem::Awake() {
    HOTFIX(Awake);
    mBoxBtn->onClick.Subscribe(this, &UI_SevenPointBoxItem::ClickBox);
}

void UI_SevenPointBoxItem::SetUI(Ref<UI_SevenActivityPanel> panel, Shared<SevenBoxData> box, int points) {
    HOTFIX(SetUI, panel, box, points);
    mPanel = panel;
    mData = box;
    mPoint->text = std::to_string(box->mPoint);
    // The points passed in only decide whether the effect is shown. ClickBox checks the total
    // again.
    mEffectRoot->SetActive(box->CanPick(points));
    mAlreadyGetIcon->SetActive(box->mState == 1);
}

void UI_SevenPointBoxItem::ClickBox() {
    HOTFIX(ClickBox);
    if (!mData) return;
    // Uses the total at the time of the click, which may have changed since SetUI. The box itself
    // isn't updated here; its icon and effect change with the next SetUI.
    if (mData->CanPick(Info().mTotalPoints)) NetGameManager::sendmsg(GAME_MSG_ID::SEVENBOXRECEIVE, {{"index", mData->mIndex}});
    else if (mPanel) mPanel->ShowBoxAwards(*mData);
}
