// Applications to join the guild. The server sends the new list before the response to accepting or rejecting one.
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/PlayerData.h"
#include "features/guild/RefreshGuild.h"
#include "net/MessageHandler.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

static Shared<GuildQuestPlayerData> ReadPlayer(const JsonData& data) {
    auto player = NewRecord<GuildQuestPlayerData>();
    player->mGuild = data["gid"];
    player->mHeadId = data["headId"];
    player->mName = Text::Plain(data["name"]);  // the name may contain tags
    player->mLevel = data["level"];
    return player;
}

ON_MESSAGE(GuildApplyList) {
    if (ShowError(msg)) return;
    Player().mGuildQuestList = ReadList(msg["playerList"], ReadPlayer);
    UIManager::RefreshUIForms(UIFormConst::GuildMemberList);
}

static void OnDecision(const JsonData& msg) {
    if (ShowError(msg)) return;
    // The main window has a red point for open applications, and requests their new number.
    UIManager::RefreshUIForms(UIFormConst::GuildMainPanel, {RefreshGuildHome::RequestAgain});
    UIManager::RefreshUIForms(UIFormConst::GuildMemberList);
}

ON_MESSAGE(GuildAgree) { OnDecision(msg); }
ON_MESSAGE(GuildRefuse) { OnDecision(msg); }
