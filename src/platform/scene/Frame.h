#pragma once
#include "platform/scene/Component.h"

class DrawList;

// Runs one frame of the main loop: input and messages, Start, FixedUpdate, Update, asset loads, timed calls, routines, tweens,
// animation, LateUpdate, drawing, OnGui, showing the picture, routines that wait for the end of the frame, removals and scene
// changes.
struct Frame {
    enum Step { Inputs, Tweens, Animation, Drawing, Presenting, Removals, StepCount };
    using Work = void (*)();
    // Registers work for a step of every frame; lower orders run first. Modules call it from a static initialiser. In Drawing,
    // layouts are updated at negative orders and the draw list is built at 100.
    static bool Add(Step step, Work work, int order = 0);
    static void Run();
    static DrawList& drawList;  // see render/DrawList.h

private:
    friend struct Component;
    struct HookList;
    static HookList& List(int hook);
    static void Register(Component& component);
};
