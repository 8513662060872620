#include "features/hero/EquipmentChooser.h"

#include "features/hero/HeroWindow.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/tips/DetailsTips.h"

void UI_FliterEquipWin::Awake() {
    HOTFIX(Awake);
    HeroPage::Awake();
    mCloseBtn->onClick.Subscribe(this, &UI_FliterEquipWin::CloseWin);
}

void UI_FliterEquipWin::OpenWin() {
    HOTFIX(OpenWin);
    HeroPage::OpenWin();
    const int count = static_cast<int>(mPanel->mFliterItems.size());
    mNoItemsSprite->SetActive(count == 0);
    mLoopListView->InitCells<UI_ItemCell>(count, 5, "FliterEquipmentItemPrefab", {this, &UI_FliterEquipWin::FillCell});
    mLoopListView->MoveTo(0);
}

void UI_FliterEquipWin::RefreshWin(HeroView view) {
    HOTFIX(RefreshWin, view);
    if (view == HeroView::Equipment) CloseWin();  // the worn items may have changed
}

void UI_FliterEquipWin::FillCell(UI_ItemCell& cell, int index) {
    HOTFIX(FillCell, cell, index);
    const S_Item& item = *mPanel->mFliterItems.at(static_cast<std::size_t>(index));
    cell.OnSelectedItem = {this, &UI_FliterEquipWin::ClickItem};
    cell.SetItemUI(item.m_data, item.m_num, true);
}

// ---- The player's actions
void UI_FliterEquipWin::ClickItem(int tabId) {
    HOTFIX(ClickItem, tabId);
    if (tabId < 1) return;
    mSelectedItemTabId = tabId;
    enum : int { kWear = 5001, kReplace = 5128 };  // captions
    const Slot<> putOn(this, &UI_FliterEquipWin::SendPutOnQuest);
    const int worn = mPanel->mSelectedItemTabId;
    if (worn == 0)
        UIManager::ShowUIForms(UIFormConst::DetailsTips, {DetailsTips::ItemForHero, tabId, mPanel->RoleGuid(), kWear, putOn});
    else UIManager::ShowUIForms(UIFormConst::CompareItemTip, {0, worn, tabId, mPanel->mSelectedRole(), kReplace, putOn});
}

void UI_FliterEquipWin::SendPutOnQuest() {
    HOTFIX(SendPutOnQuest);
    NetGameManager::sendmsg(GAME_MSG_ID::WEAREQUIP, {{"heroId", mPanel->RoleGuid()}, {"tabId", mSelectedItemTabId}});
}
