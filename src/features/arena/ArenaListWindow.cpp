#include "features/arena/ArenaListWindow.h"

#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"

UI_ArenaListPanel::UI_ArenaListPanel(int title) : m_title(title) {
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    HOTFIX_CTOR(title);
}

void UI_ArenaListPanel::OnAwake() {
    HOTFIX(OnAwake);
    CloseBtn->onClick.Subscribe(this, &UI_ArenaListPanel::CloseUIForm);
    SetCaptions({{mTitle, m_title}});
}

void UI_ArenaListPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    HideList();
    QuestList();
}

void UI_ArenaListPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    QuestList();
}

void UI_ArenaListPanel::HideList() {
    HOTFIX(HideList);
    mItemsRoot->SetActive(false);
}

void UI_ArenaListPanel::ShowList(std::size_t count) {
    HOTFIX(ShowList, count);
    mItemsRoot->SetActive(true);
    mLoopListView->Init(static_cast<int>(count), {this, &UI_ArenaListPanel::OnGetItemByIndex});
}
