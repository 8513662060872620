#pragma once
#include "features/hero/HeroPage.h"

// Lists the player's items that fit the selected equipment slot.
class UI_FliterEquipWin : public HeroPage {
    FIELDS(UI_FliterEquipWin, HeroPage, mCloseBtn, mNoItemsSprite, mLoopListView)
public:
    UI_FliterEquipWin() : HeroPage(HeroView::Chooser, {HeroView::Comments}) {}

    void OpenWin() override;
    void RefreshWin(HeroView view) override;

    void Awake() override;

private:
    void FillCell(UI_ItemCell& cell, int index);
    void ClickItem(int tabId);
    void SendPutOnQuest();

    Ref<Button> mCloseBtn;
    Ref<Image> mNoItemsSprite;
    Ref<LoopList> mLoopListView;
    int mSelectedItemTabId = 0;
};
