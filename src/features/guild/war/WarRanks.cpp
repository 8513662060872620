/*
 * Shows the ranking of the guilds in a pop-up, with the player's own guild in a separate row.
 * Opening it draws the stored ranking at once and requests a new one; the GuildWarRank handler
 * stores the response and refreshes the window, which leads back to OnRefreshData. The window
 * keeps no copy: GetRank fills each row from Player() when the list asks for it.
 */
#include "features/guild/war/WarRanks.h"

#include "data/PlayerData.h"
#include "features/guild/GuildFlags.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/cells/PlayerRow.h"

static const GuildRank& Ranking() { return Player().mGuildRankInfo; }

void UI_GuildBattleRankPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mCloseBtn->onClick.Subscribe(this, &UI_GuildBattleRankPanel::CloseUIForm);
    SetCaptions({{m_Title, 1227}});
}

void UI_GuildBattleRankPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    OnRefreshData({});  // the last known ranking, until the server has responded
    RequestRanks();
}

void UI_GuildBattleRankPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    RequestRanks();
}

void UI_GuildBattleRankPanel::RequestRanks() {
    HOTFIX(RequestRanks);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::GUILDWARRANK));
}

void UI_GuildBattleRankPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // An empty name means that there is no entry for the own guild, so the row is hidden instead
    // of shown blank.
    m_MyRankItem->SetActive(!Ranking().m_SelfInfo.m_name.empty());
    m_MyRankItem->ShowRankInfo(Ranking().m_SelfInfo);
    mLoopListView->Init(static_cast<int>(Ranking().m_GuildList.size()), {this, &UI_GuildBattleRankPanel::GetRank});
}

Ref<Component> UI_GuildBattleRankPanel::GetRank(LoopList& list, int index) {
    HOTFIX(GetRank, list, index);
    auto row = list.NewRow<UI_GuildBattleRankItem>("RankItem");
    // The index stays in range because the handler refreshes the window, and thereby the row
    // count, whenever it replaces the list.
    row->ShowRankInfo(Ranking().m_GuildList.at(static_cast<std::size_t>(index)));
    return row;
}

void UI_GuildBattleRankItem::Awake() {
    HOTFIX(Awake);
    SetCaptions({{m_IntegralDes, 1120}});
}

void UI_GuildBattleRankItem::ShowRankInfo(const GuildRankInfo& mrankinfo) {
    HOTFIX(ShowRankInfo, mrankinfo);
    ShowGuildFlag(*this, m_GuildIcon, mrankinfo.m_icon);
    m_GuildName->text = mrankinfo.m_name;
    m_Server->text = mrankinfo.m_sname;
    m_Integral->text = std::to_string(mrankinfo.m_integral);
    ShowRank(mrankinfo.m_rank, m_Rank, {m_Rank1, m_Rank2, m_Rank3});
}
