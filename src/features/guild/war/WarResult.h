#pragma once
#include "battle/result/FightResultPart.h"

// After a fight in the points race: the two guilds, and the points.
class UI_GuildBattleGuildHead : public UI_FightResultPart {
    FIELDS(UI_GuildBattleGuildHead, UI_FightResultPart, m_AtkGuildIcon, m_DefGuildIcon, m_AtkGuildName, m_AtkServer,
           m_DefGuildName, m_DefServer, m_Damage)
public:
    void ShowFight(const FightResult& last) override;

private:
    Ref<Image> m_AtkGuildIcon, m_DefGuildIcon;
    Ref<Text> m_AtkGuildName, m_AtkServer, m_DefGuildName, m_DefServer, m_Damage;
};

// After the replay of a battle: the two players.
class UI_GuildBattleHead : public UI_FightHeads {
    FIELDS(UI_GuildBattleHead, UI_FightHeads)
public:
    void ShowFight(const FightResult& last) override;
};
