#pragma once
#include "ui/UIBaseItem.h"

struct RandomShop;
struct SellList;

// An item in a shop. It is grey once it is sold out.
class UI_MarketItem : public UIBaseItem {
    FIELDS(UI_MarketItem, UIBaseItem, m_CostIcon, m_Priace, m_BuyBtn, m_itemCell)
    OPTIONAL_FIELDS(UI_MarketItem, m_SelectIndex, m_SelectTabId, m_CurrentItemID)
public:
    Slot<int, int, int> OnSelectedItem;  // called with m_SelectIndex, m_SelectTabId and the price

    void Init(const SellList& goods, int index);

    void Awake() override;

private:
    void ClickBuy();

    Ref<Image> m_CostIcon;
    Ref<Text> m_Priace;
    Ref<Button> m_BuyBtn;
    Ref<UI_ItemCell> m_itemCell;
    int m_SelectIndex = 0;  // position in the shop's list
    int m_SelectTabId = 0;  // id of the shop's row
    int m_CurrentItemID = 0;  // id of the item itself
    Ptr<const RandomShop> shopData;  // the shop's row
};
