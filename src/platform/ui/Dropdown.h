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
    Ref<Text> label;  // shows the chosen one; made when its template names none

    int Value() const { return value; }
    void SetValue(int to);
    void Open();  // lists the options below it; a press elsewhere closes them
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
