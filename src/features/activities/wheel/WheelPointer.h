#pragma once
#include "hotpatch/Hotfix.h"
#include "platform/motion/Tween.h"

// The pointer of a wheel. It turns some rounds, ever faster and then ever slower, and comes to rest on what was won.
class UI_TurnControl : public Component {
    FIELDS(UI_TurnControl, Component)
    OPTIONAL_FIELDS(UI_TurnControl, ItemCount, ARound, AllTime, isAbs, isReverse, isHaveIndex)
public:
    Slot<> OnRest;

    void Turn(int position);  // of the slot that was won, from 1; 0: several, and it ends pointing up
    void Stop();              // at once, pointing up
    bool IsMove() const;

    int ItemCount = 8;        // slots, clockwise from the top
    int ARound = 3;           // whole rounds
    float AllTime = 2;        // seconds
    bool isAbs = false;       // the first slot lies at the top, not behind it
    bool isReverse = false;   // clockwise
    bool isHaveIndex = true;  // false: always comes to rest on the first slot

private:
    void Rest();

    TweenRef m_turn;
    bool m_moving = false;
};
