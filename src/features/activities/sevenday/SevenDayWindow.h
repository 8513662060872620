#pragma once
#include "data/records/ActivityRecords.h"
#include "data/records/SevenDayRecords.h"
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_SevenActivityDayBtnItem;
class UI_SevenActivityTagBtnItem;
class UI_SevenPointBoxItem;
class UI_WonderfulActivityItemCell;

// The window of the event for a player's first seven days. Each day unlocks tasks of three kinds. Completed tasks give points,
// and the points unlock the reward boxes beside the progress bar.
class UI_SevenActivityPanel : public UIBaseForm {
    FIELDS(UI_SevenActivityPanel, UIBaseForm, mDayBtns, mTagBtns, mLoopListView, mBoxBtnRoot, mBoxBtns, mDesc, mTaskCount, mTime,
           mBoxAwardPanel, mBoxAwardTitle, mBoxAwardCloseBtn, mBoxAwardItems, mTaskProgressSlider, mTaskProgressRect,
           mTaskProgressPoint, mCloseBtn)
    OPTIONAL_FIELDS(UI_SevenActivityPanel, mSelectDay, mSelectTag, mCurActivityType, mSelectedActivityTabId)
public:
    int mSelectDay = 0;  // the selected day, from 1
    int mSelectTag = 0;  // the selected kind of tasks

    void ClickDay(int day, int tag);
    void ClickTag(int tag);
    void ShowBoxAwards(const SevenBoxData& box);

    // ---- For pages added by templates and patches, see SevenDayPages.h
    ActivityType mCurActivityType = ActivityType::Limit;
    int mSelectedActivityTabId = -1;
    Event<int> OnClickTag;  // opens a page
    Slot<int> OnUpdateWin;  // the same, but only for the page that was created last
    Event<> OnInitChildWin;  // raised when the window closes
    Event<> ClearTimers;  // raised when the window closes
    Event<int> CallSelectedFunc;  // raised with the id of the selected activity
    void UpdateTag(int page);
    void ClickSetSlectedBtnState();

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;
    void OnHiding() override;
    void OnClose() override;

private:
    void SetButtons();
    void RefreshAll();

    // ---- Points, time and boxes
    void RefreshPoint();
    void RefreshTime();
    void ShowTime(std::int64_t seconds, std::int64_t id);
    void EndActivity();
    void RefreshBox();
    void AddBoxes();

    // ---- Tasks
    void ShowDayRedPoints();
    void SelectTasks(int day, int tag);
    std::vector<Shared<SevenData>> GetCurTaskList(int day, int tag) const;
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    std::array<Ref<UI_SevenActivityDayBtnItem>, 7> mDayBtns;
    std::array<Ref<UI_SevenActivityTagBtnItem>, 3> mTagBtns;
    Ref<LoopList> mLoopListView;
    Ref<Layout> mBoxBtnRoot;
    std::vector<Ref<UI_SevenPointBoxItem>> mBoxBtns;  // extended with copies of the first one
    Ref<Text> mDesc, mTaskCount, mTime, mBoxAwardTitle;
    Ref<Node> mBoxAwardPanel;
    Ref<Button> mBoxAwardCloseBtn, mCloseBtn;
    std::array<Ref<UI_WonderfulActivityItemCell>, 5> mBoxAwardItems;
    Ref<Slider> mTaskProgressSlider;
    Ref<Layout> mTaskProgressRect;
    Ref<Node> mTaskProgressPoint;  // moves up the progress bar
    std::vector<Shared<SevenData>> mCurList;  // the tasks in the list
};

// Base of the buttons that select a day or a kind of task.
class SevenDayButton : public UIBaseItem {
    FIELDS(SevenDayButton, UIBaseItem, mBtn, mSelectedIcon, mRedPoint)
    OPTIONAL_FIELDS(SevenDayButton, mNormalColor, nSelectColor)
public:
    Slot<> OnClickBtn;

    void SetRedPoint(bool shown);

    void Awake() override;

protected:
    Color Select(bool selected);  // returns the colour for the button's texts

private:
    void ClickBtn();

    Ref<Button> mBtn;
    Ref<Node> mSelectedIcon, mRedPoint;
    Color mNormalColor{1}, nSelectColor{1};
};

// Selects a day.
class UI_SevenActivityDayBtnItem : public SevenDayButton {
    FIELDS(UI_SevenActivityDayBtnItem, SevenDayButton, mDayTitle, mDayName)
public:
    void SetDay(int day);
    void SetSelected(bool selected);

private:
    Ref<Text> mDayTitle, mDayName;
};

// Selects a kind of task.
class UI_SevenActivityTagBtnItem : public SevenDayButton {
    FIELDS(UI_SevenActivityTagBtnItem, SevenDayButton, mTagName)
public:
    void SetTag(int tag);
    void SetSelected(bool selected);

private:
    Ref<Text> mTagName;
};

// A reward box beside the progress bar. A click collects its rewards, or lists them if they can't be collected.
class UI_SevenPointBoxItem : public UIBaseItem {
    FIELDS(UI_SevenPointBoxItem, UIBaseItem, mPoint, mBoxBtn, mAlreadyGetIcon, mEffectRoot)
public:
    void SetUI(Ref<UI_SevenActivityPanel> panel, Shared<SevenBoxData> box, int points);

    void Awake() override;

private:
    void ClickBox();

    Ref<UI_SevenActivityPanel> mPanel;
    Shared<SevenBoxData> mData;
    Ref<Text> mPoint;
    Ref<Button> mBoxBtn;
    Ref<Image> mAlreadyGetIcon;
    Ref<Node> mEffectRoot;
};
