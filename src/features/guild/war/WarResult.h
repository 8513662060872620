#pragma once
#include "battle/result/FightResultPart.h"

// Shows the two guilds and the points after a fight in the points race.
class UI_GuildBattleGuildHead : public UI_FightResultPart {
    FIELDS(UI_GuildBattleGuildHead, UI_FightResultPart, m_AtkGuildIcon, m_DefGuildIcon, m_AtkGuildName, m_AtkServer,
           m_DefGuildName, m_DefServer, m_Damage)
public:
    void ShowFight(const FightResult& last) override;

private:
    Ref<Image> m_AtkGuildIcon, m_DefGuildIcon;
    Ref<Text> m_AtkGuildName, m_AtkServer, m_DefGuildName, m_DefServer, m_Damage;
};

// Shows the two players after the replay of a battle.
class UI_GuildBattleHead : public UI_FightHeads {
    FIELDS(UI_GuildBattleHead, UI_FightHeads)
public:
    void ShowFight(const FightResult& last) override;
};
