#pragma once
#include "platform/ui/Control.h"

struct Text;

struct Dropdown : Control {
    FIELDS(Dropdown, Control, options)
    OPTIONAL_FIELDS(Dropdown, value, onChange, label)
    METHODS(Dropdown, Value, SetValue, Open, Close)
public:
    std::vector<std::string> options;
    Event<int> onChange;
    Ref<Text> label;  // shows the chosen option; created if the template has none

    int Value() const { return value; }
    void SetValue(int to);
    void Open();  // shows the list of options; a press elsewhere closes it
    void Close();

    void Awake() override;
    void LateUpdate() override { Show(); }
    void OnDisable() override { Close(); }
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    void Show();
    int value = 0;
    Ref<Node> m_list;
};
