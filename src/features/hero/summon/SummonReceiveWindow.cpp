/*
 * Fills a scrolling pop-up with received heroes or items. SetUI packs the two lists and the flag
 * into the form's arguments, OnInitedData unpacks them in the same order, and the loop list then
 * asks FillCell for each cell by its index. The flag holds for the whole list and decides which
 * SetItem of the cell is used.
 */
#include "features/hero/summon/SummonReceiveWindow.h"

#include "data/PlayerData.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCells.h"
#include "ui/cells/UI_HeroHeadGridItem.h"
#include "ui/tips/Role1LevelInfoTip.h"

void CallReceiveWin::SetUI(std::vector<int> tabIds, std::vector<int> nums, bool isRole) {
    HOTFIX_STATIC(CallReceiveWin, SetUI, tabIds, nums, isRole);
    UIManager::ShowUIForms(UIFormConst::CallResWin, {tabIds, nums, isRole});
}

void CallReceiveWin::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_CloseBtn->onClick.Subscribe(this, &CallReceiveWin::CloseUIForm);
    mBtnDesc->text = Show(5063);
}

void CallReceiveWin::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // Without arguments the window shows its former lists again.
    if (!data.empty()) {
        mReceivedTabIds = data.at(0).As<std::vector<int>>();
        mReceivedNums = data.at(1).As<std::vector<int>>();
        mIsRole = data.at(2).As<bool>();
    }
    UpdateScrollData();
}

void CallReceiveWin::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    // The shorter list sets the number of cells, which keeps the indices valid in both: 5 ids with
    // 4 amounts give 4 cells.
    const int count = static_cast<int>(std::min(mReceivedTabIds.size(), mReceivedNums.size()));
    mLoopListView->InitCells<UI_ChipMixRoleItem>(count, 3, "ChipMixRoleItemPrefab", {this, &CallReceiveWin::FillCell});
    mLoopListView->MoveTo(0);
}

void CallReceiveWin::FillCell(UI_ChipMixRoleItem& cell, int index) {
    HOTFIX(FillCell, cell, index);
    const int id = mReceivedTabIds.at(static_cast<std::size_t>(index));
    const int amount = mReceivedNums.at(static_cast<std::size_t>(index));
    // The list has only table ids, so a role is created for display. If that yields null, SetItem
    // hides the cell.
    if (mIsRole) cell.SetItem(Player().CreateRole(id, 1, 0, false), amount);
    else cell.SetItem(id, amount);
}

void UI_ChipMixRoleItem::Awake() {
    HOTFIX(Awake);
    mHead->OnSelectedItem = {this, &UI_ChipMixRoleItem::ShowInfo};
}

void UI_ChipMixRoleItem::ShowInfo(const Shared<S_Role>& hero) {
    HOTFIX(ShowInfo, hero);
    Role1LevelInfoTip::SetTip(hero->m_tabId, 0, false, {});
}

void UI_ChipMixRoleItem::SetItem(const Shared<S_Role>& hero, int num) {
    HOTFIX(SetItem, hero, num);
    // Also shows a cell again that an earlier null had hidden.
    SetActive(static_cast<bool>(hero));
    if (!hero) return;
    mRoleRoot->SetActive(true);
    mHead->SetItemUI(hero);
    mAwardNum->text = "X" + std::to_string(num);
    // A cell can show either sort, so each SetItem switches the other one's part off.
    mItemHead->SetItemUI(false, 0);
}

void UI_ChipMixRoleItem::SetItem(int itemTabId, int num) {
    HOTFIX(SetItem, itemTabId, num);
    mRoleRoot->SetActive(false);
    mAwardNum->text = "X" + std::to_string(num);
    mItemHead->SetItemUI(true, itemTabId);
}
