/*
 * Turns each frame's pointer inputs and pressed keys into events for nodes. Handle looks up what
 * lies under a finger, sends Exit and Enter if that has changed, and then runs Press, Drag and
 * Release on the state kept for the touch id. Handlers may change the scene at any time, so
 * receivers are determined early and checked again before they are used. ReleaseInactive ends what
 * is still open on nodes that no longer receive input. Keys go to the selected node after all
 * pointer inputs.
 */
#include "platform/ui/EventSystem.h"

#include "platform/base/Clock.h"
#include "platform/scene/Frame.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/FindElement.h"
#include "platform/ui/HitTest.h"

template struct Registered<PointerData>;
template struct Registered<PointerEvents>;
template struct Registered<EventSystem>;

static Ref<EventSystem>& Latest() {
    static Ref<EventSystem> latest;
    return latest;
}

Ref<EventSystem> EventSystem::Current() {
    if (!Latest()) {
        Ref<Node> node = Node::Make("EventSystem");
        node->internal = true;
        node->KeepAcrossScenes();
        // The new component enters itself into Latest in Awake, where the return below finds it.
        node->Add<EventSystem>();
    }
    return Latest();
}

void EventSystem::Awake() { Latest() = *this; }

// Filled by MoveTo and cleared by the next StepPointer; a span from FrontHits must not be kept,
// since either may invalidate it.
static std::vector<EventSystem::FrontHit> g_frontHits;

std::span<const EventSystem::FrontHit> EventSystem::FrontHits() { return g_frontHits; }

// ---- Finding the receiver
std::vector<Ref<Node>> EventSystem::HitsAt(Vec2 screen) const {
    std::vector<Ref<Node>> nodes;
    for (const PointerHit& hit : HitTest(screen, !Running()))
        if (!hit.emptyMask) nodes.push_back(hit.node);
    return nodes;
}

static bool HasTaker(const Node& node, Pointer::Kind kind) {
    for (Component* c : node.Components())
        if (c->Running() && c->Takes(kind)) return true;
    return false;
}

template <class F>
static Ref<Node> Nearest(Ref<Node> node, F fits) {
    while (node && !fits(*node)) node = node->Parent();
    return node;
}

Ref<Node> EventSystem::TakerOf(Ref<Node> hit, Pointer::Kind kind) {
    return Nearest(hit, [kind](const Node& node) { return HasTaker(node, kind); });
}

// `inactiveToo`: also delivers to an inactive node, so that every Enter, Down and BeginDrag is followed by its counterpart.
static bool Send(const Ref<Node>& node, Pointer::Kind kind, PointerData& data, bool inactiveToo = false) {
    if (!node) return false;
    // Collected before the first call, since a handler may add or remove components; the check of
    // `c` below skips those that are gone.
    std::vector<Ref<Component>> takers;
    for (Component* c : node->Components())
        if ((c->Running() || (inactiveToo && c->Enabled())) && c->Takes(kind)) takers.emplace_back(c);
    Ref<Node> before = std::exchange(data.node, node);  // a handler may deliver another event with the same data
    for (const Ref<Component>& c : takers)
        if (c) Guarded([&] { c->OnPointer(kind, data); });
    data.node = before;
    return !takers.empty();
}

bool EventSystem::Deliver(Ref<Node> node, Pointer::Kind kind, PointerData& data) { return Send(node, kind, data); }

bool EventSystem::ReceivesInput(const Ref<Node>& node) const {
    if (!node || !node->ActiveInScene()) return false;
    if (Running()) return true;
    for (const Ref<Canvas>& canvas : node->AllAbove<Canvas>())
        if (canvas->alwaysInput) return true;
    return false;
}

// ---- Double taps
// Many players tap twice. The second tap must not hit an element that the first one has only just put under the finger.
void EventSystem::IgnoreSecondTap() {
    if (Latest()) Latest()->m_tap.ignoreSecond = true;
}

bool EventSystem::IsSecondTap(const PointerData& data) const {
    // With a threshold of 10 pixels, taps up to 50 pixels apart count as the same place.
    const float samePlace = 5 * static_cast<float>(dragThreshold);  // about half a centimetre
    if (m_tap.timeLeft <= 0 || glm::distance(data.at, m_tap.at) > samePlace) return false;
    // Looks up what lies now where the first tap was. If the tapped element is still there but the
    // finger is on a different one, the player has hit a neighbour on purpose, and the tap counts.
    const auto hits = HitsAt(m_tap.at);
    const Ref<Node> there = hits.empty() ? Ref<Node>() : TakerOf(hits.front(), Pointer::Click);
    const Ref<Node> here = TakerOf(data.hit, Pointer::Click);
    auto tapped = [this](const Ref<Node>& taker) { return taker && PathOf(*taker) == m_tap.element; };
    const bool neighbour = tapped(there) && here != there;  // the other element was already there at the first tap
    // By default, two quick taps on the same lasting button both count. The second is ignored if
    // the tapped element has given way to another one, or if IgnoreSecondTap was called.
    return !neighbour && (m_tap.ignoreSecond || !tapped(here));
}

// ---- One finger
void EventSystem::Handle(const Input::PointerInput& input) {
    const Touch& touch = input.touch;
    Finger& finger = m_fingers[touch.id];
    finger.data.id = touch.id;
    MoveTo(finger, input);
    // Scrolling neither presses nor drags. If nothing from the front hit upwards takes it, the
    // mask whose gap is under the pointer gets it, so a list also scrolls between its rows.
    if (input.scroll != Vec2(0)) {
        finger.data.delta = input.scroll;
        if (!Send(TakerOf(finger.data.hit, Pointer::Scroll), Pointer::Scroll, finger.data))
            Send(TakerOf(finger.emptyMask, Pointer::Scroll), Pointer::Scroll, finger.data);
        return;
    }
    // The input that ends a touch passes through Drag too, so its last movement arrives before
    // Release.
    if (touch.phase == Touch::Began) Press(finger);
    else Drag(finger);
    if (!touch.HasEnded()) return;
    Release(finger, touch.phase == Touch::Cancelled);
    if (touch.id == 0) return;  // unlike a lifted finger, the mouse still points somewhere
    Enter(finger, {});
    m_fingers.erase(touch.id);
}

void EventSystem::MoveTo(Finger& finger, const Input::PointerInput& input) {
    Vec2 at = input.touch.at;
    // For a new finger the previous position has no meaning; Press therefore sets the delta back
    // to zero.
    finger.data.delta = at - finger.data.at;
    finger.data.at = at;
    const auto hits = HitTest(at, !Running());
    // The hits are ordered front to back. A list's gap in front of a background gives the
    // background as `hit` and the list as `emptyMask`; with a row in front, `emptyMask` stays
    // empty.
    const auto front = std::ranges::find(hits, false, &PointerHit::emptyMask);
    finger.data.hit = front == hits.end() ? Ref<Node>() : front->node;
    finger.data.camera = front == hits.end() ? Ref<Camera>() : front->camera;
    finger.emptyMask = hits.begin() == front ? Ref<Node>() : hits.front().node;
    g_frontHits.push_back({input, finger.data.hit});
    Enter(finger,
          Nearest(finger.data.hit, [](const Node& n) { return HasTaker(n, Pointer::Enter) || HasTaker(n, Pointer::Exit); }));
}

void EventSystem::Enter(Finger& finger, Ref<Node> node) {
    if (node == finger.entered) return;
    // `entered` is replaced before Exit goes out, so the old node cannot get a second Exit if a
    // handler causes another release.
    Send(std::exchange(finger.entered, node), Pointer::Exit, finger.data, true);
    Send(node, Pointer::Enter, finger.data);
}

void EventSystem::Press(Finger& finger) {
    PointerData& data = finger.data;
    const bool second = IsSecondTap(data);
    const Ref<Node> hit = second ? Ref<Node>() : data.hit;  // a second tap has no effect, but can still begin a drag
    data.pressedAt = data.at;
    data.delta = Vec2(0);
    finger.down = true;
    // Determined before any handler runs, since a handler may change what lies under the finger.
    finger.clicked = TakerOf(hit, Pointer::Click);
    auto takesDrags = [](const Node& n) {
        return HasTaker(n, Pointer::BeginDrag) || HasTaker(n, Pointer::Drag) || HasTaker(n, Pointer::EndDrag);
    };
    // Uses data.hit, not `hit`, which is empty on a second tap.
    finger.draggable = Nearest(data.hit, takesDrags);
    if (!finger.draggable) finger.draggable = Nearest(finger.emptyMask, takesDrags);
    // A press on empty space clears the selection, whereas an ignored second tap leaves it alone.
    if (!second)
        selected = Nearest(hit, [](const Node& n) { return HasTaker(n, Pointer::Select) || HasTaker(n, Pointer::Deselect); });
    NotifySelection();
    data.pressed = finger.pressed = TakerOf(hit, Pointer::Down);
    // Looked up before Down is sent, and checked afterwards, as the Down handler may close the
    // window.
    Ref<Node> beforeDrag = TakerOf(data.hit, Pointer::BeforeDrag);
    Send(finger.pressed, Pointer::Down, data);
    if (ReceivesInput(beforeDrag)) Send(beforeDrag, Pointer::BeforeDrag, data);
}

void EventSystem::Drag(Finger& finger) {
    PointerData& data = finger.data;
    if (!finger.down || data.delta == Vec2(0)) return;
    // Measured from where the press began, so slow movements add up: with a threshold of 10, three
    // steps of 4 pixels in one direction start the drag on the third. That step is then also sent
    // as the first Drag.
    if (!finger.dragging && ReceivesInput(finger.draggable) &&
        glm::distance(data.at, data.pressedAt) >= static_cast<float>(dragThreshold)) {
        finger.dragging = true;
        data.dragged = finger.dragged = finger.draggable;
        Send(finger.dragged, Pointer::BeginDrag, data);
    }
    Send(finger.dragged, Pointer::Drag, data);
}

void EventSystem::Release(Finger& finger, bool cancelled) {
    PointerData& data = finger.data;
    // A release without a preceding press ends here.
    if (!std::exchange(finger.down, false)) return;
    const Ref<Node> clicked = TakerOf(data.hit, Pointer::Click);
    const Ref<Node> target = TakerOf(data.hit, Pointer::Drop);
    // Each handler may open or close a window, after which the other nodes no longer receive input.
    Send(std::exchange(finger.pressed, {}), Pointer::Up, data, true);
    // A click needs the same taker at press and release. If both are empty they are equal too, but
    // ReceivesInput rejects an empty node.
    if (!cancelled && !finger.dragging && clicked == finger.clicked && ReceivesInput(clicked)) {
        // Stored before Click is sent, because the handler may call IgnoreSecondTap, which must
        // mark this tap. The assignment also resets the mark of the previous one.
        m_tap = {PathOf(*clicked), data.at, doubleTap};
        Send(clicked, Pointer::Click, data);
        // Another finger on the element counts as a second tap, however late it is lifted.
        if (m_tap.ignoreSecond && m_tap.timeLeft > 0)
            for (auto& [id, other] : m_fingers)
                if (other.clicked == clicked) other.clicked = {};
    }
    if (!cancelled && ReceivesInput(finger.dragged)) Send(target, Pointer::Drop, data);
    Send(std::exchange(finger.dragged, {}), Pointer::EndDrag, data, true);
    finger.dragging = false;
    finger.clicked = finger.draggable = data.pressed = data.dragged = {};
}

// Each reference is emptied before its event goes out, so no node gets the same ending twice.
// `clicked` and `draggable` are dropped silently, as they only record what might follow.
// `dragging` stays set, so lifting the finger after a lost drag does not click.
void EventSystem::ReleaseInactive() {
    for (auto& [id, finger] : m_fingers) {
        auto lost = [&](Ref<Node>& node) { return node && !ReceivesInput(node) ? std::exchange(node, {}) : Ref<Node>(); };
        lost(finger.clicked);
        lost(finger.draggable);
        Send(lost(finger.pressed), Pointer::Up, finger.data, true);
        Send(lost(finger.dragged), Pointer::EndDrag, finger.data, true);
        Send(lost(finger.entered), Pointer::Exit, finger.data, true);
    }
}

// ---- Keyboard
void EventSystem::NotifySelection() {
    if (selected && !selected->ActiveInScene()) selected = {};
    if (selected == m_notifiedSelection) return;
    PointerData data;
    Send(std::exchange(m_notifiedSelection, selected), Pointer::Deselect, data, true);
    // Sent to m_notifiedSelection, because the Deselect handler may already have changed
    // `selected`; the next call then notices the difference.
    Send(m_notifiedSelection, Pointer::Select, data);
}

void EventSystem::SendKeys() {
    if (!ReceivesInput(selected)) return;
    PointerData data;
    Send(selected, Pointer::UpdateSelect, data);
    if (Input::Down(Keys::Return)) Send(selected, Pointer::Submit, data);
    if (Input::Down(Keys::Escape)) Send(selected, Pointer::Cancel, data);
    // Opposite keys cancel each other: Left alone gives -1, Left with Right gives 0.
    data.delta = {Input::Down(Keys::Right) - Input::Down(Keys::Left), Input::Down(Keys::Up) - Input::Down(Keys::Down)};
    if (data.delta != Vec2(0)) Send(selected, Pointer::Move, data);
}

void EventSystem::Step(std::span<const Input::PointerInput> inputs) {
    // Only this much of a long frame counts: while it lasts, the player cannot see what the first tap did.
    constexpr float kMaxFrameTime = 0.1F;
    m_tap.timeLeft -= std::min(Clock::realDelta, kMaxFrameTime);
    ReleaseInactive();
    for (const Input::PointerInput& input : inputs) {
        Handle(input);
        // Runs after each input, so that the next finger does not act on nodes that this one's
        // handlers have closed.
        ReleaseInactive();
    }
    NotifySelection();
    SendKeys();
}

static void StepPointer() {
    g_frontHits.clear();
    // If there is no event system yet, the first pointer input creates one.
    if (Latest() || !Input::PointerInputs().empty()) EventSystem::Current()->Step(Input::PointerInputs());
}

static void ReleaseInactiveNodes() {
    if (Latest()) Latest()->ReleaseInactive();
}

static const bool registered = Frame::Add(Frame::Inputs, StepPointer) && Frame::Add(Frame::Removals, ReleaseInactiveNodes, -20);
