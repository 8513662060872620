#pragma once
#include "battle/BattleController.h"

// Done once one of the player's heroes has had full energy in the current fight.
struct WaitForHeroEnergy {
    bool Done() const { return BattleController::Active && BattleController::Active->m_OutEnergy; }
};
