#pragma once
#include "data/PlayerData.h"
#include "features/guild/RefreshGuild.h"
#include "ui/UIBaseForm.h"

// Shows all teams of an army in the points race. The arguments are whose army it is (RefreshGuildFormation) and the teams.
class UI_GuildBattleFormationPanel : public UIBaseForm {
    FIELDS(UI_GuildBattleFormationPanel, UIBaseForm, m_LoopListView, m_CloseBtn, m_Title)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    Ref<Component> GetTeam(LoopList& list, int index);

    Ref<LoopList> m_LoopListView;
    Ref<Button> m_CloseBtn;
    Ref<Text> m_Title;
    bool mIsAtk = false;  // the player's own army, in which no team is hidden
    std::vector<Teamlist> m_teams;
};
