#pragma once
#include "platform/motion/Tween.h"

// The pointer of a prize wheel. It speeds up, slows down and stops at the slot that was won.
class WheelPointer : public Component {
    FIELDS(WheelPointer, Component)
    OPTIONAL_FIELDS(WheelPointer, ItemCount, ARound, AllTime, isAbs, isReverse, isHaveIndex)
public:
    Slot<> OnStopped;

    void Turn(int slot);  // stops at this slot, from 1; 0: stops pointing up, for several prizes
    void Stop();  // stops immediately and points up
    bool IsTurning() const;

    int ItemCount = 8;  // number of slots, clockwise from the top
    int ARound = 3;  // full turns before it stops
    float AllTime = 2;  // duration of a spin in seconds
    bool isAbs = false;  // true: the first slot is centred at the top; false: it begins there
    bool isReverse = false;  // clockwise
    bool isHaveIndex;  // false: always stops at the first slot

protected:
    WheelPointer(bool& isTurning, bool haveIndex) : isHaveIndex(haveIndex), m_isTurning(isTurning) {}

private:
    void Finish();

    TweenRef m_tween;
    bool& m_isTurning;  // the derived class's IsMove
};

// Each kind of wheel has a pointer class of its own, which keeps its first instance and whether a pointer is turning.
class UI_TurnControl : public WheelPointer {  // for the lucky wheels
    FIELDS(UI_TurnControl, WheelPointer)
public:
    static inline Ref<UI_TurnControl> mInstance;
    static inline bool IsMove = false;
    UI_TurnControl() : WheelPointer(IsMove, true) {}

    void Start() override;
};

class UI_CampTurnControl : public WheelPointer {  // for the camps' wheels
    FIELDS(UI_CampTurnControl, WheelPointer)
public:
    static inline Ref<UI_CampTurnControl> mInstance;
    static inline bool IsMove = false;
    UI_CampTurnControl() : WheelPointer(IsMove, false) {}

    void Start() override;
};

class UI_NewTurnControl : public WheelPointer {  // for the free wheel
    FIELDS(UI_NewTurnControl, WheelPointer)
public:
    static inline Ref<UI_NewTurnControl> mInstance;
    static inline bool IsMove = false;
    UI_NewTurnControl() : WheelPointer(IsMove, false) {}

    void Start() override;
};
