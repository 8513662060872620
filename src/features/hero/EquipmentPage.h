#pragma once
#include "features/hero/HeroPage.h"

class UI_RoleWearCell;
class UI_RoleWearCrystalCell;

// Shows the hero's equipment. When the player fills all slots at once, the server chooses the items.
class UI_HeroEquipWin : public HeroPage {
    FIELDS(UI_HeroEquipWin, HeroPage, mOneKeyTakeOffBtn, mOneKeyPutOnBtn, mNeedOpenLevel, mCrystalCell, mWearCells)
public:
    UI_HeroEquipWin() : HeroPage(HeroView::Equipment, {HeroView::Chooser, HeroView::Crystal, HeroView::Comments}) {}

    void OpenWin() override;
    void RefreshWin(HeroView view) override;

    void Awake() override;

private:
    void QuestRoleTakeoffEquipOneKey();
    void QuestRolePutonEquipOneKey();

    Ref<Button> mOneKeyTakeOffBtn, mOneKeyPutOnBtn;
    Ref<Text> mNeedOpenLevel;  // the level that unlocks the crystal's slot
    Ref<UI_RoleWearCrystalCell> mCrystalCell;
    std::array<Ref<UI_RoleWearCell>, 5> mWearCells;
};
