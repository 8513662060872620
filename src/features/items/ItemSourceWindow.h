#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseForm.h"

struct ItemData;
class UI_ItemCellWithCamp;

// Shows an item's raw values, with a button that sells the item and a second page with its sources. It has no window id: it is
// meant for windows that the server's tables add.
class ItemInfoWithGetType : public UIBaseForm {
    FIELDS(ItemInfoWithGetType, UIBaseForm, m_ItemHead, m_ItemName, m_ItemType, m_ItemDes, m_SellBtn, m_BtnDesc, m_GetTypeBtn,
           m_CloseBtn, m_ItemInfo, mGetTypeObj, mTypeObj, mTypeBtnDesc)
public:
    static inline Ref<ItemInfoWithGetType> mInstance;
    // Sets what the window shows when it is next opened with any argument.
    static void ShowDetailsTips(int _itemTabId, std::string _sellBtnDesc, bool _showBtn, Slot<> _sellEvent);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

protected:  // for patches
    static inline int itemtabid = 0;
    static inline std::string sellBtnDesc;
    static inline bool showBtn = false;
    static inline Slot<> m_sellEvent;

private:
    enum class WinState { One, Two };  // number of pages shown: the item, or also its sources

    void ShowDetailsTipsInfo();
    void ShowItem(Ptr<const ItemData> item);
    void SetTypeBtns(const ItemData& item);
    void InitState();
    void ShowGetTypeWin();
    void ShowGetType();
    void ClickGetTypeBtn();
    void CloseBtnClick();

    Ref<UI_ItemCellWithCamp> m_ItemHead;
    Ref<Text> m_ItemName, m_ItemType, m_ItemDes;
    Ref<Button> m_SellBtn;
    Ref<Text> m_BtnDesc;
    Ref<Button> m_GetTypeBtn, m_CloseBtn;
    Ref<Layout> m_ItemInfo;
    Ref<Node> mGetTypeObj;  // the page with the item's sources
    std::array<Ref<Node>, 4> mTypeObj;  // one for each source
    std::array<Ref<Text>, 4> mTypeBtnDesc;
    Slot<> mSellCallback;
    WinState mCurWinState = WinState::One;
    TweenRef m_move;  // moves the item aside
};
