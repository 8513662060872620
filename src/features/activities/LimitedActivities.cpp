#include "features/activities/LimitedActivities.h"

#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"

template struct Registered<UI_ActivityTaskItem>;  // it has nothing of its own that would do so

static enumActivityLimitType ViewOf(const ActivityData& activity) {
    switch (PageOf(activity)) {
        case ActivityWinType::SaleWin:
        case ActivityWinType::BuyWithDiamond: return enumActivityLimitType::BuyActivity;
        case ActivityWinType::Exchange:
        case ActivityWinType::EquipExchange: return enumActivityLimitType::Substitution;
        case ActivityWinType::ShopWin:
        case ActivityWinType::ShopWithItem: return enumActivityLimitType::ItemBuyActivity;
        case ActivityWinType::None: return enumActivityLimitType::None;
        default: return enumActivityLimitType::Task;
    }
}

// ---- The panel
void UI_ActivityLimitPanel::Start() {
    HOTFIX(Start);
    if (!mInstance) mInstance = this;
    RefreshRightUIShow(0);
    InitActivityItem();
}
void UI_ActivityLimitPanel::SelectActivityGuild(int id) {
    HOTFIX(SelectActivityGuild, id);
    m_SelectActivityGuild = id;
    OnGetSelectedActivity.Raise(id);
    const auto activity = FindActivity(id);
    RefreshRightUIShow(static_cast<int>(activity ? ViewOf(*activity) : enumActivityLimitType::None) - 1);
    RefreshBuyActivityData();
}
void UI_ActivityLimitPanel::RefreshRightUIShow(int Type) {
    HOTFIX(RefreshRightUIShow, Type);
    for (int place = 0; const Ref<Node>& view : {m_BuyActivityObj, m_SubstitutionObj, m_TaskActivityObj, m_ItemBuyObj}) view->SetActive(place++ == Type);
}
void UI_ActivityLimitPanel::InitActivityItem() {
    HOTFIX(InitActivityItem);
    m_ids = ActivityEntries(ActivityType::Limit);
    m_LeftLoopListView->Init(static_cast<int>(m_ids.size()), {this, &UI_ActivityLimitPanel::OnGetLeftActivitiesByIndex});
}
void UI_ActivityLimitPanel::RefreshBuyActivityData() {
    HOTFIX(RefreshBuyActivityData);
    const auto activity = FindActivity(m_SelectActivityGuild);
    const auto view = activity ? ViewOf(*activity) : enumActivityLimitType::None;
    const bool sells = view == enumActivityLimitType::BuyActivity || view == enumActivityLimitType::ItemBuyActivity;
    m_RightItemLoopListView->Init(sells ? static_cast<int>(activity->mTasks.size()) : 0, {this, &UI_ActivityLimitPanel::OnGetActivityTaskByIndex});
}
Ref<Component> UI_ActivityLimitPanel::OnGetLeftActivitiesByIndex(LoopList& list, int index) {
    HOTFIX(OnGetLeftActivitiesByIndex, list, index);
    const auto activity = FindActivity(m_ids.at(static_cast<std::size_t>(index)));
    if (!activity) return {};
    auto row = list.NewRow<UI_ActivityItem>("ActivityItemLine");
    row->SetItemData(*activity);
    return row;
}
Ref<Component> UI_ActivityLimitPanel::OnGetActivityTaskByIndex(LoopList& list, int index) {
    HOTFIX(OnGetActivityTaskByIndex, list, index);
    const auto activity = FindActivity(m_SelectActivityGuild);
    if (!activity || index >= static_cast<int>(activity->mTasks.size())) return {};
    auto row = list.NewRow<UI_ActivityTaskItem>("ActivityTaskLine");
    row->SetUI(activity->mTabId, *activity->mTasks[static_cast<std::size_t>(index)], PageOf(*activity) != ActivityWinType::SaleWin);
    return row;
}

// ---- An activity
void UI_ActivityItem::Awake() {
    HOTFIX(Awake);
    m_ItemBtn->onClick.Subscribe(this, &UI_ActivityItem::SelectedItem);
    mPanel->OnGetSelectedActivity.Subscribe(this, &UI_ActivityItem::SetSelectState);
}
void UI_ActivityItem::SetItemData(const ActivityData& activity) {
    HOTFIX(SetItemData, activity);
    SetUITimer(m_id, {});  // the row may have shown another one
    m_id = activity.mTabId;
    m_ItemName->text = activity.mName;
    m_Time->SetActive(activity.mRemaingTime > 0);
    m_Icon->SetActive(!activity.mActivityBtnIcon.empty());
    SetImageSprite(m_Icon, activity.mActivityBtnIcon, false);
    ShowCountdown(m_id, m_Time);
    SetSelectState(mPanel->m_SelectActivityGuild);
}
void UI_ActivityItem::SetSelectState(int selected) {
    HOTFIX(SetSelectState, selected);
    m_SelectBg->SetActive(selected == m_id);
}
void UI_ActivityItem::SelectedItem() {
    HOTFIX(SelectedItem);
    mPanel->SelectActivityGuild(m_id);
}
