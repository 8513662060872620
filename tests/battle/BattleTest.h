#pragma once
#include "battle/BattleController.h"
#include "support/Test.h"
#include "support/Watched.h"
#include "support/game/SampleRules.h"

// A player in the sample world's city who goes into fights. The reports are made by its server's own rules.
class BattleTest : public PlayerTest {
protected:
    BattleTest();

    // Lua: "ours = side(1001, 2001), enemies = enemy_group(2), pet = 1".
    JsonDoc Report(const std::string& what);
    void GoTo(JsonDoc report, FightType type = FightType::ARENA);  // until it plays
    bool PlayToResult(double seconds = 300);  // whether it came
    void Leave();  // by the result's button, until the city is back
    bool ResultIsShown() const;

    Watched tips{"TopTips", "ShowTopTips"};
    Watched questions{"SysDialog", "ShowMsgBox2"};

private:
    SampleRules m_rules;
};
