#pragma once
#include <map>

#include "platform/input/Input.h"
#include "platform/ui/Pointer.h"

// Turns touches into pointer events and sends them to the right nodes. While it is disabled, only canvases with `alwaysInput`
// receive events.
struct EventSystem : Component {
    FIELDS(EventSystem, Component, dragThreshold)
    OPTIONAL_FIELDS(EventSystem, doubleTap)
public:
    static Ref<EventSystem> Current();  // created on demand
    int dragThreshold = 10;  // pixels that a finger moves before a drag begins
    float doubleTap = 0.3F;  // seconds in which a second tap has no effect on elements that the first one has brought up
    Ref<Node> selected;  // receives the keys, until the player presses elsewhere

    std::vector<Ref<Node>> HitsAt(Vec2 screen) const;  // all nodes under the point, front to back
    bool Deliver(Ref<Node> node, Pointer::Kind kind, PointerData& data);  // to this node only; false if no component takes it
    static Ref<Node> TakerOf(Ref<Node> hit, Pointer::Kind kind);  // the nearest node, from `hit` upwards, that takes such events

    void Awake() override;
    void OnDisable() override { ReleaseInactive(); }

    struct FrontHit {
        Input::PointerInput input;
        Ref<Node> node;  // the frontmost node at that point before the event was delivered; empty if there was none
    };
    static std::span<const FrontHit> FrontHits();  // one for each input of this frame

    void Step(std::span<const Input::PointerInput> inputs);
    static void IgnoreSecondTap();  // makes the tapped element itself ignore a second tap, too
    void ReleaseInactive();  // sends Up, EndDrag and Exit to nodes that have been deactivated or no longer receive input

private:
    struct Finger {  // or the mouse
        PointerData data;
        Ref<Node> entered, pressed, dragged;  // nodes that are still to receive Exit, Up and EndDrag
        Ref<Node> clicked, draggable;  // nodes that this press may click or drag
        Ref<Node> emptyMask;  // the list, while the finger is in a gap between its rows
        bool down = false, dragging = false;
    };
    struct Tap {
        std::string element;  // path of the tapped node; a node that is rebuilt at the same path counts as the same
        Vec2 at{0};
        float timeLeft = 0;  // remaining seconds in which another tap counts as the second one
        bool ignoreSecond = false;  // see IgnoreSecondTap
    };
    bool ReceivesInput(const Ref<Node>& node) const;
    void Handle(const Input::PointerInput& input);
    void MoveTo(Finger& finger, const Input::PointerInput& input);
    void Enter(Finger& finger, Ref<Node> node);
    bool IsSecondTap(const PointerData& data) const;
    void Press(Finger& finger);
    void Drag(Finger& finger);
    void Release(Finger& finger, bool cancelled);
    void NotifySelection();
    void SendKeys();

    std::map<int, Finger> m_fingers;
    Tap m_tap;  // the last tap
    Ref<Node> m_notifiedSelection;  // the node that received the last Select
};
