#include "features/guild/GuildTabs.h"

#include "platform/ui/Button.h"
#include "platform/ui/Image.h"

void UI_GuildTabs::Select(int index) {
    HOTFIX(Select, index);
    OnSelect.Call(index);
    for (const Ref<UI_GuildTab>& tab : mBtns) tab->SetBtnState(index);
}

void UI_GuildTab::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_GuildTab::ClickBtn);
}

void UI_GuildTab::SetBtnState(int index) {
    HOTFIX(SetBtnState, index);
    mSelectedIcon->SetActive(index == mBtnIdx);
}

void UI_GuildTab::ClickBtn() {
    HOTFIX(ClickBtn);
    mControl->Select(mBtnIdx);
}
