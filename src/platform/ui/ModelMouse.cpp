#include "platform/scene/Box.h"
#include "platform/scene/Frame.h"
#include "platform/ui/EventSystem.h"

// Sends mouse notices to models with a Box, for the mouse or the first finger. Elements in front of a model block them.
static Ref<Node> g_over, g_pressed;
static int g_finger = 0;  // the id of the finger that acts as the mouse; 0: the mouse itself

static void Tell(const Ref<Node>& model, Notice notice) {
    if (model) model->Notify(notice);
}
static void MoveOver(Ref<Node> model) {
    if (model == g_over) return;
    Tell(std::exchange(g_over, model), Notice::MouseExit);
    Tell(g_over, Notice::MouseEnter);
}
static bool Leads(const Touch& touch) {
    if (touch.phase == Touch::Began && g_finger == 0 && !g_pressed) g_finger = touch.id;
    return touch.id == g_finger;
}
static void Take(const Touch& touch, Ref<Node> hit) {
    bool isModel = hit && hit->ActiveInScene() && hit->Get<Box>();  // a handler may have destroyed or deactivated it
    MoveOver(isModel ? hit : Ref<Node>());
    if (touch.phase == Touch::Began) Tell(g_pressed = g_over, Notice::MouseDown);
    if (!touch.Over()) return;
    Ref<Node> released = std::exchange(g_pressed, {});
    if (touch.phase == Touch::Ended && released == g_over) Tell(released, Notice::MouseUpAsButton);
    Tell(released, Notice::MouseUp);
    if (std::exchange(g_finger, 0) != 0) MoveOver({});  // unlike the mouse, a lifted finger has no position
}
[[maybe_unused]] static const bool registered = Frame::Add(
    Frame::Arrivals,
    [] {
        for (const auto& [arrival, node] : EventSystem::FrontHits())
            if (arrival.scroll == Vec2(0) && Leads(arrival.touch)) Take(arrival.touch, node);
        Tell(g_over, Notice::MouseOver);
        Tell(g_pressed, Notice::MouseDrag);
    },
    10);
