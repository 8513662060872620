#pragma once
#include "platform/base/Event.h"
#include "ui/UIBaseItem.h"

// Not used by the client; kept for patches.
enum class enumActivityLimitType { None, BuyActivity, Substitution, Task, ItemBuyActivity };

// A panel for limited-time activities. The client itself shows them in UI_WonderfulActivityPanel; this panel is for templates and
// patches that need a window of their own. It keeps the selected activity and shows one of four views. The template or patch
// fills the lists with the rows below.
class UI_ActivityLimitPanel : public Component {
    FIELDS(UI_ActivityLimitPanel, Component, m_LeftLoopListView, m_RightItemLoopListView, m_BuyActivityObj, m_SubstitutionObj,
           m_TaskActivityObj, m_ItemBuyObj)
    OPTIONAL_FIELDS(UI_ActivityLimitPanel, m_SelectActivityGuild)
public:
    static inline Ref<UI_ActivityLimitPanel> mInstance;
    Event<int> OnGetSelectedActivity;  // raised with the id of the selected activity
    int m_SelectActivityGuild = 0;
    Ref<LoopList> m_LeftLoopListView;  // the activities
    Ref<LoopList> m_RightItemLoopListView;  // the offers of the selected activity

    void SelectActivityGuild(int id);
    void RefreshRightUIShow(int Type);  // shows the view with this index, from 0; any other value hides all

    void Start() override;

private:
    Ref<Node> m_BuyActivityObj, m_SubstitutionObj, m_TaskActivityObj, m_ItemBuyObj;
};

class UI_ActivityItem : public UIBaseItem {  // row of an activity
    FIELDS(UI_ActivityItem, UIBaseItem, m_ItemName, m_Time, m_Icon, m_SelectBg, m_ItemBtn)
public:
    Ref<Text> m_ItemName, m_Time;
    Ref<Image> m_Icon, m_SelectBg;
    Ref<Button> m_ItemBtn;
};

class UI_ActivityTaskItem : public UIBaseItem {  // row of an offer
    FIELDS(UI_ActivityTaskItem, UIBaseItem, m_BuyBtn)
    OPTIONAL_FIELDS(UI_ActivityTaskItem, m_CurrentIndex)
public:
    Ref<Button> m_BuyBtn;
    int m_CurrentIndex = 0;
};
