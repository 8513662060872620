#pragma once
#include "battle/hud/UI_PopupNumberManager.h"

class Sequence;

// A number or text that pops up above an actor. Returns to its pool at the end of its animation.
class UI_PopupNumber : public Component {
    FIELDS(UI_PopupNumber, Component)
public:
    void init(Ref<Actor> actor, Ref<NodePool> popupNumberPool, PopupNumberType type);
    // Converts a duration to game time. Texts stay visible equally long when the fight is played faster, so they can be read.
    static double InRealTime(double seconds);

private:
    void PlaceAbove(Actor& actor);
    void AnimateDamage(Vec3 from, float side);
    void AnimateCritical(Vec3 from);
    void AnimateHealing(Vec3 from, int posId);
    void AnimateMiss(Vec3 from);
    void AnimateBuff(Vec3 from);
    void Free();
    void FadeFree();
    void ScaleFree();

    static inline std::array<Ref<UI_PopupNumber>, 12> lastCure;  // latest healing by position; the next one starts above it
    Ref<NodePool> _popupNumberPool;
};
