#pragma once
#include "data/tables/HeroTables.h"
#include "platform/scene/Component.h"

struct Button;
struct Image;
class UI_HeroTogsControl;

// A toggle for each camp, beside a list of heroes: one of them or none may be chosen.
//
//     mCamps->OnCamp = {this, &UI_HeroPanel::ChooseCamp};  // answers with mCamps->SetCampType(camp)
class UI_HeroTogBtn : public Component {
    FIELDS(UI_HeroTogBtn, Component, mControl, m_TogBtn, m_SelectedSign)
    OPTIONAL_FIELDS(UI_HeroTogBtn, m_CurCamp)
public:
    CampTypeEnum m_CurCamp = CampTypeEnum::None;
    void SetState(CampTypeEnum camp);  // the mark: that camp is chosen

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
    std::array<Ref<UI_HeroTogBtn>, 6> mToggles;  // by camp
    Slot<CampTypeEnum> OnCamp;  // None: the chosen one was pressed again
    CampTypeEnum m_CampType() const { return _camptype; }
    void SetCampType(CampTypeEnum camp);  // only shows it
    void Press(CampTypeEnum camp);

    void Awake() override;

private:
    CampTypeEnum _camptype = CampTypeEnum::None;
};
