#pragma once
#include "battle/result/FightResultPart.h"

class UI_Team3V3CamptainHead;

// After a match of teams: all players of both, the captains marked.
class UI_Team3v3BattleResult : public UI_FightSeriesResult {
    FIELDS(UI_Team3v3BattleResult, UI_FightSeriesResult, mTeamHeadsAtk, mTeamHeadsDef)
public:
    void SetUI(std::string score, const FightSide& atk, const FightSide& def, bool end, Slot<> next) override;

private:
    std::array<Ref<UI_Team3V3CamptainHead>, 3> mTeamHeadsAtk, mTeamHeadsDef;
};
