/*
 * Shows the campaign ranking held in the player's data, with the player's own entry in a separate
 * row. OpenWin runs when the Ranks tag arrives and reads the data as it is then, so the entries
 * have to be stored before the tag is raised. ChapterAndStage turns stage ids into chapter and
 * stage numbers, and SetItemData fills the list's rows and the player's own row alike.
 */
#include "features/pve/campaign/StageRanks.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "features/pve/campaign/CampaignWindow.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "ui/cells/PlayerRow.h"

// ---- The list
void UI_LevelRankWin::Awake() {
    HOTFIX(Awake);
    UI_BattlePanel::mInstance->OnClickTag.Subscribe(this, &UI_LevelRankWin::ClickRank);
    UI_BattlePanel::mInstance->OnInitChildWin.Subscribe(this, &UI_LevelRankWin::InitRankWin);
    mCloseBtn->onClick.Subscribe(this, &UI_LevelRankWin::ClickClose);
}

void UI_LevelRankWin::InitRankWin() {
    HOTFIX(InitRankWin);
    mWinObj->SetActive(false);
}

void UI_LevelRankWin::ClickRank(int tag) {
    HOTFIX(ClickRank, tag);
    if (tag == UI_BattlePanel::Ranks) OpenWin();
    else InitRankWin();
}

void UI_LevelRankWin::ClickClose() {
    HOTFIX(ClickClose);
    InitRankWin();
    // Only the close button reports to UI_BattlePanel. When another tag hides the panel,
    // InitRankWin runs alone.
    UI_BattlePanel::mInstance->OnPanelClosed();
}

static std::pair<int, int> ChapterAndStage(int stageId) {
    auto stage = TableWrapper<MapStageData>::Instance->GetData(stageId);
    // An id missing from the table gives 0 and 0, which the row shows as 0-0. A stage with MapId 3
    // and StageId 12 is shown as 3-12.
    return stage ? std::pair(stage->MapId, stage->StageId) : std::pair(0, 0);
}

void UI_LevelRankWin::OpenWin() {
    HOTFIX(OpenWin);
    const PlayerData& player = Player();
    mWinObj->SetActive(true);
    mLoopListView->Init(static_cast<int>(player.mStageRanks.size()), {this, &UI_LevelRankWin::OnGetItemByIndex});
    const auto [chapter, stage] = ChapterAndStage(player.mSelfStageId);
    mMyRankInfo->SetItemData(player.m_headTabId, player.m_level, chapter, stage, player.mSelfStageRank, player.m_name);
}

Ref<Component> UI_LevelRankWin::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    // The index counts within the size that OpenWin gave to Init, so OpenWin must run again after
    // the ranking changes.
    const StageRank& entry = *Player().mStageRanks.at(static_cast<std::size_t>(index));
    const auto [chapter, stage] = ChapterAndStage(entry.mStageId);
    auto row = list.NewRow<UI_LevelRankItem>("LevelRankItem");
    row->SetItemData(entry.mHeadTabId, entry.mPlayerLevel, chapter, stage, entry.mRank, entry.mName);
    return row;
}

// ---- A row
void UI_LevelRankItem::Awake() {
    HOTFIX(Awake);
    mDesc->text = Global::TextOf(5107);
}

void UI_LevelRankItem::SetItemData(int headTabId, int level, int chapter, int passLevel, int rank, std::string name) {
    HOTFIX(SetItemData, headTabId, level, chapter, passLevel, rank, name);
    ShowPlayerHead(*this, headTabId, {mHeadIcon, mFrameBk, mCamp});
    ShowRank(rank, mRank, {mRank1, mRank2, mRank3});
    mName->text = name;
    mLevel->text = std::to_string(level);
    mPassLevelInfo->text = std::to_string(chapter) + "-" + std::to_string(passLevel);
}
