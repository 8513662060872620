// The guild boss's damage ranking, and the response to starting a fight with it.
#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/PlayerData.h"
#include "features/guild/RefreshGuild.h"
#include "net/MessageHandler.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

static Shared<GuildBossAtkRankData> ReadRank(const JsonData& data) {
    auto rank = NewRecord<GuildBossAtkRankData>();
    rank->mName = Text::Plain(data["name"]);
    rank->mLevel = data["level"];
    rank->mHeadId = data["headId"];
    rank->mDamage = data["damage"];
    rank->mAwardItemIds = ReadList<int>(data["itemId"]);
    rank->mAwardItemNums = ReadList<int>(data["itemNum"]);
    return rank;
}

ON_MESSAGE(GuildBDRank) {
    if (ShowError(msg)) return;
    Player().mGuildAtkRank = ReadList(msg["ranklist"], ReadRank);
    UIManager::RefreshUIForms(UIFormConst::GuildBossInfo, {RefreshGuildBoss::Ranks});
    UIManager::RefreshUIForms(UIFormConst::GuildBossAtkRank, {RefreshGuildBossRanks::All});
}

ON_MESSAGE(GuildBossFight) {
    constexpr int kKeepMap = -1;  // the one that was set with the request
    PlayerData& player = Player();
    if (ShowError(msg)) {
        player.mGuildBossBattle = false;  // there is no fight to return from
        return;
    }
    JsonData& fight = msg["fightInfo"];
    auto items = ReadList<int>(fight["itemIdList"]);
    auto amounts = ReadList<int>(fight["itemNumList"]);
    const int win = fight["win"];
    player.mGuildBossFightEndDamageVal = fight["damage"];
    player.mGuildBossFightEndIds = std::move(items);
    player.mGuildBossFightEndNums = std::move(amounts);
    if (win > 0) player.mGuildAtkRank.clear();  // the next boss has no ranking yet
    Global::GotoBattle(fight, FightType::GuildBoss, kKeepMap);
}
