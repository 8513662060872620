#pragma once
#include "features/activities/SaleTab.h"

class UI_ActivityLimitPanel;

// What runs for a limited time, for templates and patches that want it in a window of their own: the activities on the left,
// beside them the view that fits the chosen one, and what it sells.
enum class enumActivityLimitType { None, BuyActivity, Substitution, Task, ItemBuyActivity };
class UI_ActivityLimitPanel : public Component {
    FIELDS(UI_ActivityLimitPanel, Component, m_LeftLoopListView, m_RightItemLoopListView, m_BuyActivityObj, m_SubstitutionObj, m_TaskActivityObj,
           m_ItemBuyObj)
    OPTIONAL_FIELDS(UI_ActivityLimitPanel, m_SelectActivityGuild)
public:
    static inline Ref<UI_ActivityLimitPanel> mInstance;
    Event<int> OnGetSelectedActivity;  // that one was chosen
    int m_SelectActivityGuild = 0;

    void SelectActivityGuild(int id);
    void RefreshRightUIShow(int Type);  // the view of that place, from 0; of any other none

    // Both show the player's state, and whoever uses the panel calls them when that has changed.
    void InitActivityItem();
    void RefreshBuyActivityData();

    void Start() override;

private:
    Ref<Component> OnGetLeftActivitiesByIndex(LoopList& list, int index);
    Ref<Component> OnGetActivityTaskByIndex(LoopList& list, int index);

    Ref<LoopList> m_LeftLoopListView, m_RightItemLoopListView;
    Ref<Node> m_BuyActivityObj, m_SubstitutionObj, m_TaskActivityObj, m_ItemBuyObj;
    std::vector<int> m_ids;  // of the activities
};

class UI_ActivityItem : public UIBaseItem {
    FIELDS(UI_ActivityItem, UIBaseItem, m_ItemName, m_Time, m_Icon, m_SelectBg, m_ItemBtn, mPanel)
public:
    void SetItemData(const ActivityData& activity);
    void SetSelectState(int selected);

    void Awake() override;

private:
    void SelectedItem();

    Ref<Text> m_ItemName, m_Time;
    Ref<Image> m_Icon, m_SelectBg;
    Ref<Button> m_ItemBtn;
    Ref<UI_ActivityLimitPanel> mPanel;
    int m_id = 0;
};

class UI_ActivityTaskItem : public UI_WonderfulActivitySaleItem {
    FIELDS(UI_ActivityTaskItem, UI_WonderfulActivitySaleItem)
};
