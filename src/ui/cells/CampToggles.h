#pragma once
#include "data/tables/HeroTables.h"
#include "platform/scene/Component.h"

struct Button;
struct Image;
class UI_HeroTogsControl;

// Toggles that filter a list of heroes by camp. One camp or none can be selected.
//
//     mCamps->OnCamp = {this, &UI_HeroPanel::ChooseCamp};  // which calls mCamps->SetCampType(camp)
class UI_HeroTogBtn : public Component {
    FIELDS(UI_HeroTogBtn, Component, mControl, m_TogBtn, m_SelectedSign)
    OPTIONAL_FIELDS(UI_HeroTogBtn, m_CurCamp)
public:
    CampTypeEnum m_CurCamp = CampTypeEnum::None;
    void SetState(CampTypeEnum camp);  // marks the toggle if `camp` is its own

    void Awake() override;

private:
    void ClickTogEvent();

    Ref<UI_HeroTogsControl> mControl;
    Ref<Button> m_TogBtn;
    Ref<Image> m_SelectedSign;
};

class UI_HeroTogsControl : public Component {
    FIELDS(UI_HeroTogsControl, Component, mToggles)
public:
    std::array<Ref<UI_HeroTogBtn>, 6> mToggles;  // in the order of CampTypeEnum
    Slot<CampTypeEnum> OnCamp;  // None: the selected camp was pressed again
    CampTypeEnum m_CampType() const { return _camptype; }
    void SetCampType(CampTypeEnum camp);  // only updates the toggles, without calling OnCamp
    void Press(CampTypeEnum camp);

    void Awake() override;

private:
    CampTypeEnum _camptype = CampTypeEnum::None;
};
