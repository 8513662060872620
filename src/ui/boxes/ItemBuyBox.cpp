/*
 * Shows an offer of several items for one total price and runs a callback if the player accepts.
 * ShowTip puts the offer into a static struct and opens the window, whose SetTipUI reads
 * everything from there. The same method runs again when data or the inventory changes, so the
 * amount of money shown stays current. Accepting closes the window before the callback runs.
 */
#include "ui/boxes/ItemBuyBox.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_BagCellItem.h"
#include "ui/tips/DetailsTips.h"

enum { kGold = 1, kDiamonds = 2 };

// The current offer.
static struct {
    std::string title;
    std::string button;  // the caption of the button that buys
    int item = 0;  // id of the offered item
    int count = 0;  // of the item
    int price = 0;  // of all items together
    int currency = 0;  // kGold or kDiamonds
    Slot<> buy;
} offer;

void ItemBuyBox::ShowTip(std::string title, std::string dealBtnDesc, int itemID, int itemnum, int CostNum, int moneyTabId,
                         Slot<> dealbc) {
    HOTFIX_STATIC(ItemBuyBox, ShowTip, title, dealBtnDesc, itemID, itemnum, CostNum, moneyTabId, dealbc);
    // Must come before the window is opened, since OnInitedData reads the offer and not the
    // arguments.
    offer = {title, dealBtnDesc, itemID, itemnum, CostNum, moneyTabId, dealbc};
    UIManager::ShowUIForms(UIFormConst::ItemBuyBox, {0});
}

void ItemBuyBox::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_BuyBtn->onClick.Subscribe(this, &ItemBuyBox::DealBtnOnClick);
    m_CloseBtn->onClick.Subscribe(this, &ItemBuyBox::CloseUIForm);
    m_DiamondAddBtn->onClick.Subscribe(this, &ItemBuyBox::DiamondAddBtn);
    m_ItemCell->OnSelectedItem = {this, [](int item) { ShowItemTip(item); }};
}

void ItemBuyBox::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // ShowTip passes 0. With another number, or without an argument, the widgets are left as they
    // are.
    if (data.Get<int>(0) == 0) SetTipUI();
}

void ItemBuyBox::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    SetTipUI();
}

void ItemBuyBox::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    SetTipUI();
}

void ItemBuyBox::SetTipUI() {
    HOTFIX(SetTipUI);
    const PlayerData& player = Player();
    m_Title->text = offer.title;
    mBtnDesc->text = offer.button;
    SetItemIcon(mMoneyIcon, offer.currency);
    SetItemIcon(mCostIcon, offer.currency);
    if (auto item = TableWrapper<ItemData>::Instance->GetData(offer.item)) m_ItemCell->SetItemUI(item, offer.count, true);
    m_TotalPrice->text = Global::SetCurrencyShow(offer.price);
    // The price covers all items together and is not multiplied by the count; next to it the
    // window shows what the player has of that currency.
    if (offer.currency == kGold) m_CostCount->text = Global::SetCurrencyShow(player.m_gold);
    if (offer.currency == kDiamonds) m_CostCount->text = Global::SetCurrencyShow(player.m_diamond);
    // Only diamonds can be topped up from here: the button opens the VIP window.
    m_DiamondAddBtn->SetActive(offer.currency == kDiamonds);
}

void ItemBuyBox::DealBtnOnClick() {
    HOTFIX(DealBtnOnClick);
    // Copied before closing, because the callback may call ShowTip again, which overwrites the
    // offer while the old callback is still running.
    const Slot<> buy = offer.buy;
    CloseUIForm();
    buy.Call();
}

void ItemBuyBox::DiamondAddBtn() {
    HOTFIX(DiamondAddBtn);
    UIManager::ShowUIForms(UIFormConst::VIP);
}
