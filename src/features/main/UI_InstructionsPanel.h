#pragma once
#include "platform/scene/Component.h"

struct Text;

// A panel with a title and a scrollable text, shown in front of its siblings. A tap closes it.
class UI_InstructionsPanel : public Component {
    FIELDS(UI_InstructionsPanel, Component)
    OPTIONAL_FIELDS(UI_InstructionsPanel, mChildWin, mCloseObj, mTitle, mContent)
public:
    static inline Ref<UI_InstructionsPanel> mInstance;

    void SetInstructions(std::string title, std::string desc);
    void Show();
    void Hide();

    void Awake() override;
    void Start() override;

private:
    Ref<Node> mChildWin, mCloseObj;
    Ref<Text> mTitle, mContent;
};
