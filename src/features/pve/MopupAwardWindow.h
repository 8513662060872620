#pragma once
#include "ui/UIBaseForm.h"

class UI_ItemCell;

// The window with the rewards for sweeping fights. The arguments are the item ids and their amounts. Closing it also closes the
// window of the isle or boss that was swept.
class UI_MopupAwardPanelPanel : public UIBaseForm {
    FIELDS(UI_MopupAwardPanelPanel, UIBaseForm, m_Title, m_OkDes, mLoopListView, m_OkBtn, m_CloseBtn)
    OPTIONAL_FIELDS(UI_MopupAwardPanelPanel, AwardItemIdList, AwardItemNumList)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void OnGetAwardItemListByIndex(UI_ItemCell& cell, int index);
    void CloseBtn();

    Ref<Text> m_Title, m_OkDes;
    Ref<LoopList> mLoopListView;
    Ref<Button> m_OkBtn, m_CloseBtn;
    std::vector<int> AwardItemIdList, AwardItemNumList;
};
