/*
 * Shows an activity's goods in a grid and lets the player buy some of them. UpdateScrollData gives
 * each cell a shared pointer to its task, which the cell keeps, so BuyItem works with the same
 * goods that SetItemUI drew. The number of purchases left decides the label, the button and the
 * limit of the purchase dialog. The dialog's callback passes the chosen amount to
 * QuestGetActivity.
 */
#include "features/activities/ShopTab.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/boxes/ShopBuyItemTip.h"
#include "ui/cells/UI_WonderfulActivityItemCell.h"
#include "ui/tips/DetailsTips.h"
#include "ui/tips/TopTips.h"

template struct Registered<UI_WonderfulActivityShopWin>;  // registers the class, which only its template uses

// The result can be null for an unknown id, so it needs a test unless the id was checked earlier.
static Ptr<const ItemData> ItemOf(int id) { return TableWrapper<ItemData>::Instance->GetData(id); }

void UI_WonderfulActivityShopWin::UpdateWin(ActivityWinType page) {
    HOTFIX(UpdateWin, page);
    UI_ActivityTab::UpdateWin(page);
    // Reads m_tasks, so it follows the base class's update.
    ShowOwned(page == ActivityWinType::ShopWithItem);
}

void UI_WonderfulActivityShopWin::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    constexpr int kPerRow = 3;
    const auto fill = [this](UI_WonderfulActivityShopItem& cell, int index) {
        cell.SetItemUI(ActivityId(), m_tasks.at(static_cast<std::size_t>(index)));
    };
    mLoopListView->InitCells<UI_WonderfulActivityShopItem>(static_cast<int>(m_tasks.size()), kPerRow, "WonderActivityShopItem",
                                                           {this, fill});
}

void UI_WonderfulActivityShopWin::ShowOwned(bool visible) {
    HOTFIX(ShowOwned, visible);
    // The first task's currency stands for the whole page, so goods with different currencies
    // would still show one amount. On the other page or with an empty list the id is 0, and the
    // amount is hidden if the table has no such item.
    const int money = visible && !m_tasks.empty() ? m_tasks.front()->mCostId : 0;
    const auto item = ItemOf(money);
    mItemObj->SetActive(item != nullptr);
    if (!item) return;
    SetItemIcon(mItemIcon, money);
    mItemNum->text = std::to_string(OwnedAmount(money));
}

// ---- Something for sale
void UI_WonderfulActivityShopItem::Awake() {
    HOTFIX(Awake);
    mItem->OnSelectedItem = Slot<int>(&ShowItemTip);
    SetCaptions({{mBuyNumberMaxDesc, 5158}});
    mBuyBtn->onClick.Subscribe(this, &UI_WonderfulActivityShopItem::BuyItem);
}

void UI_WonderfulActivityShopItem::SetItemUI(int activityId, Shared<ActivityTaskData> goods) {
    HOTFIX(SetItemUI, activityId, goods);
    mActivityId = activityId;
    m_goods = goods;
    // Both lists are tested because front() on an empty vector is undefined.
    const bool hasItem = !goods->mItemIds.empty() && !goods->mItemNums.empty();
    // Goods whose item or currency is unknown hide the cell. BuyItem relies on this: it uses both
    // table entries and the first list elements without testing them again.
    const bool known = hasItem && ItemOf(goods->mItemIds.front()) && ItemOf(goods->mCostId);
    SetActive(known);
    if (!known) return;
    // Needs m_goods, which is assigned above.
    const std::int64_t left = mAcitivyMaxBuyTimes();
    mItem->SetItemUI(goods->mItemIds.front(), goods->mItemNums.front(), false);
    SetItemIcon(m_MoneyIcon, goods->mCostId);
    m_Price->text = Global::SetCurrencyShow(goods->mCostNum);
    for (const Ref<Text>& part : {mBuyNumberMaxDesc, mMaxBuyNum}) part->SetActive(left >= 0);
    mMaxBuyNum->text = std::to_string(left) + "/" + std::to_string(goods->mTaskBuyTimes);
    // Just 0 disables the button; -1, for unlimited goods, leaves it enabled.
    mBuyBtn->interactable = left != 0;
    SetGrey(mBuyBtn->image, left == 0);
}

std::int64_t UI_WonderfulActivityShopItem::mAcitivyMaxBuyTimes() const {
    HOTFIX(mAcitivyMaxBuyTimes);
    // With a limit of 5, 2 purchases leave 3 and 6 leave 0. A limit of 0 gives -1, which keeps
    // "unlimited" apart from "sold out".
    return m_goods->mTaskBuyTimes < 1 ? -1 : std::max(0, m_goods->mTaskBuyTimes - m_goods->mTaskOverVal);
}

void UI_WonderfulActivityShopItem::BuyItem() {
    HOTFIX(BuyItem);
    const ActivityTaskData& goods = *m_goods;
    // Tests the price of a single purchase; the amount is chosen later, in the dialog.
    const bool affordable = OwnedAmount(goods.mCostId) >= goods.mCostNum;
    if (!affordable) return TopTips::ShowTopTips(520, ItemOf(goods.mCostId)->Name);  // "Not enough: {0}"
    const int item = goods.mItemIds.front();
    const std::string title = Global::TextOf(ItemOf(item)->Name);
    const std::string buttonText = Global::GetString(5156);
    constexpr int kInitialTimes = 1;
    // Copies the ids, so the purchase stays with these goods even if the cell is given others
    // while the dialog is open.
    const auto buy = [activity = mActivityId, task = goods.mTaskId](std::int64_t times) {
        QuestGetActivity(activity, task, times);
    };
    ShopBuyItemTip::SetDealTip(title, buttonText, kInitialTimes, goods.mCostNum, goods.mCostId, item, goods.mItemNums.front(),
                               mAcitivyMaxBuyTimes(), {this, buy});
}
