/*
 * Draws one task or offer of the seven-day event and carries out clicks on its two buttons. SetUI
 * keeps the ids that the clicks need, and SetButtonByData works out from the task's state, type
 * and day which button is shown, whether it is enabled and whether it has a caption or a price.
 * The flags it leaves, mUseGet and mCanJump, later decide what a click does, so the action matches
 * what was drawn. A click does not alter the row.
 */
#include "features/activities/sevenday/SevenDayTask.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/UIFormConst.h"
#include "ui/boxes/MsgBox.h"
#include "ui/cells/UI_WonderfulActivityItemCell.h"
#include "ui/input/EventTriggerListener.h"

// Splits the items into two parallel lists, in which entry i of both belongs to the same item, as
// ShowAwards takes ids and amounts separately.
void ShowItems(std::span<const Ref<UI_WonderfulActivityItemCell>> cells, const std::vector<SevenItem>& items) {
    std::vector<int> ids, amounts;
    for (const SevenItem& item : items) {
        ids.push_back(item.id);
        amounts.push_back(item.num);
    }
    ShowAwards(cells, {ids, amounts});
}

void UI_SevenActivitySaleItem::Awake() {
    HOTFIX(Awake);
    ShowTipsOnClick(mItems);
    mGotoText->text = Global::GetString(1100037);
    // Adds the outlines if the nodes have none. The colour methods write to them without a check,
    // so this has to happen before the first SetUI.
    mButtonGetOutline = mButtonText->node().GetOrAdd<Outline>();
    mPriceOutline = mDiamondPrice->node().GetOrAdd<Outline>();
    mGotoOutline = mGotoText->node().GetOrAdd<Outline>();
    mBuyBtn->onClick.Subscribe(this, &UI_SevenActivitySaleItem::ClickBuyBtn);
    mGotoBtn->onClick.Subscribe(this, &UI_SevenActivitySaleItem::ClickGotoBtn);
    // The texts change their colours while a button is pressed.
    auto get = EventTriggerListener::Get(mBuyBtn->node());
    auto go = EventTriggerListener::Get(mGotoBtn->node());
    get->onDown = {this, [this](const Ref<Node>&) { OnGetButtonPress(); }};
    get->onUp = {this, [this](const Ref<Node>&) { OnGetButtonUp(); }};
    go->onDown = {this, [this](const Ref<Node>&) { OnGotoButtonPress(); }};
    go->onUp = {this, [this](const Ref<Node>&) { OnGotoButtonUp(); }};
}

// The task must not be null. Only its two ids are kept, not the task itself.
void UI_SevenActivitySaleItem::SetUI(Shared<SevenData> task) {
    HOTFIX(SetUI, task);
    mTaskId = task->mID;
    mFunctionId = task->mFunctionId;
    mDesc->text = task->GetNumDesc();
    SetButtonByData(*task);
    ShowItems(mItems, task->mItemList);
}

// ---- The button
void UI_SevenActivitySaleItem::SetButtonByData(const SevenData& task) {
    HOTFIX(SetButtonByData, task);
    enum State { Claimable, InProgress, Claimed };
    enum Type { FreeOnItsDay = 8, ForSale = 10 };
    constexpr int kCollect = 1100034, kCollected = 1100035, kBought = 1100043;
    const int today = Player().mSevenActivityInfo.mCurCreateDay;
    // A free reward whose day has passed can still be bought. With mDay 2 and TaskValue(0) 50, it
    // is free on day 2 and costs 50 diamonds on day 3. With a value of 0 it stays free.
    const bool missed = task.mTaskType == FreeOnItsDay && task.mDay < today && task.TaskValue(0) >= 1;
    const bool isKnownType = task.mTaskType >= 1 && task.mTaskType <= ForSale;
    const bool isSale = task.mTaskType == ForSale;
    // Something already claimed shows its caption again instead of a price.
    const bool costsDiamonds = task.mState != Claimed && (isSale || missed);
    // A type outside 1 to 10 does not count as a free claim, so it shows a price and asks before
    // sending.
    mUseGet = isKnownType && !costsDiamonds;
    // The two buttons share one place and are never shown together. A task in progress whose day
    // has begun offers the jump if it has a target. Without a target the other button appears,
    // disabled because the state is not Claimable.
    mCanJump = task.mState == InProgress && task.IsStart(today) && task.mFunctionId > 0;
    mBuyBtn->interactable = task.mState == Claimable && task.IsStart(today);
    SetGrey(mBuyBtn->image, !mBuyBtn->interactable);
    mBuyBtn->SetActive(!mCanJump);
    mGotoBtn->SetActive(mCanJump);
    const int captionWhenClaimed = isSale ? kBought : kCollected;
    mButtonText->text = Global::GetString(task.mState == Claimed ? captionWhenClaimed : kCollect);
    // For goods, value 2 is the current price and value 1 the old one: values of 300 and 100 at
    // positions 1 and 2 show 100, with 300 as the old price.
    if (isSale) ShowPrice(task.TaskValue(2), task.TaskValue(1));
    else ShowPrice(missed ? task.TaskValue(0) : 0, 0);
    // Has to follow the change of interactable above, from which the disabled colours are chosen.
    SetGetButtonColor(false);
    SetGotoButtonColor(false);
}

// Reads mUseGet, which must be set first. The caption and the price replace each other on the
// button, and an old price of 0 hides its own display.
void UI_SevenActivitySaleItem::ShowPrice(int price, int oldPrice) {
    HOTFIX(ShowPrice, price, oldPrice);
    mButtonText->SetActive(mUseGet);
    mDiamondIcon->SetActive(!mUseGet);
    mDiamondPrice->SetActive(!mUseGet);
    mDiamondPrice->text = std::to_string(price);
    mOldPriceTrans->SetActive(oldPrice > 0);
    mOldPrice->text = Global::GetString(1100036) + std::to_string(oldPrice);
}

void UI_SevenActivitySaleItem::SetGetButtonColor(bool pressed) {
    HOTFIX(SetGetButtonColor, pressed);
    Color text = mBtnTextNormalColor;
    Color outline = mBtnTextNormalOutline;
    // Tested before the press, so that touching a disabled button does not light it up. The
    // caption and the price both get the colour, as either may be visible.
    if (!mBuyBtn->interactable) {
        text = mBtnTextDisableColor;
        outline = mBtnTextDisableOutline;
    } else if (pressed) {
        text = mBtnTextSelectColor;
        outline = mBtnTextSelectOutline;
    }
    mButtonText->color = text;
    mDiamondPrice->color = text;
    mButtonGetOutline->color = outline;
    mPriceOutline->color = outline;
}

void UI_SevenActivitySaleItem::SetGotoButtonColor(bool pressed) {
    HOTFIX(SetGotoButtonColor, pressed);
    mGotoText->color = pressed ? mGotoTextSelectColor : mGotoTextNormalColor;
    mGotoOutline->color = pressed ? mGotoTextSelectOutline : mGotoTextNormalOutline;
}

void UI_SevenActivitySaleItem::OnGetButtonPress() {
    HOTFIX(OnGetButtonPress);
    SetGetButtonColor(true);
}

void UI_SevenActivitySaleItem::OnGetButtonUp() {
    HOTFIX(OnGetButtonUp);
    SetGetButtonColor(false);
}

void UI_SevenActivitySaleItem::OnGotoButtonPress() {
    HOTFIX(OnGotoButtonPress);
    SetGotoButtonColor(true);
}

void UI_SevenActivitySaleItem::OnGotoButtonUp() {
    HOTFIX(OnGotoButtonUp);
    SetGotoButtonColor(false);
}

void UI_SevenActivitySaleItem::ClickBuyBtn() {
    HOTFIX(ClickBuyBtn);
    // Keeps the task's id, as the row may change before the player answers.
    auto claim = [id = mTaskId] { NetGameManager::sendmsg(GAME_MSG_ID::SEVENTASKRECEIVE, {{"tabId", id}}); };
    // A purchase sends the same message as a free claim, without a price; the question beforehand
    // is the only difference here.
    if (mUseGet) claim();
    else Ask(1052, {this, claim});  // "Buy this?"
}

void UI_SevenActivitySaleItem::ClickGotoBtn() {
    HOTFIX(ClickGotoBtn);
    // The flag also guarantees that mFunctionId is above 0 before the cast.
    if (mCanJump) Utility::JumpToUI(static_cast<UIFormConst>(mFunctionId));
}
