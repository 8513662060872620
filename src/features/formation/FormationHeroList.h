#pragma once
#include "ui/team/TeamHeroes.h"

// A hero to choose from. For the expedition also shows the health that the hero has left.
class UI_FormationHeroListItem : public UI_TeamHeroItem {
    FIELDS(UI_FormationHeroListItem, UI_TeamHeroItem, mHpSlider)
public:
    void SetItemUI(Shared<S_Role> role, int index) override;
    bool CanFight() const override { return !mGrayState; }

private:
    void NameForGuide(int index);

    Ref<Slider> mHpSlider;
    bool mGrayState = false;  // dead in the expedition
};
