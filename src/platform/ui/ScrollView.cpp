#include "platform/ui/ScrollView.h"

#include "platform/ui/Canvas.h"
#include "platform/ui/Flow.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"

template struct Registered<ScrollView>;

constexpr float kWheelStep = 60;  // units for each step of the mouse wheel
constexpr float kFriction = 2;  // how fast a swipe slows down: to 37 % in 1 / kFriction seconds
constexpr float kSpring = 12;  // how fast content returns that was pulled past an end, in the same way
constexpr float kMinSpeed = 5;  // content that is slower stops
constexpr float kMinOverscroll = 0.5F;  // content that is nearer to its end returns at once

void ScrollView::Awake() {
    if (!content) content = MakeContent();
    node().GetOrAdd<Mask>();
    if (bar)
        bar->onChange.Subscribe(
            this, [this](float value) { SetPosition(vertical ? Vec2(Position().x, value) : Vec2(value, Position().y)); });
    Fit();
}

Ref<Layout> ScrollView::MakeContent() {
    for (Node* child : node().Children())
        if (!bar || child != &bar->node()) return child->GetOrAdd<Layout>();
    return Node::Make("Content", Ref<Node>(node()))->GetOrAdd<Layout>();
}

// Gives content with a Flow or a Text the height that its lines need.
void ScrollView::Fit() {
    if (!content || !vertical) return;
    if (Ref<Flow> flow = content->node().Get<Flow>()) content->SetHeight(flow->ContentHeight());
    else if (Ref<Text> text = content->node().Get<Text>()) text->FitHeight();
}

// ---- Position
static const Layout* ParentOf(const Ref<Layout>& content) {
    Ref<Node> parent = content ? content->node().Parent() : Ref<Node>();
    return parent ? parent->GetLayout() : nullptr;
}

Vec2 ScrollView::ViewSize() const {
    const Layout* window = ParentOf(content);
    return window ? window->Size() : Vec2(0);
}

Vec2 ScrollView::ScrollRange() const { return content ? glm::max(content->Size() - ViewSize(), Vec2(0)) : Vec2(0); }

Vec2 ScrollView::ScrollOffset() const {
    const Layout* window = ParentOf(content);
    if (!window) return Vec2(0);
    const Rect view = window->Area();
    const Rect whole = content->Area();
    const Vec2 position = content->PivotPosition();
    return {view.x - (position.x + whole.x), position.y + whole.Top() - view.Top()};
}

void ScrollView::SetScrollOffset(Vec2 offset) {
    if (!content) return;
    Vec2 delta = offset - ScrollOffset();
    if (delta == Vec2(0)) return;
    content->SetPivotPosition(content->PivotPosition() + Vec2(-delta.x, delta.y));
}

void ScrollView::StopScrolling() {
    m_speed = Vec2(0);
    SetScrollOffset(glm::clamp(ScrollOffset(), Vec2(0), ScrollRange()));
}

void ScrollView::ResetScroll() {
    m_speed = Vec2(0);
    SetScrollOffset(Vec2(0));
}

// Converts an offset into a position. Content that fits and cannot scroll still gets a position outside of 0..1 while it is
// pulled.
static float ShareOf(float offset, float range, float viewSize) {
    if (range > 0) return offset / range;
    return viewSize > 0 ? offset / viewSize + (offset > 0 ? 1.0F : 0.0F) : 0;
}

Vec2 ScrollView::Position() const {
    Vec2 offset = ScrollOffset(), range = ScrollRange(), viewSize = ViewSize();
    return {ShareOf(offset.x, range.x, viewSize.x), 1 - ShareOf(offset.y, range.y, viewSize.y)};
}

void ScrollView::SetPosition(Vec2 position) {
    if (m_updatingBar) return;  // called by the scrollbar that NotifyPosition is updating
    m_speed = Vec2(0);
    ScrollTo(glm::clamp(Vec2(position.x, 1 - position.y), Vec2(0), Vec2(1)) * ScrollRange());
}

void ScrollView::ScrollTo(Vec2 offset) {
    SetScrollOffset(offset);
    OnScrolled();
    NotifyPosition();
}

void ScrollView::NotifyPosition() {
    Vec2 position = Position();
    if (bar) {
        m_updatingBar = true;
        Vec2 part = ViewSize() / glm::max(ScrollRange() + ViewSize(), Vec2(1));
        bar->part = vertical ? part.y : part.x;
        bar->SetValue(vertical ? position.y : position.x);
        m_updatingBar = false;
    }
    if (position == m_notifiedPosition) return;
    m_notifiedPosition = position;
    onChange.Raise(position);
}

// ---- Scrolling
static Vec2 Overscroll(Vec2 offset, Vec2 range) { return offset - glm::clamp(offset, Vec2(0), range); }

// Moves the content with the finger. Past an end it follows less and less.
void ScrollView::DragContent(Vec2 delta) {
    const Vec2 offset = ScrollOffset();
    const Vec2 overscroll = Overscroll(offset, ScrollRange());
    for (int axis = 0; axis < 2; ++axis) {
        const bool isPulledFurther = overscroll[axis] * delta[axis] > 0;
        if (!isPulledFurther) continue;
        const float pulledShare = std::abs(overscroll[axis]) / std::max(1.0F, ViewSize()[axis]);
        delta[axis] *= std::max(0.0F, 0.5F - pulledShare);
    }
    ScrollTo(offset + delta);
}

void ScrollView::OnBeginDrag(PointerData& data) {
    m_dragging = true;
    m_speed = m_draggedBy = Vec2(0);
    m_finger = layout().ToLocal(data.at).value_or(Vec2(0));
}

void ScrollView::OnDrag(PointerData& data) {
    std::optional<Vec2> at = layout().ToLocal(data.at);  // without data.camera, which belongs to the element under the finger
    if (!at || !m_dragging) return;
    Vec2 delta = Vec2(m_finger.x - at->x, at->y - m_finger.y) * Vec2(horizontal, vertical);
    m_finger = *at;
    m_draggedBy += delta;
    DragContent(delta);
}

void ScrollView::OnEndDrag(PointerData&) { m_dragging = false; }

void ScrollView::OnDisable() {
    m_dragging = false;
    StopScrolling();
}

bool ScrollView::Takes(Pointer::Kind kind) const {
    return kind == Pointer::BeginDrag || kind == Pointer::Drag || kind == Pointer::EndDrag || kind == Pointer::Scroll;
}

void ScrollView::OnPointer(Pointer::Kind kind, PointerData& data) {
    if (kind == Pointer::BeginDrag) OnBeginDrag(data);
    else if (kind == Pointer::Drag) OnDrag(data);
    else if (kind == Pointer::EndDrag) OnEndDrag(data);
    else if (kind == Pointer::Scroll && !m_dragging) {
        Vec2 steps(data.delta.x, -data.delta.y);
        if (steps.x == 0) steps.x = steps.y;  // a vertical wheel scrolls any list
        steps *= vertical ? Vec2(0, 1) : Vec2(1, 0);
        ScrollTo(glm::clamp(ScrollOffset() + kWheelStep * steps, Vec2(0), ScrollRange()));
    }
}

void ScrollView::LateUpdate() {
    Fit();
    float seconds = std::clamp(Clock::realDelta, 0.001F, 0.1F);
    if (m_dragging)
        m_speed = glm::mix(m_speed, std::exchange(m_draggedBy, Vec2(0)) / seconds, 0.7F);  // drops to 0 while the finger rests
    else KeepScrolling(seconds);
    NotifyPosition();
}

// Lets the content run on after a swipe, and spring back from beyond an end.
void ScrollView::KeepScrolling(float seconds) {
    Vec2 offset = ScrollOffset();
    const Vec2 overscroll = Overscroll(offset, ScrollRange());
    if (overscroll == Vec2(0) && m_speed == Vec2(0)) return;
    for (int axis = 0; axis < 2; ++axis) {
        float& speed = m_speed[axis];
        if (overscroll[axis] != 0) {
            const float returnedShare = std::abs(overscroll[axis]) < kMinOverscroll ? 1 : 1 - std::exp(-kSpring * seconds);
            offset[axis] -= overscroll[axis] * returnedShare;
            speed = 0;
        } else {
            offset[axis] += speed * seconds;
            speed = std::abs(speed) < kMinSpeed ? 0 : speed * std::exp(-kFriction * seconds);
        }
    }
    ScrollTo(offset);
}
