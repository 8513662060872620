/*
 * Extends the result of a fight series with the heads of both teams, after the base class has
 * shown the score and sides.
 */
#include "features/arena/team/TeamResult.h"

#include "features/arena/team/TeamHeads.h"

void UI_Team3v3BattleResult::SetUI(std::string score, const FightSide& atk, const FightSide& def, bool end, Slot<> next) {
    HOTFIX(SetUI, score, atk, def, end, next);
    UI_FightSeriesResult::SetUI(score, atk, def, end, next);
    ShowHeads(mTeamHeadsAtk, atk.heads, atk.levels);
    ShowHeads(mTeamHeadsDef, def.heads, def.levels);
}
