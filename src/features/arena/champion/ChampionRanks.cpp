/*
 * Fills ranking rows from the player's leaderboard data and runs the window of the all-time
 * ranking. The window requests the list and shows it when a full refresh arrives; each row then
 * copies its texts from one entry. The season's ranking is kept in the same container, so its
 * content can change while this window is open, and rows must be read by index at the time they
 * are built.
 */
#include "features/arena/champion/ChampionRanks.h"

#include "data/PlayerData.h"
#include "features/arena/Rankings.h"
#include "features/arena/champion/Champions.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/UI_Team3v3TeamHead.h"
#include "ui/refresh/RefreshArenas.h"

static const auto& Ranking() { return Player().mChampionLeaderboard; }

void UI_ChampionArenaHistoryRankItem::Awake() {
    HOTFIX(Awake);
    SetCaptions({{mPointDesc, 5243}});
}

void UI_ChampionArenaHistoryRankItem::SetItem(const ChampionArenaTeamLeaderboradData& data) {
    HOTFIX(SetItem, data);
    // Kept for the derived row, whose button requests this player's teams.
    mPlayerGid = data.mPlayerGid;
    mPoint->text = std::to_string(data.mPoint);
    mPower->text = std::to_string(data.mPower);
    mServerName->text = data.mServerName;
    mTeamName->text = data.mPlayerName;
    ShowRank(data.mRank, mRank, {mRank1, mRank2, mRank3});
    mTeamHead->SetItemUI(data.mHeadTabId, data.mLevel);
}

void UI_ChampionAreaRankItem::Awake() {
    HOTFIX(Awake);
    // The override hides the base version, so without this call the points caption would not be
    // set.
    UI_ChampionArenaHistoryRankItem::Awake();
    mBtn->onClick.Subscribe(this, &UI_ChampionAreaRankItem::ClickDetailBtn);
}

void UI_ChampionAreaRankItem::ClickDetailBtn() {
    HOTFIX(ClickDetailBtn);
    RequestDefence(mPlayerGid);
}

UI_ChampionArenaHistoryRankPanel::UI_ChampionArenaHistoryRankPanel() : UI_ArenaListPanel(5480) {
    m_needAnimation = true;
    HOTFIX_CTOR();
}

void UI_ChampionArenaHistoryRankPanel::QuestList() {
    HOTFIX(QuestList);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::ARENASENIORRANKLIST, {{"type", kAllTimeRanking}}));
}

void UI_ChampionArenaHistoryRankPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // Refreshes with another reason, or with none, leave the list as it is.
    if (data.GetInteger(0) == kRefreshAll) ShowList(Ranking().size());
}

Ref<Component> UI_ChampionArenaHistoryRankPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    // A negative index becomes a huge value in the cast, so this one comparison covers both ends
    // of the range.
    if (static_cast<std::size_t>(index) >= Ranking().size()) return {};  // the season's ranking has replaced this one
    auto row = list.NewRow<UI_ChampionArenaHistoryRankItem>("ChampionHistroyRankItem2");
    row->SetItem(*Ranking()[static_cast<std::size_t>(index)]);
    return row;
}
