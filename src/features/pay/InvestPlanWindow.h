/*
 * Lays out a form with two lists, one for the buttons of the investment plans and one for the
 * tasks of the selected plan, together with the row types for both. A plan button passes clicks on
 * through a slot that carries an int, while a task row has its own handler for collecting the
 * reward. The form keeps the selected id and the current tasks as state, since its list callbacks
 * receive just a list and an index.
 */
#pragma once
#include "data/records/InvestPlanRecords.h"
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

// A forward declaration is enough here, because the task row holds the cells through Ref. Code
// that uses a cell's members has to include its full definition.
class UI_WonderfulActivityItemCell;

// The window with the investment plans, which are bought for money and have a reward for each of their tasks.
class UI_InvestPlanPanel : public UIBaseForm {
    FIELDS(UI_InvestPlanPanel, UIBaseForm, mBanner, mCloseBtn, mBuyBtn, mAlreadyBuyBtn, mTitle, mDesc1, mDesc2, mDesc3,
           mBuyBtnText, mAlreadyBuyBtnText, mBtnItemView, mTaskItemView)
    OPTIONAL_FIELDS(UI_InvestPlanPanel, mSelectPlanId)
public:
    int SelectPlanId() const;
    void SelectPlan(int planId);
    void UpdateBtns();

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;

private:
    void RestoreSelection();
    void ShowPlan(const InvestPlanData& plan);
    void ClickPlan(int planId);
    void ClickBuy();
    void EnableBuyButton();
    Ref<Component> GetPlan(LoopList& list, int index);
    Ref<Component> GetTask(LoopList& list, int index);

    Ref<Image> mBanner;
    Ref<Button> mCloseBtn, mBuyBtn, mAlreadyBuyBtn;
    Ref<Text> mTitle, mDesc1, mDesc2, mDesc3, mBuyBtnText, mAlreadyBuyBtnText;
    Ref<LoopList> mBtnItemView, mTaskItemView;
    // Shared handles to the task records, not copies of them.
    std::vector<Shared<InvestPlanTaskData>> mCurPlanTasks;
    // 0 until a plan has been selected.
    int mSelectPlanId = 0;
};

// The button that selects a plan.
class UI_InvestPlanBtnItem : public UIBaseItem {
    FIELDS(UI_InvestPlanBtnItem, UIBaseItem, mBtn, mLightImg, mRedPoint, mNameLabel, mNameLabel2)
    OPTIONAL_FIELDS(UI_InvestPlanBtnItem, mPlanId)
public:
    Slot<int> OnClickBtn;

    void SetUI(Shared<InvestPlanData> plan, bool selected);

    void Awake() override;

private:
    void ClickBtn();

    Ref<Button> mBtn;
    Ref<Image> mLightImg, mRedPoint;
    Ref<Text> mNameLabel, mNameLabel2;
    int mPlanId = 0;
};

// A task of the selected plan, with its reward.
class UI_InvestPlanTaskItem : public UIBaseItem {
    FIELDS(UI_InvestPlanTaskItem, UIBaseItem, mAvaliableBtn, mDisableBtn, mAvaliableBtnLabel, mDisableBtnLabel, mDescLabel,
           mProgressLabel, mItems)
    OPTIONAL_FIELDS(UI_InvestPlanTaskItem, mTaskId)
public:
    void SetUI(Shared<InvestPlanTaskData> task);

    void Awake() override;

private:
    void ClickReceive();

    Shared<InvestPlanTaskData> mData;
    int mTaskId = 0;
    Ref<Button> mAvaliableBtn, mDisableBtn;
    Ref<Text> mAvaliableBtnLabel, mDisableBtnLabel, mDescLabel, mProgressLabel;
    // The fixed size limits a task row to four reward cells.
    std::array<Ref<UI_WonderfulActivityItemCell>, 4> mItems;
};
