#pragma once
#include "data/tables/ItemTables.h"
#include "ui/UIBaseForm.h"

class UI_FusionItemCell;
class UI_FusionItemWin;

// What the answer to a fusion says: the first argument of the window's refresh.
enum class RefreshFusion {
    Made,  // and what, by item id
    Refused
};

// Makes better equipment out of what it needs: a tab for each place on the body, and the furnace.
class UI_FusionEquipmentPanel : public UIBaseForm {
    FIELDS(UI_FusionEquipmentPanel, UIBaseForm, mCloseBtn, mHelpBtn, mTitleDesc, mTagBtns, mLoopListView, win3)
public:
    static inline Ref<UI_FusionEquipmentPanel> mInstance;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnAmounts() override;
    void OnDisplay() override;
    void OnReconnect() override;
    void OnClose() override;

private:
    void OpenPanel();
    void ShowTab(int tab);
    void ShowList();
    void FillCell(UI_FusionItemCell& cell, int index);
    void ClickItem(int tabId);
    const std::vector<int>& Items() const;

    Ref<Button> mCloseBtn, mHelpBtn;
    Ref<Text> mTitleDesc;
    std::array<Ref<Toggle>, 4> mTagBtns;
    Ref<LoopList> mLoopListView;
    Ref<UI_FusionItemWin> win3;

    enumWearEquipPosType mCurEquipType = enumWearEquipPosType::None;
    int mTargetTabId = 0;  // selected
};
