// Responses about guild skills. The new levels arrive in GuildPlayerInfo, usually before these responses.
#include "features/guild/RefreshGuild.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

ON_MESSAGE(GuildSkillUp) {
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::GuildSkill, {RefreshGuildSkill::LevelUp});
}

ON_MESSAGE(GuildSkillReset) {
    if (ShowError(msg)) return;
    UIManager::RefreshUIForms(UIFormConst::GuildSkill, {RefreshGuildSkill::Levels});
    ShowReceivedItems(msg);
}
