#pragma once
#include "features/hero/HeroPage.h"

class UI_RoleWearCell;
class UI_RoleWearCrystalCell;

// What the hero wears. The server chooses when all places are to be filled at once.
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
    Ref<Text> mNeedOpenLevel;  // of the crystal's place
    Ref<UI_RoleWearCrystalCell> mCrystalCell;
    std::array<Ref<UI_RoleWearCell>, 5> mWearCells;
};
