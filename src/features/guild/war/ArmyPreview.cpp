/*
 * Shows an army's teams as rows in a popup. OnInitedData brings both kinds of argument into one
 * list, m_teams, from which GetTeam fills a row when the list view asks for it.
 */
#include "features/guild/war/ArmyPreview.h"

#include "features/guild/war/WarCells.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"

void UI_GuildBattleFormationPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    m_CloseBtn->onClick.Subscribe(this, &UI_GuildBattleFormationPanel::CloseUIForm);
    SetCaptions({{m_Title, 1212}});
}

void UI_GuildBattleFormationPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mIsAtk = data.Get<RefreshGuildFormation>(0) == RefreshGuildFormation::AtkFormation;
    m_teams.clear();
    if (mIsAtk) {
        // The player's own army comes as full member records, of which the rows need just the
        // inner team. A missing argument gives an empty list.
        const auto members = data.Get<Records<TeamList>>(1).value_or(Records<TeamList>());
        for (const auto& member : members) m_teams.push_back(member->m_teamList);
    } else {
        m_teams = data.Get<std::vector<Teamlist>>(1).value_or(std::vector<Teamlist>());
    }
    // The list view gets its row count here, so m_teams must be complete by now.
    m_LoopListView->Init(static_cast<int>(m_teams.size()), {this, &UI_GuildBattleFormationPanel::GetTeam});
}

Ref<Component> UI_GuildBattleFormationPanel::GetTeam(LoopList& list, int index) {
    HOTFIX(GetTeam, list, index);
    auto row = list.NewRow<UI_GuildBattleItem>("Item");
    row->SetPlayerInfo(index, m_teams.at(static_cast<std::size_t>(index)), mIsAtk);
    return row;
}
