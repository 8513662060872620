#include "features/shop/MarketItem.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/records/ShopRecords.h"
#include "data/tables/ActivityTables.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/tips/DetailsTips.h"

void UI_MarketItem::Awake() {
    HOTFIX(Awake);
    m_BuyBtn->onClick.Subscribe(this, &UI_MarketItem::ClickBuy);
    m_itemCell->OnSelectedItem = {this, [](int item) { ShowItemTip(item); }};
}

void UI_MarketItem::Init(const SellList& goods, int index) {
    HOTFIX(Init, goods, index);
    auto row = TableWrapper<RandomShop>::Instance->GetData(goods.m_tabId);
    if (!row) return SetActive(shopData != nullptr);  // keeps showing the previous item, if there was one
    shopData = row;
    m_SelectIndex = index;
    m_SelectTabId = goods.m_tabId;
    m_CurrentItemID = row->ItemID;
    const bool available = goods.m_sellOut < row->BuyNumber;
    if (auto item = TableWrapper<ItemData>::Instance->GetData(row->ItemID))
        m_itemCell->SetTurnItemUI(item, row->Bundle, true, !available);
    SetItemIcon(m_CostIcon, row->Currency);
    for (const Ref<Image>& part : {m_CostIcon, m_BuyBtn->image}) SetGrey(part, !available);
    m_BuyBtn->interactable = available;
    m_Priace->text = Global::SetCurrencyShow(row->Price);
}

void UI_MarketItem::ClickBuy() {
    HOTFIX(ClickBuy);
    OnSelectedItem.Call(m_SelectIndex, m_SelectTabId, shopData->Price);
}
