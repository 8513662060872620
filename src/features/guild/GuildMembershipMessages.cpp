// Responses to joining, leaving and managing a guild. The new state itself arrives in GuildBaseInfo and GuildPlayerInfo.
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/PlayerData.h"
#include "features/guild/RefreshGuild.h"
#include "net/MessageHandler.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshCrystal.h"
#include "ui/refresh/RefreshRole.h"
#include "ui/tips/TopTips.h"

// ---- Finding or founding a guild
static Shared<GuildOneData> ReadGuild(const JsonData& data) {
    auto guild = NewRecord<GuildOneData>();
    guild->mGuid = data["gid"];
    guild->mGuildLevel = data["level"];
    guild->mGuildIcon = data["head"];
    guild->mGuildMemberNum = data["pCount"];
    guild->mGuildMaxMemberNum = data["mCount"];
    guild->mName = Text::Plain(data["name"]);  // the name may contain tags
    return guild;
}

ON_MESSAGE(GuildList) {
    if (ShowError(msg)) return;
    Player().mGuildItems = ReadList(msg["guildList"], ReadGuild);
    UIManager::RefreshUIForms(UIFormConst::GuildNonePanel, {RefreshGuildEntry::Guilds});
}

ON_MESSAGE(GuildFind) {
    if (!ShowError(msg))
        UIManager::RefreshUIForms(UIFormConst::GuildNonePanel, {RefreshGuildEntry::SearchResult, ReadGuild(msg["guildinfo"])});
}

ON_MESSAGE(GuildJoin) {
    const int code = msg["code"];
    if (code == 0)
        UIManager::RefreshUIForms(UIFormConst::GuildNonePanel, {RefreshGuildEntry::Applied, msg["guildgid"].As<std::int64_t>()});
    TopTips::ShowTopTips(code);  // also shows a message on success
}

ON_MESSAGE(GuildCreate) {
    if (ShowError(msg)) return;
    UIManager::CloseUIForms(UIFormConst::GuildNonePanel);
    UIManager::ShowUIForms(UIFormConst::GuildMainPanel);
}

// ---- Members
static void RefreshMembers(const JsonData& msg) {
    if (ShowError(msg)) return;
    UIManager::RefreshUIForms(UIFormConst::GuildMainPanel, {RefreshGuildHome::RequestAgain});
    UIManager::RefreshUIForms(UIFormConst::GuildMemberManager);
}

ON_MESSAGE(GuildLetChair) { RefreshMembers(msg); }
ON_MESSAGE(GuildManager) { RefreshMembers(msg); }
ON_MESSAGE(GuildExpel) { RefreshMembers(msg); }

ON_MESSAGE(GuildJoinLevel) {
    if (ShowError(msg)) return;
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Equipment});
    UIManager::RefreshUIForms(UIFormConst::Crystal, {RefreshCrystal::Saved});
}

// ---- The guild itself
ON_MESSAGE(GuildInfoModify) {
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::GuildMainPanel, {RefreshGuildHome::Changed});
    UIManager::RefreshUIForms(UIFormConst::GuildModify);  // also restores the old flag if the new one was refused
}

ON_MESSAGE(GuildOut) {
    if (!ShowError(msg)) UIManager::CloseUIForms(UIFormConst::GuildMainPanel);
}

ON_MESSAGE(GuildGameOver) {
    if (ShowError(msg)) return;
    UIManager::CloseUIForms(UIFormConst::GuildModify);
    UIManager::CloseUIForms(UIFormConst::GuildMainPanel);
}
