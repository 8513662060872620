/*
 * Fills a page that shows either one of three cards or the rewards of the first purchase.
 * UpdateWin switches the two halves and hands over to SetContent or SetAwardItems; both end in
 * ShowBtn, because the halves share one buy button. Days and prices come from the player's data,
 * the first-purchase rewards from the game configuration.
 */
#include "features/activities/MonthCardTab.h"

#include "core/Global.h"
#include "data/GameConfigData.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "sdk/SDK.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_WonderfulActivityItemCell.h"

void UI_WonderfulActivityMonthCardWin::Awake() {
    HOTFIX(Awake);
    UI_ActivityPage::Awake();
    SetCaptions({{mFirstPayTitle, 5494},
                 {mFirstPayDesc, 5299},
                 {mBigCardTitle, 5492},
                 {mBigCardDesc, 5493},
                 {mSmallCardTitle, 5490},
                 {mSmallCardDesc, 5491}});
    ShowTipsOnClick(mItems);
    mBtn->onClick.Subscribe(this, &UI_WonderfulActivityMonthCardWin::ClickBuyBtn);
}

void UI_WonderfulActivityMonthCardWin::UpdateWin(ActivityWinType page) {
    HOTFIX(UpdateWin, page);
    const bool firstPay = page == ActivityWinType::FirstPay;
    mFirstPayObj->SetActive(firstPay);
    mCardObj->SetActive(!firstPay);
    if (firstPay) SetAwardItems();
    else SetContent(CardOf(page));
}

// ---- A card
UI_WonderfulActivityMonthCardWin::Card UI_WonderfulActivityMonthCardWin::CardOf(ActivityWinType page) const {
    HOTFIX(CardOf, page);
    const PlayerData& player = Player();
    if (page == ActivityWinType::BigCard) return {mBKBigCard, player.mBigCardDays, player.mBigCardPrice};
    if (page == ActivityWinType::SmallCard) return {mBKSmallCard, player.mSmallCardDays, player.mSmallCardPrice};
    // The fallback for a page that is neither of the two above. UpdateWin has already taken
    // FirstPay out, which leaves NewCard.
    return {mBKNewCard, player.mNewCardDays, player.mNewCardPrice};
}

void UI_WonderfulActivityMonthCardWin::SetContent(const Card& card) {
    HOTFIX(SetContent, card);
    // Compares references, so card.background has to be one of these three nodes; otherwise all of
    // them are hidden.
    for (const Ref<Node>& background : {mBKBigCard, mBKSmallCard, mBKNewCard})
        background->SetActive(background == card.background);
    mAbleDaysDesc->SetActive(card.days > 0);
    mAbleDaysDesc->text = Global::GetString(5484) + std::to_string(card.days);
    mPrice->SetActive(card.price > 0);
    mPrice->text = SDK::current()->m_currency + General(card.price);
    // Days left mean that the card is owned: with 1 day left the button is disabled, with 0 the
    // card can be bought again.
    ShowBtn(card.days > 0);
}

// ---- The first purchase
void UI_WonderfulActivityMonthCardWin::SetAwardItems() {
    HOTFIX(SetAwardItems);
    constexpr float kStep = 150;
    static constexpr std::array starts{0.0F, 207.0F, 140.0F, 57.0F, -10.0F};  // of the first cell, by the number of rewards
    const std::vector<int>& ids = GameConfigData::mFirstPayAwardIds;
    // The table covers 0 to 4 rewards, as many as there are cells; a longer list starts at 0
    // instead of reading past the end. With two rewards the cells begin at x = 140, so the second
    // stands at 290.
    const float start = ids.size() < starts.size() ? starts[ids.size()] : 0;
    ShowAwards(mItems, {ids, GameConfigData::mFirstPayAwardNums});
    for (std::size_t i = 0; i < mItems.size(); ++i) mItems[i]->node().SetLocalPos({start + kStep * static_cast<float>(i), 0, 0});
    // Passing false also resets the button if an owned card was shown before.
    ShowBtn(false);
}

// ---- The buy button
void UI_WonderfulActivityMonthCardWin::ShowBtn(bool owned) {
    HOTFIX(ShowBtn, owned);
    mBtnDesc->text = Global::GetString(owned ? 1225257 : 5156);
    mBtn->interactable = !owned;
    SetGrey(mBtn->image, owned);
}

void UI_WonderfulActivityMonthCardWin::ClickBuyBtn() {
    HOTFIX(ClickBuyBtn);
    UIManager::ShowUIForms(UIFormConst::VIP);
}
