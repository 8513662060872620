/*
 * Finds scene objects by class and field name, and explains why a tap on a node would miss it.
 * ClickObstacle checks the causes one after another, with the hit test last, and returns the first
 * that applies. FindElement gets the owning component from FindComponent and lets FieldAt walk
 * through its described fields to the reference.
 */
#include "platform/ui/FindElement.h"

#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Layout.h"

// Siblings of the same name have the same path, so it does not always identify a single node.
std::string PathOf(const Node& node) {
    Ref<Node> parent = node.Parent();
    return parent ? PathOf(*parent) + "/" + node.name : node.name;
}

std::optional<Vec2> ScreenCenterOf(const Node& node) {
    const Canvas* canvas = Canvas::Of(node);
    if (!canvas || !node.GetLayout()) return std::nullopt;
    Vec3 middle = node.ToWorld(Vec3(node.GetLayout()->Area().Center(), 0));
    // Without a camera, the canvas's world coordinates are already screen pixels.
    return Vec2(canvas->camera ? canvas->camera->ToScreen(middle) : middle);
}

static std::string InactiveReason(const Node& node) {
    // Begins at the node itself, so the nearest inactive node is named, even if others above it
    // are inactive too.
    for (Ref<Node> n(const_cast<Node*>(&node)); n; n = n->Parent())
        if (!n->Active()) return PathOf(*n) + " is inactive";
    return "";
}

static std::string DisabledReason(const Ref<Node>& taker) {
    if (!taker) return "";
    for (const Ref<Control>& control : taker->All<Control>())
        if (!control->Usable()) return PathOf(*taker) + " is disabled";
    return "";
}

static std::string ClippedReason(const Node& node, Vec2 at) {
    // The point is tested in each mask's own space; if it has no counterpart there, it counts as
    // outside.
    for (const Ref<Mask>& mask : node.AllAbove<Mask>())
        if (auto inside = mask->layout().ToLocal(at); mask->Running() && (!inside || !mask->layout().Area().Has(*inside)))
            return "it lies outside of " + PathOf(mask->node()) + ", scrolled away or cut off";
    return "";
}

std::string ClickObstacle(const Node& node) {
    if (std::string hidden = InactiveReason(node); !hidden.empty()) return hidden;
    // The taker may be a parent: an icon inside a button is judged by whether the button can be
    // used and reached.
    Ref<Node> wanted = EventSystem::TakerOf(const_cast<Node&>(node), Pointer::Click);
    if (std::string disabled = DisabledReason(wanted); !disabled.empty()) return disabled;
    std::optional<Vec2> at = ScreenCenterOf(node);
    // Without a canvas there is no screen point to test, so no obstacle is reported.
    if (!at) return "";
    std::string position = std::to_string(static_cast<int>(at->x)) + ", " + std::to_string(static_cast<int>(at->y));
    if (!Camera::PixelsOf(nullptr).Has(*at)) return "it is off the screen, at " + position;
    if (std::string clipped = ClippedReason(node, *at); !clipped.empty()) return clipped;
    auto hits = EventSystem::Current()->HitsAt(*at);
    if (hits.empty())
        return "nothing takes a touch at " + position + (EventSystem::Current()->Running() ? "" : ": the event system is off");
    Ref<Node> front = hits.front();
    // With a taker, the front hit must lead to that same taker. Without one, it is enough that the
    // front node and this one lie on the same branch.
    bool reached = wanted ? EventSystem::TakerOf(front, Pointer::Click) == wanted : front->IsBelow(node) || node.IsBelow(*front);
    return reached ? "" : PathOf(*front) + " lies over it";
}

Ref<Component> FindComponent(std::string_view ofClass, int which, std::string* missing) {
    const ClassInfo* wanted = FindClass(ofClass);
    int seen = 0;
    for (const Ref<Component>& c : Scenes::All<Component>()) {
        const ClassInfo* own = FindClass(typeid(*c));
        // `seen` increases only for components of the wanted class: with `which` 1, the first
        // match is passed over and the second returned. After a failed search it holds their total
        // number for the message.
        if (wanted && own && own->Is(*wanted) && seen++ == which) return c;
    }
    if (missing)
        *missing = wanted ? "only " + std::to_string(seen) + " active " + std::string(ofClass)
                          : "no class is called " + std::string(ofClass);
    return {};
}

// Resolves a path such as "mTogs[1]" or "mGold.mIcon" step by step.
static std::optional<::Field> FieldAt(const ClassInfo& info, void* object, std::string_view path) {
    // "mTogs[1].mIcon" is split into "mTogs" and "[1].mIcon"; without a dot or bracket, the whole
    // path is the name.
    auto end = std::min(path.find_first_of(".["), path.size());
    std::optional<::Field> field = FindField(info, object, path.substr(0, end));
    path.remove_prefix(end);
    while (field && path.starts_with('[')) {
        const std::size_t index = std::strtoul(path.data() + 1, nullptr, 10);
        std::size_t count = 0;
        if (!field->type->items) return std::nullopt;
        auto* items = static_cast<std::byte*>(field->type->items(field->address, count));
        if (index >= count) return std::nullopt;
        // An item's address follows from its size: index 2 with items of 8 bytes lies 16 bytes
        // after the start.
        field = ::Field{items + index * field->type->item->size, field->type->item};
        path.remove_prefix(std::min(path.find(']') + 1, path.size()));
    }
    if (!field || path.empty()) return field;
    // For "mGold.mIcon", ".mIcon" is left here; the dot is dropped and the search goes on among
    // the fields of mGold's record.
    return field->type->record ? FieldAt(*field->type->record, field->address, path.substr(1)) : std::nullopt;
}

Ref<Object> FindElement(std::string_view ofClass, std::string_view name, int which, std::string* missing) {
    Ref<Component> owner = FindComponent(ofClass, which, missing);
    if (!owner) return {};
    auto field = FieldAt(*FindClass(typeid(*owner)), &*owner, name);
    // Only a field of kind Handle may be read as a RefBase. An empty reference is reported just
    // like a missing field.
    Ref<Object> found(field && field->type->kind == Type::Handle ? *static_cast<const RefBase*>(field->address) : RefBase{});
    if (missing) *missing = found ? "" : std::string(ofClass) + " has no " + std::string(name);
    return found;
}
