#pragma once
#include "platform/ui/Control.h"

struct Graphic;

struct Toggle : Control {
    FIELDS(Toggle, Control, on)
    OPTIONAL_FIELDS(Toggle, onChange, group, groupRoot, canClear, graphic)
    METHODS(Toggle, On, SetOn, Press)
public:
    Event<bool, Toggle&> onChange;  // on a real change, at once; in a group the others' "off" comes first
    std::string group;  // of these only one is on
    Ref<Node> groupRoot;  // where the group's name counts: the root of its template; none: the window
    bool canClear = false;  // a press may turn the group's last one off
    Ref<Graphic> graphic;  // shown while on

    bool On() const { return on; }
    void SetOn(bool isOn);
    void Press();  // as a click does

    void Awake() override;
    bool Takes(Pointer::Kind kind) const override { return kind == Pointer::Click; }
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    std::vector<Ref<Toggle>> Others() const;
    void Show();
    bool on = false;
};
