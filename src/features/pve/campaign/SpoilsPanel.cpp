/*
 * Shows the items found on the idle stage and requests them from the server. The window's tag
 * event opens the panel, and any other tag closes it. The items are read from the player's data
 * whenever a row is made, and the button sends one request for all of them before it closes the
 * panel.
 */
#include "features/pve/campaign/SpoilsPanel.h"

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "features/pve/DropRow.h"
#include "features/pve/campaign/CampaignWindow.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"

// SetItems gets only the row's index and not this number, so both must agree on the size of a row.
static constexpr int kPerRow = 6;

void UI_LevelNodeAwardItemsWin::Awake() {
    HOTFIX(Awake);
    UI_BattlePanel::mInstance->OnClickTag.Subscribe(this, &UI_LevelNodeAwardItemsWin::ClickTagWin);
    UI_BattlePanel::mInstance->OnInitChildWin.Subscribe(this, &UI_LevelNodeAwardItemsWin::InitWin);
    mReceivedBtn->onClick.Subscribe(this, &UI_LevelNodeAwardItemsWin::GetAward);
}

void UI_LevelNodeAwardItemsWin::InitWin() {
    HOTFIX(InitWin);
    mWinObj->SetActive(false);
}

void UI_LevelNodeAwardItemsWin::ClickTagWin(int tag) {
    HOTFIX(ClickTagWin, tag);
    if (tag == UI_BattlePanel::Spoils) OpenWin();
    else InitWin();
}

void UI_LevelNodeAwardItemsWin::OpenWin() {
    HOTFIX(OpenWin);
    mWinObj->SetActive(true);
    mTitleDesc->text = Global::TextOf(5200);
    const auto& ids = Player().m_LevelNodeData.mHookAwardItemTabIds;
    mLoopListView->Init(UI_LevelNodeDropItemBase::RowCount(ids, kPerRow), {this, &UI_LevelNodeAwardItemsWin::OnGetItemByIndex});
}

Ref<Component> UI_LevelNodeAwardItemsWin::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    // Ids and amounts belong together by position. The index counts rows, not items.
    const S_LevelNode& idle = Player().m_LevelNodeData;
    auto row = list.NewRow<UI_LevelNodeDropItemBase>("NodeAwardItemPrefab");
    row->SetItems(index, idle.mHookAwardItemTabIds, idle.mHookAwardItemNums);
    return row;
}

void UI_LevelNodeAwardItemsWin::GetAward() {
    HOTFIX(GetAward);
    QuestInstanceSpoils();
    InitWin();
    // InitWin only hides the panel. The window has to be told separately, or the small battle
    // would not resume.
    UI_BattlePanel::mInstance->OnPanelClosed();
}

void UI_LevelNodeAwardItemsWin::QuestInstanceSpoils() {
    HOTFIX(QuestInstanceSpoils);
    NetGameManager::sendmsg(GAME_MSG_ID::INSTANCESPOILS);
}
