/*
 * Fills and shows the panel for the stage whose id the campaign window holds in mStageTabId, so
 * that id must be set before the tag is sent. The tag also selects one of two layouts, each with
 * its own list. Making the stage the idle one only sends a request and closes the panel.
 */
#include "features/pve/campaign/StageDetail.h"

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "features/pve/DropRow.h"
#include "features/pve/campaign/CampaignWindow.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "ui/UISound.h"

static constexpr int kPerRow = 8;
// Only used in the text: the amounts are shown as they stand in the table, not scaled.
static constexpr int kIncomeInterval = 5;  // seconds, to which the idle rewards in the table refer

// ---- Opening
void UI_LevelNodeDetailWin::Awake() {
    HOTFIX(Awake);
    UI_BattlePanel::mInstance->OnClickTag.Subscribe(this, &UI_LevelNodeDetailWin::ClickTagWin);
    UI_BattlePanel::mInstance->OnInitChildWin.Subscribe(this, &UI_LevelNodeDetailWin::InitWin);
    mCloseBtn->onClick.Subscribe(this, &UI_LevelNodeDetailWin::ClickClose);
    mHookObj->onClick.Subscribe(this, &UI_LevelNodeDetailWin::ClickHook);
}

void UI_LevelNodeDetailWin::InitWin() {
    HOTFIX(InitWin);
    mWinObj->SetActive(false);
}

void UI_LevelNodeDetailWin::ClickTagWin(int tag) {
    HOTFIX(ClickTagWin, tag);
    if (tag == UI_BattlePanel::Stage || tag == UI_BattlePanel::IdleStage) OpenWin(tag);
    else InitWin();
}

void UI_LevelNodeDetailWin::OpenWin(int tag) {
    HOTFIX(OpenWin, tag);
    const int id = UI_BattlePanel::mInstance->mStageTabId;
    const bool canSetIdle = tag == UI_BattlePanel::Stage;
    mStageData = TableWrapper<MapStageData>::Instance->GetData(id);
    // A stage without drop information starts with an empty list. The event's items are added at
    // the end whatever the stage is, without a check for duplicates.
    mItemTabs = Player().GetAllDropInfoFromTableByStageId(id).value_or(std::vector<int>());
    const std::vector<int>& eventItems = Player().mActivityInstanceDropIds;
    mItemTabs.insert(mItemTabs.end(), eventItems.begin(), eventItems.end());
    mWinObj->SetActive(true);
    // When the stage can be made the idle one, the button and the first list are shown, otherwise
    // only the second list. Just the visible list is filled.
    mHookObj->SetActive(canSetIdle);
    mObj1->SetActive(canSetIdle);
    mObj2->SetActive(!canSetIdle);
    const int rows = UI_LevelNodeDropItemBase::RowCount(mItemTabs, kPerRow);
    if (canSetIdle) mLoopListView->Init(rows, {this, &UI_LevelNodeDetailWin::OnGetItemByIndex});
    else mLoopListView2->Init(rows, {this, &UI_LevelNodeDetailWin::OnGetItemByIndex2});
    InitTimeAwardInfo();
}

// ---- Refreshing
void UI_LevelNodeDetailWin::InitTimeAwardInfo() {
    HOTFIX(InitTimeAwardInfo);
    // There is no data if the table has no row for the id. The texts then keep their previous
    // content, and ClickHook sends nothing.
    if (!mStageData) return;
    const std::string stage = Global::TextOf(5107);
    // Map 3 and stage 7 give the caption followed by 3-7. Below, a HeroExp of 12 becomes +12/5s.
    mTitleDesc->text = stage.empty() ? "" : Format("{0}{1}-{2}", stage, mStageData->MapId, mStageData->StageId);
    auto income = [](int amount) { return Format("+{0}/{1}s", amount, kIncomeInterval); };
    mSoulNum->text = income(mStageData->HeroExp);
    mGoldNum->text = income(mStageData->Gold);
    mExpNum->text = income(mStageData->TeamExp);
}

Ref<Component> UI_LevelNodeDetailWin::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_LevelNodeDropItemBase>("NodeDropItemPrefab");
    row->SetItems(index, mItemTabs);
    return row;
}

// Differs from OnGetItemByIndex only in the row's prefab, which belongs to the second list.
Ref<Component> UI_LevelNodeDetailWin::OnGetItemByIndex2(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex2, list, index);
    auto row = list.NewRow<UI_LevelNodeDropItemBase>("NodeDropItemPrefab2");
    row->SetItems(index, mItemTabs);
    return row;
}

void UI_LevelNodeDetailWin::PlaySoundEnd() {
    HOTFIX(PlaySoundEnd);
    mSound->PlaySound(1);
}

// ---- Player actions
void UI_LevelNodeDetailWin::ClickClose() {
    HOTFIX(ClickClose);
    InitWin();
    UI_BattlePanel::mInstance->OnPanelClosed();
}

void UI_LevelNodeDetailWin::ClickHook() {  // the small battle continues until the server has confirmed the change
    HOTFIX(ClickHook);
    if (!mStageData) return;
    mSound->PlaySound(0);
    NetGameManager::sendmsg(GAME_MSG_ID::INSTANCEONHOOK, {{"instanceId", mStageData->ID}});
    ClickClose();
}
