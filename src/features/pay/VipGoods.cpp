/*
 * Fills the items of the shop from the goods that the server has sent. SetItemData copies the
 * good, resets what a reused row may still show, and then lets either ShowCard or ShowPack set the
 * three reward parts of the row. Totals for month cards are computed from the terms stored in
 * PlayerData, not from the good itself. A click on the buy button hands the copied good to the
 * subscriber of OnSelectedItem.
 */
#include "features/pay/VipGoods.h"

#include "core/Global.h"
#include "core/TextOrDefault.h"
#include "data/PlayerData.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "sdk/SDK.h"
#include "ui/UIManager.h"

bool PlayerData::ShowCardTypeItem(const PayGoodItemData& item) const {
    HOTFIX(ShowCardTypeItem, item);
    switch (PayType{item.mPayType}) {  // a card can be bought again once it has expired
        case PayType::SmallCard: return mSmallCardDays < 1;
        case PayType::BigCard: return mBigCardDays < 1;
        case PayType::SupreCard: return mSuperCardDays < 1;
        case PayType::NewCard: return mNewCardDays < 1;
        // Goods that are not cards have no running time and can be bought at any time.
        default: return true;
    }
}

// ---- Rewards and bonuses
static std::string VipExp() { return TextOrDefault(2099004, "修玄值"); }  // "VIP points"

static void ShowPercent(const Ref<Text>& text, int percent) {
    // The plus sign is smaller than the number: 50 becomes a small "+" followed by a large "50%".
    text->text = Format("<size=65>+</size><size=80>{0}</size>", std::to_string(percent) + "%");
}

void UI_CardAward::Awake() {
    HOTFIX(Awake);
    mVipExpDesc->text = VipExp();
}

void UI_CardAward::SetContent(bool _show, int _vipExp, int _diamond) {
    HOTFIX(SetContent, _show, _vipExp, _diamond);
    mSelfRoot->SetActive(_show);
    mAwardVipExpNum->text = "+" + std::to_string(_vipExp);
    mAwardDiamondNum->text = std::to_string(_diamond);
}

void UI_FirstCharge::Awake() {
    HOTFIX(Awake);
    mDesc->text = Global::TextOf(5287);
    mVipExpDesc->text = VipExp();
}

void UI_FirstCharge::SetContent(bool _show, int _percent, int _vipExp) {
    HOTFIX(SetContent, _show, _percent, _vipExp);
    // A bonus below 1 percent hides the whole part, even if the caller wants it shown.
    mSelfRoot->SetActive(_show && _percent >= 1);
    X2Desc->SetActive(_percent >= 1);
    ShowPercent(X2Desc, _percent);
    vipexp->text = "+" + Global::SetCurrencyShow(_vipExp);
}

void UI_OtherAward::Awake() {
    HOTFIX(Awake);
    mDesc->text = Global::TextOf(5293);
    mVipExpDesc->text = VipExp();
}

void UI_OtherAward::SetContent(bool _show, bool _hasPresent, int _percent, int _vipExp) {
    HOTFIX(SetContent, _show, _hasPresent, _percent, _vipExp);
    // Without a present the part is still shown, but only with the VIP points. With one it needs
    // at least 1 percent: a present of 10 shows "+10%" and the points, a present of 0 hides
    // everything.
    mSelfRoot->SetActive(_show && (!_hasPresent || _percent >= 1));
    mAwardNum->SetActive(_hasPresent);
    mDesc->SetActive(_hasPresent);
    ShowPercent(mAwardNum, _percent);
    mDesc2->SetActive(true);
    mDesc2->text = "+" + Global::SetCurrencyShow(_vipExp);
}

// ---- Month cards
namespace {
struct CardRewards {
    int base;  // diamonds at once
    int everyDay;  // diamonds each day
    int vipExp;
};
}  // namespace

// Returns the rewards of a month card, or nothing for other goods.
static std::optional<CardRewards> FindCardRewards(int payType) {
    // SupreCard has no case here although SetItemData treats it as a card, so it gets no help
    // button, and ShowCard falls back to the good's own diamonds.
    const PlayerData& player = Player();
    switch (static_cast<PayType>(payType)) {
        case PayType::SmallCard:
            return CardRewards{player.mSmallCardAwardBase, player.mSmallCardAwardEveryDay, player.mSmallCardExp};
        case PayType::BigCard: return CardRewards{player.mBigCardAwardBase, player.mBigCardAwardEveryDay, player.mBigCardExp};
        case PayType::NewCard: return CardRewards{player.mNewCardAwardBase, player.mNewCardAwardEveryDay, player.mNewCardExp};
        default: return {};
    }
}

// With 300 diamonds at once, 30 days and 100 diamonds each day, the total is 300 + 30 * 100 =
// 3300. The number of days is one value for all card types.
static int TotalDiamonds(const CardRewards& card) { return card.base + Player().mCardDayNum * card.everyDay; }

void UI_VIPShopItem::ShowCard() {
    HOTFIX(ShowCard);
    const auto card = FindCardRewards(mCurGoodItem.mPayType);
    mCardItem->SetContent(true, mCurGoodItem.mVipExp, card ? TotalDiamonds(*card) : mCurGoodItem.mBaseDiamond);
    // A reused row may have shown a pack before, so the parts that only packs need are hidden.
    m_DiamondNum->SetActive(false);
    mFirstChargeItem->SetContent(false, 0, 0);
    mOtherAwardItem->SetContent(false, false, 0, 0);
    // Greys out a card that is still running. This works only after SetItemData has cleared the
    // grey state, as it does before calling this method.
    SetGreyedOut(!Player().ShowCardTypeItem(mCurGoodItem));
}

void UI_VIPShopItem::ClickHelp() {
    HOTFIX(ClickHelp);
    const auto card = FindCardRewards(mCurGoodItem.mPayType);
    // Only cards with stored terms have something to explain; SetItemData hides the help button
    // for all other goods.
    if (!card) return;
    const std::string text =
        Format(Global::TextOf(5294), card->base, card->vipExp, Player().mCardDayNum, card->everyDay, TotalDiamonds(*card));
    constexpr int kTextWithoutTitle = 1;
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {kTextWithoutTitle, text});
}

// ---- All shop items
void UI_VIPShopItem::Awake() {
    HOTFIX(Awake);
    mBuyBtn->onClick.Subscribe(this, &UI_VIPShopItem::ClickBuy);
    HelpButton->onClick.Subscribe(this, &UI_VIPShopItem::ClickHelp);
}

void UI_VIPShopItem::Init() { HOTFIX(Init); }

void UI_VIPShopItem::ClickBuy() {
    HOTFIX(ClickBuy);
    OnSelectedItem.Call(mCurGoodItem);
}

void UI_VIPShopItem::SetItemData(const PayGoodItemData& good) {
    HOTFIX(SetItemData, good);
    // Comes first, because ShowCard, ShowPack and the click handlers read the good from this copy.
    mCurGoodItem = good;
    HelpButton->SetActive(FindCardRewards(good.mPayType).has_value());
    // The callback captures its own handle to the icon and gives it the native size of its sprite.
    SetImageSprite(m_ItemIcon, good.mIcon, {this, [icon = m_ItemIcon] { icon->NativeSize(); }}, false);
    m_ItemPrice->text = SDK::current()->m_currency + General(good.mGoodPrice);
    // Clears the grey state that a running card may have left on this row. It must precede
    // ShowCard, which may grey the row out again.
    SetGreyedOut(false);
    const bool card = FindCardRewards(good.mPayType) || good.mPayType == static_cast<int>(PayType::SupreCard);
    if (card) ShowCard();
    else ShowPack();
    // An id below 1 means that the good has no name, and the label is then hidden.
    const std::string name = good.mName >= 1 ? Global::TextOf(good.mName) : "";
    m_ItemName->SetActive(!name.empty());
    m_ItemName->text = name;
}

void UI_VIPShopItem::ShowPack() {
    HOTFIX(ShowPack);
    const PayGoodItemData& good = mCurGoodItem;
    const std::vector<std::string>& usedBonuses = Player().mDoublePayDatas;
    const bool pack = good.mPayType == static_cast<int>(PayType::Recharge);
    // Used bonuses are recorded by good code, so each code has its own first purchase.
    const bool bonusUsed = std::ranges::find(usedBonuses, good.mGoodCode) != usedBonuses.end();
    mCardItem->SetContent(false, 0, 0);
    m_DiamondNum->SetActive(true);
    m_DiamondNum->text = Global::SetCurrencyShow(good.mBaseDiamond);
    // For packs mVal1 and mVal2 are percentages, while for cards they are the number of days and
    // the daily diamonds. With 100 and 10, the first purchase shows "+100%" and later ones "+10%".
    // At most one of the two parts is visible, and goods of other types show neither.
    mOtherAwardItem->SetContent(pack && bonusUsed, good.mVal2 > 0, good.mVal2, good.mVipExp);
    mFirstChargeItem->SetContent(pack && !bonusUsed, good.mVal1, good.mVipExp);
}

void UI_VIPShopItem::SetGreyedOut(bool greyedOut) {
    HOTFIX(SetGreyedOut, greyedOut);
    for (const Ref<Image>& part : {m_ItemIcon, m_BarBk, m_AwardDiamondIcon, m_IconBk, m_ItemBk}) SetGrey(part, greyedOut);
    // The look and the button change together, so a greyed-out item cannot be clicked to buy it.
    mBuyBtn->interactable = !greyedOut;
}
