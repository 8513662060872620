#pragma once
#include "battle/result/FightResultPart.h"

// The player and the friend after their fight.
class UI_FriendHeroHead : public UI_FightHeads {
    FIELDS(UI_FriendHeroHead, UI_FightHeads)
public:
    void ShowFight(const FightResult& last) override;
};
