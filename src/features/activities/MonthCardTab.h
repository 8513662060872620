/*
 * Declares one page for four activity types. The three cards use the same layout and differ by the
 * values in Card, which CardOf builds and SetContent draws; the first purchase has a layout of its
 * own.
 */
#pragma once
#include "features/activities/ActivityTab.h"

class UI_WonderfulActivityItemCell;

// The page of the month cards and of the first purchase, which brings extra rewards. The buy button opens the VIP window.
class UI_WonderfulActivityMonthCardWin : public UI_ActivityPage {
    FIELDS(UI_WonderfulActivityMonthCardWin, UI_ActivityPage, mCardObj, mBKBigCard, mBKSmallCard, mBKNewCard, mBigCardTitle,
           mBigCardDesc, mSmallCardTitle, mSmallCardDesc, mAbleDaysDesc, mPrice, mFirstPayObj, mFirstPayTitle, mFirstPayDesc,
           mItems, mBtn, mBtnDesc)
public:
    // A type added to this list would be drawn as the new card until UpdateWin or CardOf has a
    // case for it.
    UI_WonderfulActivityMonthCardWin()
        : UI_ActivityPage(
              {ActivityWinType::NewCard, ActivityWinType::BigCard, ActivityWinType::SmallCard, ActivityWinType::FirstPay}) {}

    void Awake() override;

protected:
    void UpdateWin(ActivityWinType page) override;

private:
    struct Card {
        Ref<Node> background;
        int days;  // remaining
        float price;
    };
    Card CardOf(ActivityWinType page) const;
    void SetContent(const Card& card);
    void SetAwardItems();
    // True disables and greys the button.
    void ShowBtn(bool owned);
    void ClickBuyBtn();

    Ref<Node> mCardObj, mBKBigCard, mBKSmallCard, mBKNewCard;
    Ref<Text> mBigCardTitle, mBigCardDesc, mSmallCardTitle, mSmallCardDesc, mAbleDaysDesc, mPrice;
    Ref<Node> mFirstPayObj;
    Ref<Text> mFirstPayTitle, mFirstPayDesc;
    // The start positions in SetAwardItems are laid out for up to this many cells.
    std::array<Ref<UI_WonderfulActivityItemCell>, 4> mItems;
    Ref<Button> mBtn;
    Ref<Text> mBtnDesc;
};
