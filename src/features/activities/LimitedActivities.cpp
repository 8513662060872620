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
    if (!mInstance) mInstance = this;
    RefreshRightUIShow(0);
}

void UI_ActivityLimitPanel::SelectActivityGuild(int id) {
    HOTFIX(SelectActivityGuild, id);
    m_SelectActivityGuild = id;
    OnGetSelectedActivity.Raise(id);
}

void UI_ActivityLimitPanel::RefreshRightUIShow(int Type) {
    HOTFIX(RefreshRightUIShow, Type);
    for (int index = 0; const Ref<Node>& view : {m_BuyActivityObj, m_SubstitutionObj, m_TaskActivityObj, m_ItemBuyObj})
        view->SetActive(index++ == Type);
}
