/*
 * Keeps the id of the selected activity, announces a selection to subscribers and switches between
 * four views, the first of which is shown at the start.
 */
#include "features/activities/LimitedActivities.h"

#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"

// Registers the classes that are used by templates only.
template struct Registered<UI_ActivityItem>;
template struct Registered<UI_ActivityTaskItem>;

void UI_ActivityLimitPanel::Start() {
    HOTFIX(Start);
    // A panel that starts while the instance is set leaves it alone.
    if (!mInstance) mInstance = this;
    RefreshRightUIShow(0);
}

void UI_ActivityLimitPanel::SelectActivityGuild(int id) {
    HOTFIX(SelectActivityGuild, id);
    // Stored before the event is raised, so a handler that reads the field finds the new id.
    m_SelectActivityGuild = id;
    OnGetSelectedActivity.Raise(id);
}

void UI_ActivityLimitPanel::RefreshRightUIShow(int Type) {
    HOTFIX(RefreshRightUIShow, Type);
    m_BuyActivityObj->SetActive(Type == 0);
    m_SubstitutionObj->SetActive(Type == 1);
    m_TaskActivityObj->SetActive(Type == 2);
    m_ItemBuyObj->SetActive(Type == 3);
}
