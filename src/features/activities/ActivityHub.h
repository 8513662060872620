#pragma once
#include "features/activities/Activities.h"
#include "ui/UIBaseForm.h"

struct GroupAlpha;

// The activity window. Its tabs switch between three lists of activities. The buttons on the left select an activity of the
// current list. The page beside them shows the selected activity.
class UI_WonderfulActivityPanel : public UIBaseForm {
    FIELDS(UI_WonderfulActivityPanel, UIBaseForm, mTags, WonderRedp, LimitRedp, MonthRedp, mLoopListView, mNoActivityObj,
           mActivityTitle, mDesc3, mDesc4, mDesc5, mCloseBtn, mShopBtn, mShopBk)
    OPTIONAL_FIELDS(UI_WonderfulActivityPanel, mCurActivityType, mSelectedActivityTabId)
public:
    ActivityType mCurActivityType = ActivityType::Limit;
    int mSelectedActivityTabId = 0;  // id of an activity or a fixed entry; 0: none
    Event<ActivityWinType> OnClickTag;  // shows this page and hides the others; raised again when the activity changes
    Event<int> CallSelectedFunc;  // tells the buttons which id is selected
    Event<int> OnTime;  // raised with an activity's id every second of its countdown
    Event<int, int> OnExchanged;  // activity id and task id of a completed exchange

    void Select(int id);
    Shared<ActivityData> SelectedActivity() const;  // null for fixed entries and activities that have left the list

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnDisplay() override;
    void OnReconnect() override;

    void ClickAddGold();
    void ClickAddDiamond();

private:
    void OnFirstPurchase();
    void ClickToggle(int type);
    void UpdateScrollData();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void ShowPage();
    void ShowTime(std::int64_t seconds, std::int64_t id);
    void CheckRedPoint();
    void ClickShopBtn();

    std::array<Ref<Toggle>, 3> mTags;  // indexed by ActivityType
    Ref<Image> WonderRedp, LimitRedp, MonthRedp;
    Ref<LoopList> mLoopListView;
    Ref<Node> mNoActivityObj;
    Ref<Text> mActivityTitle, mDesc3, mDesc4, mDesc5;
    Ref<Button> mCloseBtn, mShopBtn;
    Ref<GroupAlpha> mShopBk;
    std::vector<int> m_entryIds;  // the entries of the current list, in the order of their buttons
};
