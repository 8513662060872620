#pragma once
#include "platform/ui/Control.h"

struct Graphic;

struct Toggle : Control {
    FIELDS(Toggle, Control, on)
    OPTIONAL_FIELDS(Toggle, onChange, group, groupRoot, canClear, graphic)
    METHODS(Toggle, On, SetOn, Press)
public:
    Event<bool, Toggle&> onChange;  // raised only if the value has changed; in a group after the others were turned off
    std::string group;  // of all toggles with the same group only one is on
    Ref<Node> groupRoot;  // the scope of the group's name: the root of the template or, if empty, the window
    bool canClear = false;  // a press may turn off the only toggle of the group that is on
    Ref<Graphic> graphic;  // shown while the toggle is on

    bool On() const { return on; }
    void SetOn(bool isOn);
    void Press();  // does the same as a click

    void Awake() override;
    bool Takes(Pointer::Kind kind) const override { return kind == Pointer::Click; }
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    std::vector<Ref<Toggle>> Others() const;
    void Show();
    bool on = false;
};
