/*
 * Requests the all-time ranking of teams and shows a row for each record once a refresh with
 * kRefreshAll arrives. The records lie in a list of the player's data that the season's ranking
 * also uses, so its content can change while this window is open.
 */
#include "features/arena/team/TeamRanks.h"

#include "data/PlayerData.h"
#include "features/arena/Rankings.h"
#include "features/arena/team/TeamRankRow.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/LoopList.h"
#include "ui/refresh/RefreshArenas.h"

static const auto& Ranking() { return Player().mArenaTeamRankDatas; }

UI_Team3v3HistoryRankPanel::UI_Team3v3HistoryRankPanel() : UI_ArenaListPanel(5480) {
    m_needAnimation = true;
    HOTFIX_CTOR();
}

void UI_Team3v3HistoryRankPanel::QuestList() {
    HOTFIX(QuestList);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::ARENATEAMRANKLIST, {{"type", kAllTimeRanking}}));
}

void UI_Team3v3HistoryRankPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.GetInteger(0) == kRefreshAll) ShowList(Ranking().size());
}

Ref<Component> UI_Team3v3HistoryRankPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    // An empty result means no row. The cast turns a negative index into a huge one, which this
    // check also catches.
    if (static_cast<std::size_t>(index) >= Ranking().size()) return {};  // the season's ranking has replaced this one
    auto row = list.NewRow<UI_Team3v3HallItem>("Point3V3RankItem2");
    row->SetItem(*Ranking()[static_cast<std::size_t>(index)]);
    return row;
}
