#pragma once
#include "ui/UIBaseForm.h"

// A list under a title, as most windows of the arenas are. What it shows is asked for at each opening, and again once a lost
// connection is back.
class UI_ArenaListPanel : public UIBaseForm {
    FIELDS(UI_ArenaListPanel, UIBaseForm, mLoopListView, CloseBtn, mTitle, mItemsRoot)
public:
    explicit UI_ArenaListPanel(int title);  // its language id

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnReconnect() override;

protected:
    virtual void QuestList() {}
    virtual Ref<Component> OnGetItemByIndex(LoopList& list, int index) = 0;
    void ShowList(std::size_t count);
    void HideList();  // until there is something to show

    Ref<LoopList> mLoopListView;

private:
    int m_title;
    Ref<Button> CloseBtn;
    Ref<Text> mTitle;
    Ref<Node> mItemsRoot;
};
