#pragma once
#include "platform/motion/Tween.h"

// The pointer of a wheel. It turns some rounds, ever faster and then ever slower, and comes to rest on what was won.
class WheelPointer : public Component {
    FIELDS(WheelPointer, Component)
    OPTIONAL_FIELDS(WheelPointer, ItemCount, ARound, AllTime, isAbs, isReverse, isHaveIndex)
public:
    Slot<> OnRest;

    void Turn(int position);  // of the slot that was won, from 1; 0: several, and it ends pointing up
    void Stop();  // at once, pointing up
    bool Turns() const;

    int ItemCount = 8;  // slots, clockwise from the top
    int ARound = 3;  // whole rounds
    float AllTime = 2;  // seconds
    bool isAbs = false;  // the first slot lies at the top, not behind it
    bool isReverse = false;  // clockwise
    bool isHaveIndex;  // false: always comes to rest on the first slot

protected:
    WheelPointer(bool& turns, bool findsSlot) : isHaveIndex(findsSlot), m_turns(turns) {}

private:
    void Rest();

    TweenRef m_turn;
    bool& m_turns;  // that of its class
};

// Each kind of wheel has a class for its pointers, by which others find the first of them and know whether one turns.
class UI_TurnControl : public WheelPointer {  // of the lucky wheels
    FIELDS(UI_TurnControl, WheelPointer)
public:
    static inline Ref<UI_TurnControl> mInstance;
    static inline bool IsMove = false;
    UI_TurnControl() : WheelPointer(IsMove, true) {}

    void Start() override;
};
class UI_CampTurnControl : public WheelPointer {
    FIELDS(UI_CampTurnControl, WheelPointer)
public:
    static inline Ref<UI_CampTurnControl> mInstance;
    static inline bool IsMove = false;
    UI_CampTurnControl() : WheelPointer(IsMove, false) {}

    void Start() override;
};
class UI_NewTurnControl : public WheelPointer {  // of the wheel that gains spins
    FIELDS(UI_NewTurnControl, WheelPointer)
public:
    static inline Ref<UI_NewTurnControl> mInstance;
    static inline bool IsMove = false;
    UI_NewTurnControl() : WheelPointer(IsMove, false) {}

    void Start() override;
};
