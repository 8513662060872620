#pragma once
#include "battle/result/FightResultPart.h"

// The heads of the player and a friend in the result of their fight.
class UI_FriendHeroHead : public UI_FightHeads {
    FIELDS(UI_FriendHeroHead, UI_FightHeads)
public:
    void ShowFight(const FightResult& last) override;
};
