#pragma once
#include "ui/UIBaseForm.h"

// Base of the arena windows that consist of a title and a list. Calls QuestList whenever the window opens, unless a derived class
// replaces OnInitedData, and again after a reconnect.
class UI_ArenaListPanel : public UIBaseForm {
    FIELDS(UI_ArenaListPanel, UIBaseForm, mLoopListView, CloseBtn, mTitle, mItemsRoot)
public:
    explicit UI_ArenaListPanel(int title);  // the title's text id

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnReconnect() override;

protected:
    virtual void QuestList() {}  // requests the list if it has to come from the server
    virtual Ref<Component> OnGetItemByIndex(LoopList& list, int index) = 0;
    void ShowList(std::size_t count);
    void HideList();  // until the data has arrived

    Ref<LoopList> mLoopListView;

private:
    int m_title;
    Ref<Button> CloseBtn;
    Ref<Text> mTitle;
    Ref<Node> mItemsRoot;
};
