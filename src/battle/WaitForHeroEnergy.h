#pragma once
#include "battle/BattleController.h"

// For step routines: until a hero of ours has its energy full, in a fight.
//
//     co_await WaitForHeroEnergy();
struct WaitForHeroEnergy {
    bool Done() const { return BattleController::Active && BattleController::Active->m_OutEnergy; }
};
