#pragma once
#include "platform/scene/Component.h"

struct Button;
struct Image;
class UI_GuildTabs;

// A tab in the window of the mill or of the skills.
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

// Calls OnSelect after each click on a tab and each call of Select, even if the tab is already selected.
class UI_GuildTabs : public Component {
    FIELDS(UI_GuildTabs, Component, mBtns)
public:
    Slot<int> OnSelect;
    void Select(int index);

private:
    std::vector<Ref<UI_GuildTab>> mBtns;
};
