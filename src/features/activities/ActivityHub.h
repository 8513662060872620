#pragma once
#include "features/activities/Activities.h"
#include "ui/UIBaseForm.h"

struct GroupAlpha;

// The server's activities, in three lists. Of the chosen list there is a button for each on the left, and beside them the page
// that fits the chosen one.
class UI_WonderfulActivityPanel : public UIBaseForm {
    FIELDS(UI_WonderfulActivityPanel, UIBaseForm, mTags, WonderRedp, LimitRedp, MonthRedp, mLoopListView, mNoActivityObj,
           mActivityTitle, mDesc3, mDesc4, mDesc5, mCloseBtn, mShopBtn, mShopBk)
    OPTIONAL_FIELDS(UI_WonderfulActivityPanel, mCurActivityType, mSelectedActivityTabId)
public:
    ActivityType mCurActivityType = ActivityType::Limit;
    int mSelectedActivityTabId = 0;  // or that of an entry that is always there; 0: none
    Event<ActivityWinType> OnClickTag;  // that page shows the selected activity, all others hide; also after each change of it
    Event<int> CallSelectedFunc;  // for the buttons: the selected one
    Event<int> OnTime;  // a second of that activity's countdown has passed
    Event<int, int> OnExchanged;  // the exchange of that activity and task was made

    void Select(int id);
    Shared<ActivityData> SelectedActivity() const;  // empty once it has left the list

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnAmounts() override;
    void OnDisplay() override;
    void OnReconnect() override;

    void ClickAddGold();
    void ClickAddDiamond();

private:
    void LeaveFirstPay();
    void ClickToggle(int type);
    void ShowList();
    Ref<Component> GetButton(LoopList& list, int index);
    void ShowPage();
    void ShowTime(std::int64_t seconds, std::int64_t id);
    void CheckRedPoint();
    void ClickShopBtn();

    std::array<Ref<Toggle>, 3> mTags;  // by ActivityType
    Ref<Image> WonderRedp, LimitRedp, MonthRedp;
    Ref<LoopList> mLoopListView;
    Ref<Node> mNoActivityObj;
    Ref<Text> mActivityTitle, mDesc3, mDesc4, mDesc5;
    Ref<Button> mCloseBtn, mShopBtn;
    Ref<GroupAlpha> mShopBk;
    std::vector<int> m_ids;  // of the buttons
};
