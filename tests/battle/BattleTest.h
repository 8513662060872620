#pragma once
#include "battle/BattleController.h"
#include "support/MethodStub.h"
#include "support/Test.h"
#include "support/game/SampleServerScripts.h"

// Takes a player from the sample world's city into fights. The battle reports are made by the sample servers' own rules.
class BattleTest : public PlayerTest {
protected:
    BattleTest();

    // Returns the report of a fight described in Lua: "ours = side(1001, 2001), enemies = enemy_group(2), pet = 1".
    JsonDoc CreateReport(const std::string& description);
    void StartFight(JsonDoc report, FightType type = FightType::ARENA);  // returns once the fight plays
    bool PlayToResult(double seconds = 300);  // returns false if there is no result by then
    void Leave();  // closes the result and waits for the city
    bool ResultIsShown() const;

    CallRecorder tips{"TopTips", "ShowTopTips"};
    CallRecorder questions{"SysDialog", "ShowMsgBox2"};

private:
    SampleServerScripts m_rules;
};
