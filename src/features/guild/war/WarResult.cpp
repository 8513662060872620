/*
 * Fills the guild war's parts of the result window from FightResult. The two parts read different
 * members of it, one for a fight in the points race and one for a replay, and the message handlers
 * set these before the result is shown.
 */
#include "features/guild/war/WarResult.h"

#include "core/Global.h"
#include "features/guild/GuildFlags.h"
#include "hotpatch/Hotfix.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

void UI_GuildBattleGuildHead::ShowFight(const FightResult& last) {
    HOTFIX(ShowFight, last);
    const GuildBattleFightInfo& fight = last.GuildBattleFight;
    ShowGuildFlag(*this, m_AtkGuildIcon, fight.atkIcon);
    ShowGuildFlag(*this, m_DefGuildIcon, fight.defIcon);
    m_AtkGuildName->text = fight.atkName;
    m_AtkServer->text = fight.atkSname;
    m_DefGuildName->text = fight.defName;
    m_DefServer->text = fight.defSname;
    m_Damage->text = Global::GetString(5243) + " " + std::to_string(fight.integral);
}

void UI_GuildBattleHead::ShowFight(const FightResult& last) {
    HOTFIX(ShowFight, last);
    SetHeads(last.GuildBattleFightinfo);
}
