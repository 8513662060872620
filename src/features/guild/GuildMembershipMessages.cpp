// Who belongs to a guild, and how it is run. The new state itself comes with the guild's and the player's information.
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

// ---- Without a guild
static Shared<GuildOneData> ReadGuild(const JsonData& data) {
    auto guild = NewRecord<GuildOneData>();
    guild->mGuid = data["gid"];
    guild->mGuildLevel = data["level"];
    guild->mGuildIcon = data["head"];
    guild->mGuildMemberNum = data["pCount"];
    guild->mGuildMaxMemberNum = data["mCount"];
    guild->mName = Text::Plain(data["name"]);  // players may write tags
    return guild;
}
ON_MESSAGE(GuildList) {
    if (ShowError(msg)) return;
    Player().mGuildItems = ReadList(msg["guildList"], ReadGuild);
    UIManager::RefreshUIForms(UIFormConst::GuildNonePanel, {RefreshGuildEntry::Guilds});
}
ON_MESSAGE(GuildFind) {
    if (!ShowError(msg))
        UIManager::RefreshUIForms(UIFormConst::GuildNonePanel, {RefreshGuildEntry::Found, ReadGuild(msg["guildinfo"])});
}
ON_MESSAGE(GuildJoin) {
    const int code = msg["code"];
    if (code == 0)
        UIManager::RefreshUIForms(UIFormConst::GuildNonePanel, {RefreshGuildEntry::Asked, msg["guildgid"].As<std::int64_t>()});
    TopTips::ShowTopTips(code);  // also tells that it worked
}
ON_MESSAGE(GuildCreate) {
    if (ShowError(msg)) return;
    UIManager::CloseUIForms(UIFormConst::GuildNonePanel);
    UIManager::ShowUIForms(UIFormConst::GuildMainPanel);
}

// ---- Its members
static void ShowMembersAgain(const JsonData& msg) {
    if (ShowError(msg)) return;
    UIManager::RefreshUIForms(UIFormConst::GuildMainPanel, {RefreshGuildHome::AskAgain});
    UIManager::RefreshUIForms(UIFormConst::GuildMemberManager);
}
ON_MESSAGE(GuildLetChair) { ShowMembersAgain(msg); }
ON_MESSAGE(GuildManager) { ShowMembersAgain(msg); }
ON_MESSAGE(GuildExpel) { ShowMembersAgain(msg); }
ON_MESSAGE(GuildJoinLevel) {
    if (ShowError(msg)) return;
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Equipment});
    UIManager::RefreshUIForms(UIFormConst::Crystal, {RefreshCrystal::Saved});
}

// ---- The guild itself
ON_MESSAGE(GuildInfoModify) {
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::GuildMainPanel, {RefreshGuildHome::Changed});
    UIManager::RefreshUIForms(UIFormConst::GuildModify);  // also puts a refused flag back
}
ON_MESSAGE(GuildOut) {
    if (!ShowError(msg)) UIManager::CloseUIForms(UIFormConst::GuildMainPanel);
}
ON_MESSAGE(GuildGameOver) {
    if (ShowError(msg)) return;
    UIManager::CloseUIForms(UIFormConst::GuildModify);
    UIManager::CloseUIForms(UIFormConst::GuildMainPanel);
}
