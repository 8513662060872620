#pragma once
#include "features/activities/ActivityTab.h"

class UI_HeroHeadGridItem;
class UI_WonderfulActivityItemCell;

// The pages in this file show the progress of tasks. There is nothing to collect: the server sends the rewards when a task is
// completed.

// Tasks of all kinds.
class UI_WonderfulActivityTaskWin : public UI_ActivityTab {
    FIELDS(UI_WonderfulActivityTaskWin, UI_ActivityTab)
public:
    UI_WonderfulActivityTaskWin() : UI_ActivityTab({ActivityWinType::TaskWin}) {}

protected:
    Ref<Component> GetTaskRow(LoopList& list, const ActivityTaskData& task) override;
};

class UI_WonderfulActivityTaskItem : public UIBaseItem {
    FIELDS(UI_WonderfulActivityTaskItem, UIBaseItem, mItems, mSlider, mSliderNum, mTaskDesc)
public:
    void SetUI(const ActivityTaskData& task);

    void Awake() override;

private:
    std::array<Ref<UI_WonderfulActivityItemCell>, 4> mItems;
    Ref<Slider> mSlider;
    Ref<Text> mSliderNum, mTaskDesc;
};

// Tasks to fuse heroes.
class UI_WonderfulActivityFusionTaskWin : public UI_ActivityTab {
    FIELDS(UI_WonderfulActivityFusionTaskWin, UI_ActivityTab)
public:
    UI_WonderfulActivityFusionTaskWin() : UI_ActivityTab({ActivityWinType::FusionTask}) {}

protected:
    Ref<Component> GetTaskRow(LoopList& list, const ActivityTaskData& task) override;
};

class UI_WonderfulActivityFusionTaskItem : public UIBaseItem {
    FIELDS(UI_WonderfulActivityFusionTaskItem, UIBaseItem, mItems, mItemDesc, mTaskNum, mTaskDesc)
public:
    void SetUI(const ActivityTaskData& task);

    void Awake() override;

private:
    std::array<Ref<UI_WonderfulActivityItemCell>, 4> mItems;
    Ref<Text> mItemDesc, mTaskNum, mTaskDesc;
};

// Tasks to summon heroes.
class UI_WonderfulActivityCallWin : public UI_ActivityTab {
    FIELDS(UI_WonderfulActivityCallWin, UI_ActivityTab)
public:
    UI_WonderfulActivityCallWin() : UI_ActivityTab({ActivityWinType::CallHeroWin}) {}

protected:
    Ref<Component> GetTaskRow(LoopList& list, const ActivityTaskData& task) override;
};

class UI_WonderfulActivityCallItem : public UIBaseItem {
    FIELDS(UI_WonderfulActivityCallItem, UIBaseItem, mHead, mItems)
public:
    void SetUI(const ActivityTaskData& task);

    void Awake() override;

private:
    Ref<UI_HeroHeadGridItem> mHead;
    std::array<Ref<UI_WonderfulActivityItemCell>, 4> mItems;  // filled from the end: unused cells come first
};
