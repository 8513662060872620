#pragma once
#include "data/tables/ItemTables.h"
#include "ui/UIBaseForm.h"

struct AdvancedText;
struct S_Item;
class UI_BagCellItem;
class UI_ItemCellWithCamp;

// Shows the player's items: a tab for each type, a filter by quality, and a button that uses, sells or composes the selected
// item. By default the first item of the list is selected.
class UI_BagPanel : public UIBaseForm {
    FIELDS(UI_BagPanel, UIBaseForm, mLoopListView, m_TitleDesc, mCloseBtn, m_ChildObj, mTagBtns, mToggleBtns, m_ItemFilterObj,
           m_NoItemTipObj, m_NoItemTipDesc, mItemSelectedObj, m_ItemIcon, mItemName, mItemType, mItemDesc, mItemAttrDesc,
           mItemAttr, mItemBtn, mItemBtnDesc, m_ChipRedPoint)
public:
    static inline Ref<UI_BagPanel> Instance;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnDisplay() override;
    void OnReconnect() override;

    void ClickAddGold();
    void ClickAddDiamond();

private:
    struct Action {  // text and callback of the button
        int text = 0;
        Slot<> press;  // empty: no button
    };
    void OpenPanel();
    void ClickToggle(int tab);
    void ChooseQuality();
    void UpdateScrollData();
    void RefreshList();
    void FillCell(UI_BagCellItem& cell, int index);
    void GetSelectedItem(UI_BagCellItem& cell);
    void SetChipRedPoint();
    void UpdateSelection(int selected, bool fromStart);

    void ClickItem(int tabId);
    Action ActionFor(const S_Item& item);
    void ShowDetails(Ptr<const ItemData> item, const Action& action);
    void ShowAttributes(const ItemData& item);
    void ClickBtnCb();

    void ClickUseFuc(int tabId);
    void UseItemQuest(int tabId, std::int64_t num);
    void OpenSellWin(int tabId);
    void SellItem(int tabId, std::int64_t num);
    void OpenMixChooseNumWin(int tabId);
    void Compose(int tabId, std::int64_t num);

    Ref<LoopList> mLoopListView;
    Ref<Text> m_TitleDesc;
    Ref<Button> mCloseBtn;
    Ref<Node> m_ChildObj;
    std::array<Ref<Toggle>, 4> mTagBtns;
    std::array<Ref<Toggle>, 6> mToggleBtns;  // filters by quality; at most one is on
    Ref<Node> m_ItemFilterObj, m_NoItemTipObj;
    Ref<Text> m_NoItemTipDesc;
    Ref<Node> mItemSelectedObj;
    Ref<UI_ItemCellWithCamp> m_ItemIcon;
    Ref<AdvancedText> mItemName;
    Ref<Text> mItemType, mItemDesc, mItemAttrDesc, mItemAttr;
    Ref<Button> mItemBtn;
    Ref<Text> mItemBtnDesc;
    Ref<Image> m_ChipRedPoint;

    BagItemType m_SelectedBagItemType = BagItemType::Props;
    ItemQualityEnum m_SelectedBagQuality = ItemQualityEnum::None;
    int mCurItemTabId = 0;  // the selected item; 0: none
    Ref<UI_BagCellItem> mSelectedCell;
    Slot<> m_BtnClickEvent;
};
