/*
 * Keeps the two lists from the window's arguments as members, because the list view asks for the
 * cells by index through a callback. Both buttons lead to the same closing method.
 */
#include "features/pve/MopupAwardWindow.h"

#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/RewardCells.h"

void UI_MopupAwardPanelPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    m_OkBtn->onClick.Subscribe(this, &UI_MopupAwardPanelPanel::CloseBtn);
    m_CloseBtn->onClick.Subscribe(this, &UI_MopupAwardPanelPanel::CloseBtn);
    SetCaptions({{m_Title, 5061}, {m_OkDes, 5063}});
}

void UI_MopupAwardPanelPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // A missing argument becomes an empty list, which gives a window without rewards.
    AwardItemIdList = data.Get<std::vector<int>>(0).value_or(std::vector<int>());
    AwardItemNumList = data.Get<std::vector<int>>(1).value_or(std::vector<int>());
    // The shorter list sets the count: 3 ids with 2 amounts show 2 cells. This keeps the checked
    // access in the callback within both lists.
    const auto count = static_cast<int>(std::min(AwardItemIdList.size(), AwardItemNumList.size()));
    mLoopListView->InitCells<UI_ItemCell>(count, 6, "ItemLine", {this, &UI_MopupAwardPanelPanel::OnGetAwardItemListByIndex});
}

void UI_MopupAwardPanelPanel::OnGetAwardItemListByIndex(UI_ItemCell& cell, int index) {
    HOTFIX(OnGetAwardItemListByIndex, cell, index);
    const auto position = static_cast<std::size_t>(index);
    ShowReward(cell, AwardItemIdList.at(position), AwardItemNumList.at(position));
}

void UI_MopupAwardPanelPanel::CloseBtn() {
    HOTFIX(CloseBtn);
    CloseUIForm();
    UIManager::CloseUIForms(UIFormConst::IslandChallengePanel);  // if it is open below
}
