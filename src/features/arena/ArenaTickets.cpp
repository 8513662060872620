#include "features/arena/ArenaTickets.h"

#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "net/NetGameManager.h"
#include "ui/boxes/ItemDealTips.h"

// Ids of items.
constexpr int kTicket = 3;
constexpr int kDiamonds = 2;

std::int64_t ArenaTickets() { return Player().GetItemCount(kTicket); }
int CrystalFightCost() { return Player().mCrystalArenaTodayNum >= GameConfigData::CrystalArenaFreeNum ? 1 : 0; }

static void BuyTicket(int, std::int64_t count) {
    if (count > 0) NetGameManager::sendmsg(GAME_MSG_ID::ARENABUYTICKET, {{"num", count}});
}

void OpenBuyTicket() {
    ItemDealTips::ShowBuyCrystalTicketTip(Global::GetString(5180), Global::GetString(5156), kTicket, 0, kDiamonds, true,
                                          &BuyTicket);
}
