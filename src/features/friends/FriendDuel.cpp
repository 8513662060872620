/*
 * Shows the friend's heroes from a fight result as heads.
 */
#include "features/friends/FriendDuel.h"

void UI_FriendHeroHead::ShowFight(const FightResult& last) {
    HOTFIX(ShowFight, last);
    SetHeads(last.FriendFightinfo);
}
