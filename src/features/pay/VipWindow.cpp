/*
 * Drives a pop-up with two pages, the goods sold for money and the privileges of one VIP level.
 * Player data is first copied into members; the lists are then given a count and a callback that
 * builds the row for an index, so the vector behind a list must be filled before its Init. The
 * player's own level (mCurVip) and the level being browsed (mCurShowVipLevel) are kept apart.
 * mCurPage tells the refresh methods whether the goods need rebuilding, as SetCurPage rebuilds
 * them anyway on the way back to the shop.
 */
#include "features/pay/VipWindow.h"

#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ActivityTables.h"
#include "features/pay/RefreshVip.h"
#include "features/pay/VipGoods.h"
#include "features/pay/VipPrivileges.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "ui/Captions.h"
#include "ui/refresh/RefreshMain.h"

static Ptr<const VipData> VipRow(int level) { return TableWrapper<VipData>::Instance->GetData(level); }

// ---- Opening
void UI_VIPUpgradePanel::OnAwake() {
    HOTFIX(OnAwake);
    // The first window to awake registers itself; a later one leaves mInstance as it is.
    if (!mInstance) mInstance = this;
    UIType.UIFormType = UIFormType::PopUp;
    m_needFixed = UIFixedType::Show;
    m_SwitchButton->onClick.Subscribe(this, &UI_VIPUpgradePanel::SwitchPage);
    m_PrevLevelButton->onClick.Subscribe(this, &UI_VIPUpgradePanel::PrevLevel);
    m_NextLevelButton->onClick.Subscribe(this, &UI_VIPUpgradePanel::NextLevel);
    mCloseBtn->onClick.Subscribe(this, &UI_VIPUpgradePanel::CloseUIForm);
    m_CurrentVip->text = Global::TextOf(5290);
    m_BuyDesc->text = Global::TextOf(5156);
    m_ToDesc->text = Global::TextOf(5288);
    mTitleDesc->text = Global::TextOf(5292);
}

void UI_VIPUpgradePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // With payments closed the window ends here, before its header or a page has been filled.
    if (!GameManager::OpenPay()) return CloseUIForm();
    SetPlayerInfo();
    ShowGoods();
    constexpr int kPrivilegesPage = 99;
    SetCurPage(data.GetInteger(0) == kPrivilegesPage ? ChargeCurPageState::Describe : ChargeCurPageState::Recharge);
}

void UI_VIPUpgradePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto part = data.Get<RefreshVip>(0);
    if (part == RefreshVip::Level) SetPlayerInfo();
    // Skipped on the privileges page, because SetCurPage calls ShowGoods when the shop page
    // returns.
    if (part == RefreshVip::Goods && mCurPage == ChargeCurPageState::Recharge) ShowGoods();
    RefreshMainWindow(RefreshMain::Head);
}

void UI_VIPUpgradePanel::OnDisplay() {  // a payment may have been completed meanwhile
    HOTFIX(OnDisplay);
    Refresh();
}

void UI_VIPUpgradePanel::OnReconnect() {
    HOTFIX(OnReconnect);
    Refresh();
}

void UI_VIPUpgradePanel::Refresh() {
    HOTFIX(Refresh);
    SetPlayerInfo();
    if (mCurPage == ChargeCurPageState::Recharge) ShowGoods();
}

// ---- The player's level
void UI_VIPUpgradePanel::ShowVipIcon(Ref<Image> image, int level) {
    HOTFIX(ShowVipIcon, image, level);
    // A negative level uses the first icon, and a level past the end clears the image: with 3
    // icons, level 3 gets an empty sprite instead of an access out of range.
    const auto index = static_cast<std::size_t>(std::max(0, level));
    image->SetSprite(index < mVipIcons.size() ? mVipIcons[index] : Ref<Sprite>());
}

void UI_VIPUpgradePanel::ShowExp(int needed) {
    HOTFIX(ShowExp, needed);
    const int exp = Player().m_vipExp;
    // A needed amount of 0 hides the text and empties the bar, which also avoids a division by
    // zero below. With 30 of 120 the text is "30/120" and the bar stands at 0.25.
    m_VipExpSliderNum->SetActive(needed > 0);
    m_VipExpSliderNum->text = std::to_string(exp) + "/" + std::to_string(needed);
    Slider->SetValue(needed > 0 ? static_cast<float>(exp) / static_cast<float>(needed) : 0);
}

void UI_VIPUpgradePanel::SetPlayerInfo() {
    HOTFIX(SetPlayerInfo);
    const PlayerData& player = Player();
    mCurVip = player.m_vip;
    // If the highest level were 10, level 9 would give 10 here and level 10 would give -1.
    mNextVip = mCurVip < GameConfigData::VIPMAXLEVEL ? mCurVip + 1 : -1;
    ShowVipIcon(m_CurrentVIPIcon, mCurVip);
    m_NextVipInfoObj->SetActive(mNextVip != -1);
    // At the highest level there is no next row, so the level's own row supplies the amount behind
    // the slash.
    auto row = VipRow(mNextVip == -1 ? mCurVip : mNextVip);
    ShowExp(row ? row->Exp : 0);
    // Has to come after ShowExp, which sets the bar from the experience; here it is full whatever
    // that ratio was.
    if (mNextVip == -1) return Slider->SetValue(1);
    ShowVipIcon(m_NextVIPIcon, mNextVip);
    m_UpgradeVIPNeedNum->SetActive(row != nullptr);
    // The rest never drops below zero: a row with 500 and a player with 620 show 0, not -120.
    if (row) m_UpgradeVIPNeedNum->text = std::to_string(std::max(0, row->Exp - player.m_vipExp));
}

// ---- The shop items
void UI_VIPUpgradePanel::ShowGoods() {
    HOTFIX(ShowGoods);
    // Comes first because the list takes its count from mItemCount and its rows from mPayItems.
    SetTotal();
    UpdateScrollData();
}

void UI_VIPUpgradePanel::SetTotal() {
    HOTFIX(SetTotal);
    const PlayerData& player = Player();
    // The window sorts its own copy of the list, so the order in the player's data is unchanged.
    // The goods themselves are shared, not copied.
    mPayItems = player.mPayItems;
    auto order = [&](const Shared<PayGoodItemData>& good) {  // small and big cards that are still valid come last
        const auto type = static_cast<PayType>(good->mPayType);
        if (type == PayType::SmallCard && player.mSmallCardDays > 0) return 1;
        if (type == PayType::BigCard && player.mBigCardDays > 0) return 2;
        return 0;
    };
    // A stable sort keeps goods of equal rank in their given order. With both cards valid, [small
    // card, A, big card, B] becomes [A, B, small card, big card]; with neither valid, nothing
    // moves.
    std::ranges::stable_sort(mPayItems, {}, order);
    mItemCount = static_cast<int>(mPayItems.size());
}

void UI_VIPUpgradePanel::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    m_VIPLoopListView->Init(mItemCount, {this, &UI_VIPUpgradePanel::GetGood});
}

Ref<Component> UI_VIPUpgradePanel::GetGood(LoopList& list, int index) {
    HOTFIX(GetGood, list, index);
    auto init = [this](UI_VIPShopItem& made) {
        // Connects the row's selection to Buy. The good itself is set separately by SetItemData,
        // as it depends on the index.
        made.OnSelectedItem = {this, &UI_VIPUpgradePanel::Buy};
        made.Init();
    };
    auto cell = list.NewRow<UI_VIPShopItem>("VipGoodItem", {this, init});
    // at() throws if the index lies outside the list, so a count that no longer fits the vector
    // cannot read past its end.
    cell->SetItemData(*mPayItems.at(static_cast<std::size_t>(index)));
    return cell;
}

void UI_VIPUpgradePanel::Buy(const PayGoodItemData& good) {
    HOTFIX(Buy, good);
    // Nothing in the window changes here. Its refresh methods read the player's data again later.
    Global::DoPay(good.mGoodCode);
}

// ---- The pages
void UI_VIPUpgradePanel::SetCurPage(ChargeCurPageState page) {
    HOTFIX(SetCurPage, page);
    // Set before anything is filled, since the refresh methods go by this value.
    mCurPage = page;
    const bool privileges = page == ChargeCurPageState::Describe;
    m_VIPShopObj->SetActive(!privileges);
    m_VIPPrivilegeObj->SetActive(privileges);
    constexpr float kInvisible = 0.01F;  // mBtnImage is shown in its place
    // Only the transparency of the button's image changes; the button stays active on both pages
    // because it leads back as well as forth.
    m_SwitchButton->image->color.a = privileges ? 1 : kInvisible;
    mBtnImage->SetActive(!privileges);
    m_BtnDesc->text = Global::TextOf(privileges ? 5289 : 5290);
    // Must follow the SetActive calls above: SetCurShowVipLevel hides the privileges node again if
    // the level has no row. Browsing starts from the player's own level each time the page is
    // entered.
    if (privileges) SetCurShowVipLevel(Player().m_vip);
    else ShowGoods();
}

void UI_VIPUpgradePanel::SwitchPage() {
    HOTFIX(SwitchPage);
    EventSystem::IgnoreSecondTap();  // a second tap would lead back
    SetCurPage(mCurPage == ChargeCurPageState::Recharge ? ChargeCurPageState::Describe : ChargeCurPageState::Recharge);
}

// ---- The privileges of a level
void UI_VIPUpgradePanel::PrevLevel() {
    HOTFIX(PrevLevel);
    // Needs no check of its own, as SetCurShowVipLevel limits the result: from level 1 this asks
    // for 0 and stays at 1.
    SetCurShowVipLevel(mCurShowVipLevel - 1);
}

void UI_VIPUpgradePanel::NextLevel() {
    HOTFIX(NextLevel);
    SetCurShowVipLevel(mCurShowVipLevel + 1);
}

void UI_VIPUpgradePanel::SetCurShowVipLevel(int level) {
    HOTFIX(SetCurShowVipLevel, level);
    // A player at level 0 therefore sees the privileges of level 1. std::clamp requires
    // VIPMAXLEVEL to be at least 1.
    mCurShowVipLevel = std::clamp(level, 1, GameConfigData::VIPMAXLEVEL);
    m_PrevLevelButton->SetActive(mCurShowVipLevel > 1);
    // The row is checked too, so the button does not lead to a level without data.
    m_NextLevelButton->SetActive(mCurShowVipLevel < GameConfigData::VIPMAXLEVEL && VipRow(mCurShowVipLevel + 1));
    mDescArray.clear();
    auto row = VipRow(mCurShowVipLevel);
    m_VIPPrivilegeObj->SetActive(row != nullptr);
    if (!row) return;
    ShowVipIcon(mSelectedVipIcon, mCurShowVipLevel);
    for (int id : row->Text) {
        // The achievement entry is dropped when the level has no such awards, so no empty award
        // line appears. The lookup runs for that one id; other ids just have to be positive.
        const bool isEmpty = id == VipAwards::kAchievementRewardsText && VipAwards::Find(id, mCurShowVipLevel).ids.empty();
        if (id > 0 && !isEmpty) mDescArray.push_back(id);
    }
    mInfoCount = static_cast<int>(mDescArray.size());
    m_InfoLoopListView->Init(mInfoCount, {this, &UI_VIPUpgradePanel::GetPrivilege});
}

Ref<Component> UI_VIPUpgradePanel::GetPrivilege(LoopList& list, int index) {
    HOTFIX(GetPrivilege, list, index);
    const int id = mDescArray.at(static_cast<std::size_t>(index));
    // Ordinary ids become plain text lines, while the two reward ids need a row that also holds
    // items. The awards are looked up for mCurShowVipLevel, which is why that level is set before
    // the list is initialised.
    if (id != VipAwards::kLevelRewardsText && id != VipAwards::kAchievementRewardsText) {
        auto line = list.NewRow<UI_VIPDescItem>("RechargeOnlyDesc");
        line->SetUI(id, mCurShowVipLevel);
        return line;
    }
    const VipAwards awards = VipAwards::Find(id, mCurShowVipLevel);
    auto line = list.NewRow<UI_VIPDescWithAwardItem>("RechargeWithAwardItem");
    line->SetUI(id, awards.ids, awards.amounts);
    return line;
}
