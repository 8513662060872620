#pragma once
#include "battle/BattleController.h"

// Waits until one of the player's heroes has full energy in a fight.
//
//     co_await WaitForHeroEnergy();
struct WaitForHeroEnergy {
    bool Done() const { return BattleController::Active && BattleController::Active->m_OutEnergy; }
};
