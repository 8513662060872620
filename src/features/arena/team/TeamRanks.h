#pragma once
#include "ui/UIBaseForm.h"

// The best teams of all seasons.
class UI_Team3v3HistoryRankPanel : public UIBaseForm {
    FIELDS(UI_Team3v3HistoryRankPanel, UIBaseForm, mLoopListView, CloseBtn, mTitle, mItemsRoot)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    void QuestRankData();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn;
    Ref<Text> mTitle;
    Ref<Node> mItemsRoot;
};
