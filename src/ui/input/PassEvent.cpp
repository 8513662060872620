/*
 * Two components that lie in front of other elements and hand clicks to a node found among the
 * event system's hits at the pointer. PassEvent follows the pointer while it is dragged, and
 * offers a click that was not preceded by a drag to one hit after another until one accepts it.
 * BtnPenetrate looks only for the node named in mGuidBtnName, and reports the outcome through
 * onPassed or onMissed.
 */
#include "ui/input/PassEvent.h"

#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"

STATIC_FIELDS(BtnPenetrate, mGuidBtnName)

bool PassEvent::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    return kind == Pointer::Down || kind == Pointer::Up || kind == Pointer::Click || kind == Pointer::BeginDrag ||
           kind == Pointer::Drag || kind == Pointer::EndDrag;
}

void PassEvent::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    // Each press starts a new gesture, so an earlier drag no longer suppresses the click.
    if (kind == Pointer::Down) _click = true;
    if (kind == Pointer::Click && _click) PassClick(data);
    if (kind != Pointer::Drag) return;
    // Moving the element must not also click what is below the place where it is dropped.
    _click = false;
    Layout* area = node().Parent() ? node().Parent()->GetLayout() : nullptr;
    // Without a parent layout, or if the point cannot be converted, the node stays where it is.
    if (auto position = area ? area->ToLocal(data.at, data.camera) : std::nullopt) node().SetLocalPos({*position, 0});
}

void PassEvent::PassClick(PointerData& data) {
    HOTFIX(PassClick, data);
    Ref<EventSystem> events = EventSystem::Current();
    if (!events) return;
    // A hit for which Deliver returns false does not end the search; the next one is tried.
    for (const Ref<Node>& hit : events->HitsAt(data.at))
        if (hit && hit != data.hit && hit != mask && !hit->IsBelow(node()) && events->Deliver(hit, Pointer::Click, data)) return;
}

bool BtnPenetrate::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    return kind == Pointer::Click;
}

// Returns true for the head of a hero that cannot be selected.
static bool IsLocked(const Node& head) {
    Ref<Node> mask = head.Child("HeadMask");
    Ref<Image> image = mask ? mask->Get<Image>() : Ref<Image>();
    // A mask that is missing, hidden or has a disabled image does not lock the head.
    return image && image->Enabled() && mask->ActiveInScene();
}

Ref<Node> BtnPenetrate::ButtonAt(Vec2 screen) {
    HOTFIX_STATIC(BtnPenetrate, ButtonAt, screen);
    if (mGuidBtnName.empty()) return {};
    auto hits = EventSystem::Current()->HitsAt(screen);
    // Hits with other names are skipped, so they do not block the button even if they come first.
    auto button = std::ranges::find_if(hits, [](const Ref<Node>& hit) { return hit && hit->name == mGuidBtnName; });
    if (button == hits.end()) return {};
    const bool isHead = mGuidBtnName == "ItemBackground";
    if (isHead && IsLocked(**button)) return {};
    return *button;
}

void BtnPenetrate::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    if (kind != Pointer::Click) return;
    Ref<Node> button = ButtonAt(data.at);
    if (!button) return onMissed.Call();
    EventSystem::Current()->Deliver(button, Pointer::Click, data);
    onPassed.Call();
}
