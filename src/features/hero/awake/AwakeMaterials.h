#pragma once
#include "features/hero/HeroPage.h"

class HeroMaterialList;

// Lists the player's heroes that fit the selected slot of a star-up.
class UI_FliterRoleAwakeMatWin : public HeroPage {
    FIELDS(UI_FliterRoleAwakeMatWin, HeroPage, mCloseBtn, mSelectedBtn, mMaterials)
public:
    UI_FliterRoleAwakeMatWin() : HeroPage(HeroView::StarUpMaterials, {}) {}

    void OpenWin() override;
    void RefreshWin(HeroView view) override;

    void Awake() override;

private:
    bool RoleFit(const S_Role& hero) const;
    bool IsInOtherSlot(const S_Role& hero) const;
    void ClickSelectedBtn();

    Ref<Button> mCloseBtn, mSelectedBtn;
    Ref<HeroMaterialList> mMaterials;
};
