/*
 * Passes the press of a toggle to its control, which reports the new choice to OnCamp. The marks
 * do not change until the receiver calls SetCampType, so it can also refuse a choice.
 */
#include "ui/cells/CampToggles.h"

#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"

void UI_HeroTogBtn::Awake() {
    HOTFIX(Awake);
    m_TogBtn->onClick.Subscribe(this, &UI_HeroTogBtn::ClickTogEvent);
    m_SelectedSign->SetActive(false);
}

void UI_HeroTogBtn::ClickTogEvent() {
    HOTFIX(ClickTogEvent);
    mControl->Press(m_CurCamp);
}

void UI_HeroTogBtn::SetState(CampTypeEnum camp) {
    HOTFIX(SetState, camp);
    m_SelectedSign->SetActive(camp == m_CurCamp);
}

void UI_HeroTogsControl::Awake() {
    HOTFIX(Awake);
    // The position decides the camp: the first toggle gets 1, the sixth 6.
    for (std::size_t i = 0; i < mToggles.size(); ++i) mToggles[i]->m_CurCamp = static_cast<CampTypeEnum>(i + 1);
}

void UI_HeroTogsControl::SetCampType(CampTypeEnum camp) {
    HOTFIX(SetCampType, camp);
    _camptype = camp;
    for (const Ref<UI_HeroTogBtn>& toggle : mToggles) toggle->SetState(camp);
}

void UI_HeroTogsControl::Press(CampTypeEnum camp) {
    HOTFIX(Press, camp);
    EventSystem::IgnoreSecondTap();  // a second tap would clear the filter again
    OnCamp.Call(camp == _camptype ? CampTypeEnum::None : camp);
}
