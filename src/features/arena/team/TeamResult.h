#pragma once
#include "battle/result/FightResultPart.h"

class UI_Team3V3CamptainHead;

// The result of a team match, with the players of both teams. The captains are marked.
class UI_Team3v3BattleResult : public UI_FightSeriesResult {
    FIELDS(UI_Team3v3BattleResult, UI_FightSeriesResult, mTeamHeadsAtk, mTeamHeadsDef)
public:
    void SetUI(std::string score, const FightSide& atk, const FightSide& def, bool end, Slot<> next) override;

private:
    std::array<Ref<UI_Team3V3CamptainHead>, 3> mTeamHeadsAtk, mTeamHeadsDef;
};
