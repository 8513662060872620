#include "platform/scene/Box.h"
#include "platform/scene/Frame.h"
#include "platform/ui/EventSystem.h"

// Sends mouse notices to models with a Box, for the mouse or the first finger. Elements in front of a model block them.
static Ref<Node> g_over, g_pressed;
static int g_finger = 0;  // the id of the finger that acts as the mouse; 0: the mouse itself

static void Notify(const Ref<Node>& model, Notice notice) {
    if (model) model->Notify(notice);
}

static void MoveOver(Ref<Node> model) {
    if (model == g_over) return;
    Notify(std::exchange(g_over, model), Notice::MouseExit);
    Notify(g_over, Notice::MouseEnter);
}

static bool ActsAsMouse(const Touch& touch) {
    if (touch.phase == Touch::Began && g_finger == 0 && !g_pressed) g_finger = touch.id;
    return touch.id == g_finger;
}

static void HandleTouch(const Touch& touch, Ref<Node> hit) {
    bool isModel = hit && hit->ActiveInScene() && hit->Get<Box>();  // a handler may have destroyed or deactivated it
    MoveOver(isModel ? hit : Ref<Node>());
    if (touch.phase == Touch::Began) Notify(g_pressed = g_over, Notice::MouseDown);
    if (!touch.HasEnded()) return;
    Ref<Node> released = std::exchange(g_pressed, {});
    if (touch.phase == Touch::Ended && released == g_over) Notify(released, Notice::MouseUpAsButton);
    Notify(released, Notice::MouseUp);
    if (std::exchange(g_finger, 0) != 0) MoveOver({});  // unlike the mouse, a lifted finger has no position
}

[[maybe_unused]] static const bool registered = Frame::Add(
    Frame::Inputs,
    [] {
        for (const auto& [input, node] : EventSystem::FrontHits())
            if (input.scroll == Vec2(0) && ActsAsMouse(input.touch)) HandleTouch(input.touch, node);
        Notify(g_over, Notice::MouseOver);
        Notify(g_pressed, Notice::MouseDrag);
    },
    10);
