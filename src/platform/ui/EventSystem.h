#pragma once
#include <map>

#include "platform/input/Input.h"
#include "platform/ui/Pointer.h"

// Turns touches into pointer events and finds who gets them. Disabled, it serves only canvases that always take input.
struct EventSystem : Component {
    FIELDS(EventSystem, Component, dragThreshold)
    OPTIONAL_FIELDS(EventSystem, doubleTap)
public:
    static Ref<EventSystem> Current();  // there always is one
    int dragThreshold = 10;  // pixels that a finger may move without dragging
    float doubleTap = 0.3F;  // seconds in which a second tap does nothing to what the first one has brought
    Ref<Node> selected;  // gets the keys; a press elsewhere ends that

    std::vector<Ref<Node>> HitsAt(Vec2 screen) const;  // all of them, front to back
    bool Deliver(Ref<Node> node, Pointer::Kind kind, PointerData& data);  // to exactly that node; whether something took it
    static Ref<Node> TakerOf(Ref<Node> hit, Pointer::Kind kind);  // the nearest, itself or above

    void Awake() override;
    void OnDisable() override { EndLost(); }

    struct FrontHit {
        Input::Arrival arrival;
        Ref<Node> node;  // what lay in front there, before anybody was told; none when nothing did
    };
    static std::span<const FrontHit> FrontHits();  // one for each arrival of this frame

    void Step(std::span<const Input::Arrival> arrivals);
    static void EndTaps();  // the last tap has done all that it was meant to: a second one does nothing at all
    void EndLost();  // tells nodes that went away, or are locked, that what was done to them is over

private:
    struct Finger {  // or the mouse
        PointerData data;
        Ref<Node> entered, pressed, dragged;  // they have yet to hear of its end
        Ref<Node> clicked, draggable;  // who would get a click, or a drag, of this press
        Ref<Node> between;  // the list between whose rows it is
        bool down = false, dragging = false;
    };
    struct Tap {
        std::string element;  // its path: what is built anew in its place is the same
        Vec2 at{0};
        float left = 0;  // seconds in which a second one counts as such
        bool done = false;
    };
    bool Serves(const Ref<Node>& node) const;
    void Take(const Input::Arrival& arrival);
    void MoveTo(Finger& finger, const Input::Arrival& arrival);
    void Enter(Finger& finger, Ref<Node> node);
    bool IsSecondTap(const PointerData& data) const;
    void Press(Finger& finger);
    void Drag(Finger& finger);
    void Release(Finger& finger, bool cancelled);
    void FollowSelection();
    void SendKeys();

    std::map<int, Finger> m_fingers;
    Tap m_tap;  // the last one
    Ref<Node> m_told;  // the selected node that knows of it
};
