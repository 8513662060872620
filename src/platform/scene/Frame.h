#pragma once
#include "platform/scene/Component.h"

class DrawList;

// One turn of the loop: arrivals, Start, FixedUpdate, Update, timed calls and routines, tweens, animation, LateUpdate,
// drawing, routines that waited for the end of the frame, removals and scene changes.
struct Frame {
    enum Step { Arrivals, Tweens, Animation, Drawing, Showing, Removals, StepCount };  // Drawing: layout, then the list at 100
    using Work = void (*)();
    // A module's share of each frame, registered beside itself; within a step the lower number comes first.
    static bool Add(Step step, Work work, int order = 0);
    static void Run();
    static DrawList& items;  // what this frame shows, back to front; see render/DrawList.h

private:
    friend struct Component;
    struct HookList;
    static HookList& List(int hook);
    static void Enlist(Component& component);
};
