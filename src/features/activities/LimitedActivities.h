#pragma once
#include "platform/base/Event.h"
#include "ui/UIBaseItem.h"

// What runs for a limited time, for templates and patches that want it in a window of their own: a view for each kind, of which
// one is seen, and the chosen activity. Whoever uses the panel fills its lists with the rows below; the client's own window is
// the activities' hub.
enum class enumActivityLimitType { None, BuyActivity, Substitution, Task, ItemBuyActivity };
class UI_ActivityLimitPanel : public Component {
    FIELDS(UI_ActivityLimitPanel, Component, m_LeftLoopListView, m_RightItemLoopListView, m_BuyActivityObj, m_SubstitutionObj,
           m_TaskActivityObj, m_ItemBuyObj)
    OPTIONAL_FIELDS(UI_ActivityLimitPanel, m_SelectActivityGuild)
public:
    static inline Ref<UI_ActivityLimitPanel> mInstance;
    Event<int> OnGetSelectedActivity;  // that one was chosen
    int m_SelectActivityGuild = 0;
    Ref<LoopList> m_LeftLoopListView, m_RightItemLoopListView;  // the activities; what the chosen one offers

    void SelectActivityGuild(int id);
    void RefreshRightUIShow(int Type);  // the view of that place, from 0; of any other none

    void Start() override;

private:
    Ref<Node> m_BuyActivityObj, m_SubstitutionObj, m_TaskActivityObj, m_ItemBuyObj;
};

class UI_ActivityItem : public UIBaseItem {  // an activity
    FIELDS(UI_ActivityItem, UIBaseItem, m_ItemName, m_Time, m_Icon, m_SelectBg, m_ItemBtn)
public:
    Ref<Text> m_ItemName, m_Time;
    Ref<Image> m_Icon, m_SelectBg;
    Ref<Button> m_ItemBtn;
};
class UI_ActivityTaskItem : public UIBaseItem {  // what it offers
    FIELDS(UI_ActivityTaskItem, UIBaseItem, m_BuyBtn)
    OPTIONAL_FIELDS(UI_ActivityTaskItem, m_CurrentIndex)
public:
    Ref<Button> m_BuyBtn;
    int m_CurrentIndex = 0;
};
