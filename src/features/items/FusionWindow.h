#pragma once
#include "data/tables/ItemTables.h"
#include "ui/UIBaseForm.h"

class UI_FusionItemCell;
class UI_FusionItemWin;

// The result of a fusion: the first argument of UIManager::RefreshUIForms.
enum class RefreshFusion {
    Made,  // second argument: the item's id
    Refused
};

// Fuses weaker equipment into better pieces: a tab for each equipment slot, and the furnace.
class UI_FusionEquipmentPanel : public UIBaseForm {
    FIELDS(UI_FusionEquipmentPanel, UIBaseForm, mCloseBtn, mHelpBtn, mTitleDesc, mTagBtns, mLoopListView, win3)
public:
    static inline Ref<UI_FusionEquipmentPanel> mInstance;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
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
    Ref<UI_FusionItemWin> win3;  // the panel with the furnace

    enumWearEquipPosType mCurEquipType = enumWearEquipPosType::None;
    int mTargetTabId = 0;  // the selected item
};
