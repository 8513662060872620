/*
 * Fills the rows of packs sold for money or diamonds and starts the purchase of one. The currency
 * passes from UpdateWin through GetTaskRow to the row's SetUI, where it decides which price is
 * shown, whether a VIP level is needed and how a sold-out pack is recognised. SetUI also stores
 * the ids and the level that ClickBuyBtn uses later.
 */
#include "features/activities/SaleTab.h"

#include "core/TextOrDefault.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "sdk/SDK.h"
#include "ui/Captions.h"
#include "ui/boxes/MsgBox.h"
#include "ui/cells/UI_WonderfulActivityItemCell.h"
#include "ui/tips/TopTips.h"

void UI_WonderfulActivitySaleWin::UpdateWin(ActivityWinType page) {
    HOTFIX(UpdateWin, page);
    // Set before the base class updates, so that rows built during that call get the right
    // currency.
    mWithDiamond = page == ActivityWinType::BuyWithDiamond;
    UI_ActivityTab::UpdateWin(page);
}

Ref<Component> UI_WonderfulActivitySaleWin::GetTaskRow(LoopList& list, const ActivityTaskData& task) {
    HOTFIX(GetTaskRow, list, task);
    auto row = list.NewRow<UI_WonderfulActivitySaleItem>("WonderActivitySaleAwardItem");
    row->SetUI(ActivityId(), task, mWithDiamond);
    return row;
}

// ---- A pack
void UI_WonderfulActivitySaleItem::Awake() {
    HOTFIX(Awake);
    ShowTipsOnClick(mItems);
    SetCaptions({{mBuyNumberMaxDesc, 5158}});
    mVipExpDesc->text = TextOrDefault(2099004, "修玄值");  // "VIP points"
    mBuyBtn->onClick.Subscribe(this, &UI_WonderfulActivitySaleItem::ClickBuyBtn);
}

void UI_WonderfulActivitySaleItem::SetUI(int activityId, const ActivityTaskData& task, bool withDiamond) {
    HOTFIX(SetUI, activityId, task, withDiamond);
    mActivityId = activityId;
    mTaskId = task.mTaskId;
    // A pack for money needs no VIP level, whatever the task says. This has to precede ShowPrice,
    // which reads the field and hides the level while it is 0.
    mNeedVipLevel = withDiamond ? task.mVipLevel : 0;
    ShowAwards(mItems, {task.mItemIds, task.mItemNums});
    ShowLimit(task);
    ShowPrice(task, withDiamond);
    // The currencies tell a sell-out differently: diamond packs by a positive status, money packs
    // by the count. With a limit of 3, a money pack is still for sale after 2 purchases and sold
    // out after 3.
    const bool allBought = withDiamond ? task.mTaskStatus > 0 : task.mTaskOverVal >= task.mTaskBuyTimes;
    // A limit below 1 means no limit. Without the first test, an unlimited money pack that nobody
    // has bought would count as sold out, since 0 >= 0.
    SetButtonState(task.mTaskBuyTimes >= 1 && allBought);
}

void UI_WonderfulActivitySaleItem::ShowLimit(const ActivityTaskData& task) {
    HOTFIX(ShowLimit, task);
    for (const Ref<Text>& part : {mBuyNumberMaxDesc, mMaxBuyNum}) part->SetActive(task.mTaskBuyTimes >= 1);
    // Shows what is left: a limit of 5 with 2 bought gives "3/5". A count above the limit gives 0,
    // not a negative number.
    mMaxBuyNum->text =
        std::to_string(std::max(0, task.mTaskBuyTimes - task.mTaskOverVal)) + "/" + std::to_string(task.mTaskBuyTimes);
}

void UI_WonderfulActivitySaleItem::ShowPrice(const ActivityTaskData& task, bool withDiamond) {
    HOTFIX(ShowPrice, task, withDiamond);
    for (const Ref<Text>& part : {mVipExpDesc, mVipExpVal, mPrice}) part->SetActive(!withDiamond);
    mVipExpVal->text = "+" + std::to_string(task.mVipExp);
    mPrice->text = SDK::current()->m_currency + General(task.mTaskPrice);
    mVipLevel->SetActive(mNeedVipLevel >= 1);
    mVipLevel->text = "VIP " + std::to_string(mNeedVipLevel);
    // The icon is hidden if the cost item isn't in the table; the diamond price stays visible.
    mDiamondIcon->SetActive(withDiamond && TableWrapper<ItemData>::Instance->GetData(task.mCostId));
    mDiamondPrice->SetActive(withDiamond);
    if (withDiamond) SetItemIcon(mDiamondIcon, task.mCostId);
    mDiamondPrice->text = std::to_string(task.mCostNum);
}

void UI_WonderfulActivitySaleItem::SetButtonState(bool soldOut) {
    HOTFIX(SetButtonState, soldOut);
    mBuyBtn->interactable = !soldOut;
    SetGrey(mBuyBtn->image, soldOut);
}

// Remembers the pack that was clicked: the row may show another one by the time the player confirms.
void UI_WonderfulActivitySaleItem::ClickBuyBtn() {
    HOTFIX(ClickBuyBtn);
    // Compared at the click, so a level gained after the row was filled counts.
    if (Player().m_vip < mNeedVipLevel) return TopTips::ShowTopTips(57);  // "Your VIP level is too low"
    Ask(1052, {this, [activity = mActivityId, task = mTaskId] { QuestGetActivity(activity, task, 1); }});  // "Buy this?"
}
