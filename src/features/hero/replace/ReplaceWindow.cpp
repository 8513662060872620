#include "features/hero/replace/ReplaceWindow.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/hero/replace/HeroChange.h"
#include "features/hero/replace/MaterialPicker.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCells.h"
#include "ui/cells/UI_HeroHeadWithMat.h"
#include "ui/cells/UI_RoleHeadItem.h"
#include "ui/tips/DetailsTips.h"
#include "ui/tips/TopTips.h"

static constexpr int kMaterialStars = 5;

// ---- Opening
void UI_ReplaceHeroPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    SetCaptions({{mTitle, 5499}, {mBtnDesc, 5499}});
    mCloseBtn->onClick.Subscribe(this, &UI_ReplaceHeroPanel::CloseUIForm);
    mReplaceBtn->onClick.Subscribe(this, &UI_ReplaceHeroPanel::ClickRepalce);
    mHeroMatItem->OnSelectedHero = {this, &UI_ReplaceHeroPanel::ClickHeroMat};
    mReplaceMatItem->OnSelectedItem = ShowItemTip;
}

void UI_ReplaceHeroPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mHeroMatItem->InitHeroMat();
    if (data.empty()) return;
    mCurRole = data.at(0).As<Shared<S_Role>>();
    if (auto record = Player().GetRole(mCurRole->m_guid)) mCurRole = record;  // the hero may have a new record by now
    SetWin();
}

void UI_ReplaceHeroPanel::SetWin() {
    HOTFIX(SetWin);
    mCostHeroNum = ReplacementCost(mCurRole->m_heroData->MaxStar);
    mCurHero->SetHeroHead(mCurRole->m_tabId, 0);
    ShowCosts();
    ShowChoice(0);
}

void UI_ReplaceHeroPanel::ShowCosts() {
    HOTFIX(ShowCosts);
    const int item = GameConfigData::HeroReplaceCostItemId;
    const int amount = GameConfigData::HeroReplaceCostItemNum;
    mReplaceMatItem->SetItemUI(item, amount, true);
    m_OwnItemNum->text = Global::SetCurrencyShow(Player().GetItemCount(item)) + "/" + std::to_string(amount);
}

void UI_ReplaceHeroPanel::OnReconnect() {  // the hero may have been replaced, and materials may be gone
    HOTFIX(OnReconnect);
    mCurRole = mCurRole ? Player().GetRole(mCurRole->m_guid) : nullptr;
    if (!mCurRole) {
        UIManager::CloseUIForms(UIFormConst::HeroMatFliterPanel);  // only the topmost window closes
        return CloseWhenOnTop();
    }
    mHeroMatItem->InitHeroMat();
    SetWin();
}

void UI_ReplaceHeroPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    ShowCosts();
}

// ---- The materials
void UI_ReplaceHeroPanel::ClickHeroMat() {
    HOTFIX(ClickHeroMat);
    if (!mCurRole) return;
    const HeroData& kind = *mCurRole->m_heroData;
    UIManager::ShowUIForms(UIFormConst::HeroMatFliterPanel,
                           {FliterHeroType_State::ReplaceHeroTenStar, mCurRole->m_guid, kind.Group, kind.MaxStar, kMaterialStars,
                            mCostHeroNum, mCurRole->m_tabId, mHeroMatItem->mSelectedHeroes});
}

void UI_ReplaceHeroPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.empty() || !mCurRole) return;
    mHeroMatItem->mSelectedHeroes = data.at(1).As<std::vector<std::int64_t>>();
    UIManager::CloseUIForms(UIFormConst::HeroMatFliterPanel);
    ShowChoice(data.at(0).As<int>());
}

void UI_ReplaceHeroPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    ShowCosts();
}

void UI_ReplaceHeroPanel::ShowChoice(int heroTabId) {
    HOTFIX(ShowChoice, heroTabId);
    const int stars = mCurRole->m_heroData->MaxStar;
    mHeroMatItem->SetItemData(heroTabId, mCostHeroNum, mCurRole->m_heroData->Group, 0, kMaterialStars);
    const auto change = FindReplacement(heroTabId, stars);
    mResultHero->SetActive(change.has_value());
    mNoTargetHero->SetActive(!change);
    if (change) mResultHero->SetHeroHead(change->ID, 0);
    else ShowStarRow(stars, m_HeroStars);
}

// ---- Replacing the hero
void UI_ReplaceHeroPanel::ClickRepalce() {
    HOTFIX(ClickRepalce);
    auto player = GameManager::PlayerData();
    const auto& chosen = mHeroMatItem->mSelectedHeroes;
    const auto isOwned = [&](std::int64_t guid) { return static_cast<bool>(player->GetRole(guid)); };
    const auto available = std::ranges::count_if(chosen, isOwned);
    if (mCostHeroNum < 1 || available < mCostHeroNum) return TopTips::ShowTopTips(93);
    if (player->GetItemCount(GameConfigData::HeroReplaceCostItemId) < GameConfigData::HeroReplaceCostItemNum)
        return TopTips::ShowTopTips(54);
    NetGameManager::sendmsg(GAME_MSG_ID::TENSTARREPLACE, {{"delIdList", chosen}, {"heroId", mCurRole->m_guid}});
}
