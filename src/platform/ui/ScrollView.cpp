#include "platform/ui/ScrollView.h"

#include "platform/ui/Canvas.h"
#include "platform/ui/Flow.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"

template struct Registered<ScrollView>;

constexpr float kWheelStep = 60, kSlowing = 2, kSpring = 12;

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
    if (Ref<Flow> flow = content->node().Get<Flow>()) content->SetHeight(flow->Length());
    else if (Ref<Text> text = content->node().Get<Text>()) text->FitHeight();
}

// ---- Position
static const Layout* ParentOf(const Ref<Layout>& content) {
    Ref<Node> parent = content ? content->node().Parent() : Ref<Node>();
    return parent ? parent->GetLayout() : nullptr;
}
Vec2 ScrollView::Sight() const {
    const Layout* window = ParentOf(content);
    return window ? window->Size() : Vec2(0);
}
Vec2 ScrollView::Room() const { return content ? glm::max(content->Size() - Sight(), Vec2(0)) : Vec2(0); }
Vec2 ScrollView::Shift() const {
    const Layout* window = ParentOf(content);
    if (!window) return Vec2(0);
    Rect seen = window->Area(), whole = content->Area();
    Vec2 place = content->PivotPlace();
    return {seen.x - (place.x + whole.x), place.y + whole.Top() - seen.Top()};
}
void ScrollView::SetShift(Vec2 shift) {
    if (!content) return;
    Vec2 way = shift - Shift();
    if (way == Vec2(0)) return;
    content->SetPivotPlace(content->PivotPlace() + Vec2(-way.x, way.y));
}
void ScrollView::Settle() {
    m_speed = Vec2(0);
    SetShift(glm::clamp(Shift(), Vec2(0), Room()));
}
void ScrollView::Rewind() {
    m_speed = Vec2(0);
    SetShift(Vec2(0));
}

// Converts a shift into a position. Content that fits and cannot scroll still gets a position outside of 0..1 while it is pulled.
static float ShareOf(float shift, float room, float sight) {
    if (room > 0) return shift / room;
    return sight > 0 ? shift / sight + (shift > 0 ? 1.0F : 0.0F) : 0;
}
Vec2 ScrollView::Position() const {
    Vec2 shift = Shift(), room = Room(), sight = Sight();
    return {ShareOf(shift.x, room.x, sight.x), 1 - ShareOf(shift.y, room.y, sight.y)};
}
void ScrollView::SetPosition(Vec2 position) {
    if (m_reporting) return;  // called by the scrollbar that Report is updating
    m_speed = Vec2(0);
    Put(glm::clamp(Vec2(position.x, 1 - position.y), Vec2(0), Vec2(1)) * Room());
}
void ScrollView::Put(Vec2 shift) {
    SetShift(shift);
    Moved();
    Report();
}
void ScrollView::Report() {
    Vec2 position = Position();
    if (bar) {
        m_reporting = true;
        Vec2 part = Sight() / glm::max(Room() + Sight(), Vec2(1));
        bar->part = vertical ? part.y : part.x;
        bar->SetValue(vertical ? position.y : position.x);
        m_reporting = false;
    }
    if (position == m_reported) return;
    m_reported = position;
    onChange.Raise(position);
}

// ---- Scrolling
static Vec2 Beyond(Vec2 shift, Vec2 room) { return shift - glm::clamp(shift, Vec2(0), room); }

// Moves the content with the finger. Past an end it follows less and less.
void ScrollView::Pull(Vec2 way) {
    Vec2 shift = Shift(), beyond = Beyond(shift, Room());
    for (int i = 0; i < 2; ++i)
        if (beyond[i] * way[i] > 0) way[i] *= std::max(0.0F, 0.5F - std::abs(beyond[i]) / std::max(1.0F, Sight()[i]));
    Put(shift + way);
}
void ScrollView::OnBeginDrag(PointerData& data) {
    m_dragging = true;
    m_speed = m_way = Vec2(0);
    m_finger = layout().ToLocal(data.at).value_or(Vec2(0));
}
void ScrollView::OnDrag(PointerData& data) {
    std::optional<Vec2> at = layout().ToLocal(data.at);  // without data.camera, which belongs to the element under the finger
    if (!at || !m_dragging) return;
    Vec2 way = Vec2(m_finger.x - at->x, at->y - m_finger.y) * Vec2(horizontal, vertical);
    m_finger = *at;
    m_way += way;
    Pull(way);
}
void ScrollView::OnEndDrag(PointerData&) { m_dragging = false; }
void ScrollView::OnDisable() {
    m_dragging = false;
    Settle();
}
bool ScrollView::Takes(Pointer::Kind kind) const {
    return kind == Pointer::BeginDrag || kind == Pointer::Drag || kind == Pointer::EndDrag || kind == Pointer::Scroll;
}
void ScrollView::OnPointer(Pointer::Kind kind, PointerData& data) {
    if (kind == Pointer::BeginDrag) OnBeginDrag(data);
    else if (kind == Pointer::Drag) OnDrag(data);
    else if (kind == Pointer::EndDrag) OnEndDrag(data);
    else if (kind == Pointer::Scroll && !m_dragging) {
        const Vec2 way(data.delta.x != 0 ? data.delta.x : -data.delta.y, -data.delta.y);  // a vertical wheel scrolls any list
        Put(glm::clamp(Shift() + kWheelStep * way * (vertical ? Vec2(0, 1) : Vec2(1, 0)), Vec2(0), Room()));
    }
}

void ScrollView::LateUpdate() {
    Fit();
    float seconds = std::clamp(Clock::realDelta, 0.001F, 0.1F);
    if (m_dragging)
        m_speed = glm::mix(m_speed, std::exchange(m_way, Vec2(0)) / seconds, 0.7F);  // drops to 0 while the finger rests
    else Glide(seconds);
    Report();
}
// Lets the content run on after a swipe, and spring back from beyond an end.
void ScrollView::Glide(float seconds) {
    Vec2 shift = Shift(), beyond = Beyond(shift, Room());
    if (beyond == Vec2(0) && m_speed == Vec2(0)) return;
    for (int i = 0; i < 2; ++i) {
        if (beyond[i] != 0) {
            m_speed[i] = 0;
            shift[i] += std::abs(beyond[i]) < 0.5F ? -beyond[i] : beyond[i] * (std::exp(-kSpring * seconds) - 1);
        } else {
            shift[i] += m_speed[i] * seconds;
            m_speed[i] = std::abs(m_speed[i]) < 5 ? 0 : m_speed[i] * std::exp(-kSlowing * seconds);
        }
    }
    Put(shift);
}
