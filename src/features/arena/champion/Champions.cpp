/*
 * Holds the steps that several arena windows share: starting an attack, requesting a player's
 * defending teams, and sorting out how a window was opened.
 */
#include "features/arena/champion/Champions.h"

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/arena/ArenaTickets.h"
#include "features/arena/champion/ChampionFormationWindow.h"
#include "net/NetGameManager.h"
#include "ui/UIManager.h"

void AttackChampion(std::int64_t gid) {
    // Tickets equal to the cost are enough. With fewer, the purchase opens and the attack is not
    // resumed here.
    if (ArenaTickets() < GameConfigData::ChampionFightCost) return OpenBuyTicket();
    UIManager::ShowUIForms(UIFormConst::ChampionSetFormation, {UI_ChampionArenaSetFormationPanel::Attack, gid});
}

void RequestDefence(std::int64_t gid) { NetGameManager::sendmsg(GAME_MSG_ID::ARENASENIORTEAMINFO, {{"gid", gid}}); }

bool RegisterOpening(WinType_Champion window) {
    const auto click = static_cast<CommandType_Champion>(window);  // both enumerations list the same windows
    const bool clicked = Player().IsFromClickOpened(click);
    // Read first and then removed, so one click counts for one opening.
    Player().RemoveChampionCommand(click);
    if (clicked) Player().AddPreFightWin(window);
    else Player().AfterFightDeal(window);
    return clicked;
}
