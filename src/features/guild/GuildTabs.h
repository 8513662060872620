#pragma once
#include "platform/scene/Component.h"

struct Button;
struct Image;
class UI_GuildTabs;

// One of the tabs of the mill or of the skills.
class UI_GuildTab : public Component {
    FIELDS(UI_GuildTab, Component, mBtnIdx, mBtn, mSelectedIcon, mControl)
public:
    void SetBtnState(int index);

    void Awake() override;

private:
    void ClickBtn();

    int mBtnIdx = 0;
    Ref<Button> mBtn;
    Ref<Image> mSelectedIcon;
    Ref<UI_GuildTabs> mControl;
};

// Tells the window which one was chosen, also when it was chosen already.
class UI_GuildTabs : public Component {
    FIELDS(UI_GuildTabs, Component, mBtns)
public:
    Slot<int> OnSelect;
    void Select(int index);

private:
    std::vector<Ref<UI_GuildTab>> mBtns;
};
