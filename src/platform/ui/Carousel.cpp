/*
 * Turns a closed ring of items by moving m_position, a fractional index, towards the whole number
 * m_target. Turn and Center change only the target; LateUpdate then moves the ring and announces
 * the selection once it rests. A drag moves m_position directly and holds LateUpdate back until
 * its end sets the nearest item as the target. PlaceItems turns the position into each item's
 * place, scale and depth.
 */
#include "platform/ui/Carousel.h"

#include "platform/ui/Layout.h"
#include "platform/ui/Pointer.h"

template struct Registered<CarouselItem>;
template struct Registered<Carousel>;

constexpr float kItemsPerSecond = 4;  // the slowest speed at which the ring turns

void CarouselItem::OnClick() {
    if (carousel) carousel->Center(*this);
}

void CarouselItem::SetItemDepth(float depthCurveValue, int, float itemCount) {
    node().SetOrder(static_cast<int>(depthCurveValue * itemCount));
}

void CarouselItem::OnPointer(Pointer::Kind kind, PointerData&) {
    if (kind == Pointer::Click) OnClick();
}

void Carousel::Awake() {
    auto fill = [](Curve& curve, float first, float middle, float last) {
        if (curve.Count() > 0) return;
        curve.Add(0, first);
        curve.Add(0.5F, middle);
        curve.Add(1, last);
    };
    fill(place, -0.5F, 0, 0.5F);
    fill(scale, 0.5F, 1, 0.5F);
    fill(depth, 0, 1, 0);
}

void Carousel::Start() {
    m_items = node().Below<CarouselItem>(true);
    // All items get their carousel before the first OnStart runs, so that OnStart can already use
    // it on any of them.
    for (const Ref<CarouselItem>& item : m_items) item->carousel = *this;
    for (const Ref<CarouselItem>& item : m_items) Guarded([&] { item->OnStart(); });
    PlaceItems();
}

int Carousel::CenterIndex() const {
    int count = static_cast<int>(m_items.size());
    // The remainder of a negative target is negative, hence the added count: with 5 items, -1
    // becomes 4.
    return count == 0 ? -1 : (m_target % count + count) % count;
}

Ref<CarouselItem> Carousel::Centered() const {
    int i = CenterIndex();
    return i < 0 ? Ref<CarouselItem>() : m_items[static_cast<std::size_t>(i)];
}

void Carousel::Turn(int steps) {
    m_target += steps;
    // A turn by 0 steps keeps the selection as announced; any other turn has it announced again on
    // arrival.
    m_selectionNotified = m_selectionNotified && steps == 0;
}

void Carousel::Center(Ref<CarouselItem> item) {
    auto found = std::find(m_items.begin(), m_items.end(), item);
    if (found == m_items.end()) return;
    const int count = static_cast<int>(m_items.size());
    int steps = static_cast<int>(found - m_items.begin()) - CenterIndex();
    // With 5 items, going from 0 to 4 is 4 steps forwards, which becomes 1 step back.
    if (steps > count / 2) steps -= count;  // the shorter way round
    if (steps < -count / 2) steps += count;
    Turn(steps);
}

void Carousel::LateUpdate() {
    // Destroyed items go first, as PlaceItems uses the node of each item without a check.
    std::erase_if(m_items, [](const Ref<CarouselItem>& item) { return !item; });
    if (m_dragging || m_items.empty()) return;
    const auto goal = static_cast<float>(m_target);
    const float distance = goal - m_position;
    // Beyond 4/3 items the speed grows with the distance: 4 items away, the ring turns at 12 items
    // per second.
    const float step = std::max(kItemsPerSecond, 3 * std::abs(distance)) * Clock::delta;
    if (distance != 0) {
        m_position = std::abs(distance) <= step ? goal : m_position + std::copysign(step, distance);
        PlaceItems();
    }
    // The comparison is exact because the last step assigns `goal` itself. The flag starts as
    // false, so the initial item is announced too.
    if (m_position == goal && !std::exchange(m_selectionNotified, true)) NotifySelection();
}

void Carousel::NotifySelection() {
    Ref<CarouselItem> centered = Centered();
    // Goes through a copy, as SetSelectState may run code that changes m_items.
    for (const Ref<CarouselItem>& item : std::vector(m_items))
        if (item) Guarded([&] { item->SetSelectState(item == centered); });
}

void Carousel::PlaceItems() {
    auto count = static_cast<float>(m_items.size());
    std::vector<std::pair<float, Ref<CarouselItem>>> byDepth;
    for (std::size_t i = 0; i < m_items.size(); ++i) {
        // With 5 items and m_position 0, item 0 is at 0.5 and item 4 at 1.3, which wraps to 0.3,
        // left of the centre.
        float position = 0.5F + (static_cast<float>(i) - m_position) / count;
        position -= std::floor(position);  // from 0 to 1, as the ring is closed
        Node& item = m_items[i]->node();
        item.SetLocalX(place.At(position) * layout().Width());
        item.SetLocalScale(Vec3(scale.At(position)));
        byDepth.emplace_back(depth.At(position), m_items[i]);
    }
    std::stable_sort(byDepth.begin(), byDepth.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    for (const auto& [value, item] : byDepth)
        if (item) Guarded([&, value = value] { item->SetItemDepth(value, 1, count); });
}

bool Carousel::Takes(Pointer::Kind kind) const {
    return kind == Pointer::BeginDrag || kind == Pointer::Drag || kind == Pointer::EndDrag;
}

void Carousel::OnPointer(Pointer::Kind kind, PointerData& data) {
    if (m_items.empty()) return;
    if (kind == Pointer::BeginDrag) m_dragging = true;
    else if (kind == Pointer::Drag) {
        const std::optional<Vec2> now = layout().ToLocal(data.at, data.camera);
        const std::optional<Vec2> before = layout().ToLocal(data.at - data.delta, data.camera);
        const float itemWidth = layout().Width() / static_cast<float>(m_items.size());
        if (!now || !before || itemWidth <= 0) return;
        // Dragging by one item's width turns the ring by one item. Moving right lowers the
        // position, so the items follow the pointer.
        m_position -= (now->x - before->x) / itemWidth;
        PlaceItems();
    } else if (kind == Pointer::EndDrag) {
        m_dragging = false;
        // Settles on the nearest item: 2.4 goes back to 2, and -0.6 goes on to -1.
        m_target = static_cast<int>(std::lround(m_position));
        m_selectionNotified = false;
    }
}
