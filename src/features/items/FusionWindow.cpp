#include "features/items/FusionWindow.h"

#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "features/items/FusionPanel.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/input/Tabs.h"

using enum enumWearEquipPosType;
static constexpr std::array kTabs = {Weapon, Armor, Shoes, Beautify};

// ---- Opening
void UI_FusionEquipmentPanel::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    mCloseBtn->onClick.Subscribe(this, &UI_FusionEquipmentPanel::CloseUIForm);
    mHelpBtn->onClick.Subscribe(this, [] { UIManager::ShowUIForms(UIFormConst::HelpPanel, {9509}); });
    BindTabs(mTagBtns, {this, &UI_FusionEquipmentPanel::ShowTab});
    SetCaptions({{mTitleDesc, 5245}});
}

void UI_FusionEquipmentPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    OpenPanel();
}

void UI_FusionEquipmentPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    OpenPanel();
}

void UI_FusionEquipmentPanel::OnDisplay() {  // the response may have arrived while the window was hidden
    HOTFIX(OnDisplay);
    win3->OpenWin();
    win3->RefreshCounts();
    ShowList();
}

void UI_FusionEquipmentPanel::OpenPanel() {
    HOTFIX(OpenPanel);
    win3->OpenWin();
    mTagBtns[0]->SetOn(true);
    ShowTab(0);
}

void UI_FusionEquipmentPanel::OnClose() {
    HOTFIX(OnClose);
    win3->CloseWin();
}

// ---- The list
const std::vector<int>& UI_FusionEquipmentPanel::Items() const {
    HOTFIX(Items);
    static const std::vector<int> kNone;
    const auto& lists = Player().m_MixEquipTabIdByType;
    auto list = lists.find(mCurEquipType);
    return list == lists.end() ? kNone : list->second;
}

void UI_FusionEquipmentPanel::ShowTab(int tab) {
    HOTFIX(ShowTab, tab);
    mCurEquipType = kTabs.at(static_cast<std::size_t>(tab));
    mTargetTabId = Items().empty() ? 0 : Items().front();
    ShowList();
    mLoopListView->MoveTo(0);
    if (mTargetTabId > 0) win3->SetFusionItemRes(mTargetTabId);
}

void UI_FusionEquipmentPanel::ShowList() {
    HOTFIX(ShowList);
    mLoopListView->InitCells<UI_FusionItemCell>(static_cast<int>(Items().size()), 4, "FusionEquipmentItemPrefab",
                                                {this, &UI_FusionEquipmentPanel::FillCell});
}

void UI_FusionEquipmentPanel::FillCell(UI_FusionItemCell& cell, int index) {
    HOTFIX(FillCell, cell, index);
    const int id = Items().at(static_cast<std::size_t>(index));
    auto item = TableWrapper<ItemData>::Instance->GetData(id);
    cell.SetActive(bool(item));
    cell.OnSelectedItem = {this, &UI_FusionEquipmentPanel::ClickItem};
    if (item) cell.SetItemUI(item, id == mTargetTabId);
}

void UI_FusionEquipmentPanel::ClickItem(int tabId) {
    HOTFIX(ClickItem, tabId);
    mTargetTabId = tabId;
    for (const auto& cell : mLoopListView->node().Below<UI_FusionItemCell>()) cell->SetLight(cell->m_itemTabId == tabId);
    win3->SetFusionItemRes(tabId);
}

void UI_FusionEquipmentPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto result = data.Get<RefreshFusion>(0);
    if (result == RefreshFusion::Refused) return win3->FusionFinish(false);
    if (result == RefreshFusion::Made) {
        // The player may have selected another item since.
        if (data.Get<int>(1) == mTargetTabId) win3->SetFusionItemRes(mTargetTabId);
        win3->FusionFinish(true);
    }
    ShowList();
}

void UI_FusionEquipmentPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    win3->RefreshCounts();
    ShowList();
}
