#include "features/arena/team/TeamRanks.h"

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "features/arena/team/TeamRankRow.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"

static const auto& Ranking() { return GameManager::PlayerData()->mArenaTeamRankDatas; }

void UI_Team3v3HistoryRankPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    CloseBtn->onClick.Subscribe(this, &UI_Team3v3HistoryRankPanel::CloseUIForm);
    SetCaptions({{mTitle, 5480}});
}
void UI_Team3v3HistoryRankPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mItemsRoot->SetActive(false);
    QuestRankData();
}
void UI_Team3v3HistoryRankPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    QuestRankData();
}
void UI_Team3v3HistoryRankPanel::QuestRankData() {
    HOTFIX(QuestRankData);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMRANKLIST, {{"type", 2}});
}
void UI_Team3v3HistoryRankPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.Whole(0) != 1) return;
    mItemsRoot->SetActive(true);
    mLoopListView->Init(static_cast<int>(Ranking().size()), {this, &UI_Team3v3HistoryRankPanel::OnGetItemByIndex});
}
Ref<Component> UI_Team3v3HistoryRankPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    if (static_cast<std::size_t>(index) >= Ranking().size()) return {};  // the hall's ranking takes its place
    auto row = list.NewRow<UI_Team3v3HallItem>("Point3V3RankItem2");
    row->SetItem(*Ranking()[static_cast<std::size_t>(index)]);
    return row;
}
