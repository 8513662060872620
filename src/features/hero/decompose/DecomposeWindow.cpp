#include "features/hero/decompose/DecomposeWindow.h"

#include <ranges>

#include "core/Global.h"
#include "core/TextOrDefault.h"
#include "data/PlayerData.h"
#include "data/ProtectedHeroes.h"
#include "data/TableWrapper.h"
#include "features/hero/HeroGains.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/motion/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/cells/CampToggles.h"
#include "ui/cells/RewardCells.h"
#include "ui/cells/UI_RoleHeadItem.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void UI_HeroDecomposePanel::OnAwake() {
    HOTFIX(OnAwake);
    m_needAnimation = false;
    BindButtons();
    BindFilters();
    HeroSelection::forDecompose = {this, &UI_HeroDecomposePanel::IsChosen};
    SetCaptions({{m_Title, 1029},
                 {m_FastIntoText, 1030},
                 {m_decomposeText, 1031},
                 {m_HeroShopText, 1032},
                 {m_GetItemOKText, 1022},
                 {m_NoText, 1101}});
    m_infoY = m_InfoTf->LocalPos().y;
}

void UI_HeroDecomposePanel::BindButtons() {
    HOTFIX(BindButtons);
    m_HelpBtn->onClick.Subscribe(this, &UI_HeroDecomposePanel::HelpBtnOnClick);
    m_HeroDecBtn->onClick.Subscribe(this, &UI_HeroDecomposePanel::HeroDecOnClick);
    m_GetItemOKBtn->onClick.Subscribe(this, &UI_HeroDecomposePanel::ItemOKOnClick);
    m_PreviewBtn->onClick.Subscribe(this, &UI_HeroDecomposePanel::PreviewOnClick);
    m_PreviewOkBtn->onClick.Subscribe(this, &UI_HeroDecomposePanel::PreviewOkOnClick);
    m_FastIntoBtn->onClick.Subscribe(this, &UI_HeroDecomposePanel::FastIntoOnClick);
    m_ChooseBtn->onClick.Subscribe(this, &UI_HeroDecomposePanel::ChooseBtnOnClick);
    m_HeroShopBtn->onClick.Subscribe(this, &UI_HeroDecomposePanel::ShowHeroShopOnClick);
    m_CloseBtn->onClick.Subscribe(this, &UI_HeroDecomposePanel::CloseUIForm);
}

void UI_HeroDecomposePanel::BindFilters() {
    HOTFIX(BindFilters);
    TogsControl->OnCamp = {this, &UI_HeroDecomposePanel::SetCurWinInfo};
    // Lets each toggle set `filter` to its number, beginning with 1.
    const auto bind = [this](std::initializer_list<Ref<Toggle>> toggles, int& filter) {
        int number = 0;
        for (const auto& toggle : toggles) {
            ++number;
            toggle->onChange.Subscribe(this, [this, &filter, number](bool on) {
                EventSystem::IgnoreSecondTap();  // a double tap would turn the filter off again
                filter = on ? number : 0;
                GetCurrentRoleList(mCurrentCampType, m_CurrentStarType);
            });
        }
    };
    bind({mRenleiTog, mBusiTog, mJixieTog, mYeshouTog, mTianshiTog, mEmoTog}, mCurrentCampType);
    bind({mStar1, mStar2, mStar3, mStar4, mStar5}, m_CurrentStarType);
}

void UI_HeroDecomposePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    m_InfoTf->SetLocalY(100);
    Tween::LocalY(m_InfoTf, m_infoY, 0.6).Ease(Ease::InOutBack);
    for (const auto& list : {m_ChooseObj, m_GetItemObj, m_PreviewItemObj}) list->SetActive(false);
    ShowCostNum();
    ClearSelection();
    SetCurWinInfo(CampTypeEnum::None);
}

void UI_HeroDecomposePanel::ShowCostNum() {
    HOTFIX(ShowCostNum);
    constexpr int kLevelStone = 6, kGradeStone = 7;  // item ids
    m_CostNum1->text = Global::SetCurrencyShow(Player().GetItemCount(kLevelStone));
    m_CostNum2->text = Global::SetCurrencyShow(Player().GetItemCount(kGradeStone));
}

// Without arguments: the heroes were decomposed. With a hero's guid: that hero is gone.
void UI_HeroDecomposePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (!data.empty()) return OnDisplay();
    ShowGetIitemInfo();
    ClearSelection();
    GetCurrentRoleList(m_camp, m_star);
}

void UI_HeroDecomposePanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    ShowCostNum();
}

void UI_HeroDecomposePanel::OnReconnect() {
    HOTFIX(OnReconnect);
    ShowCostNum();
    ClearSelection();
    GetCurrentRoleList(m_camp, m_star);
}

void UI_HeroDecomposePanel::OnDisplay() {  // some of the selected heroes may be gone or protected
    HOTFIX(OnDisplay);
    std::erase_if(m_SelectManuallyHeroId, IsGoneOrProtected);
    std::erase_if(m_FastIntoHeroId, IsGoneOrProtected);
    ShowCostNum();
    GetCurrentRoleList(m_camp, m_star);
}

// ---- Filtering by camp and stars
void UI_HeroDecomposePanel::SetCurWinInfo(CampTypeEnum camp) {
    HOTFIX(SetCurWinInfo, camp);
    TogsControl->SetCampType(camp);
    GetCurrentRoleList(static_cast<int>(camp), 0);
}

void UI_HeroDecomposePanel::GetCurrentRoleList(int camp, int star) {
    HOTFIX(GetCurrentRoleList, camp, star);
    m_camp = camp;
    m_star = star;
    m_rolelist.clear();
    std::ranges::copy_if(Player().m_Roles, std::back_inserter(m_rolelist), [&](const Shared<S_Role>& hero) {
        return (camp == 0 || hero->m_heroData->Group == camp) && (star == 0 || hero->m_heroData->MaxStar == star);
    });
    std::ranges::stable_sort(m_rolelist, {},
                             [](const Shared<S_Role>& hero) { return std::pair(hero->m_heroData->Star, hero->m_heroData->ID); });
    UpdateScrollData();
}

void UI_HeroDecomposePanel::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    const int count = static_cast<int>(m_rolelist.size());
    m_HeroListView->InitCells<UI_RoleHeadItem>(count, 7, "ItemLine", {this, &UI_HeroDecomposePanel::FillHero});
    m_HeroListView->MoveTo(0);
    RefreshSelectHeroCount();
}

void UI_HeroDecomposePanel::FillHero(UI_RoleHeadItem& cell, int index) {
    HOTFIX(FillHero, cell, index);
    cell.SetItemUI(m_rolelist.at(static_cast<std::size_t>(index)), enumHeroHeadType::HeroDecompose);
    cell.OnSelectedItemObj = {this, &UI_HeroDecomposePanel::HeroItemOnClick};
}

void UI_HeroDecomposePanel::ChooseBtnOnClick() {
    HOTFIX(ChooseBtnOnClick);
    EventSystem::IgnoreSecondTap();  // a second tap would hide it again
    m_ChooseObj->SetActive(!m_ChooseObj->Active());
}

// ---- The selection
bool UI_HeroDecomposePanel::IsChosen(std::int64_t guid) const {
    HOTFIX(IsChosen, guid);
    return std::ranges::count(m_SelectManuallyHeroId, guid) || std::ranges::count(m_FastIntoHeroId, guid);
}

void UI_HeroDecomposePanel::ClearSelection() {
    HOTFIX(ClearSelection);
    m_SelectManuallyHeroId.clear();
    m_FastIntoHeroId.clear();
}

bool UI_HeroDecomposePanel::IsRecommended(std::int64_t guid) const {  // the quick selection would take the hero
    HOTFIX(IsRecommended, guid);
    return std::ranges::count(GetMeetConditionsHeroId(m_rolelist) | std::views::take(m_SelectMaxCount), guid) > 0;
}

void UI_HeroDecomposePanel::HeroItemOnClick(const Shared<S_Role>& hero) {
    HOTFIX(HeroItemOnClick, hero);
    const std::int64_t guid = hero->m_guid;
    if (IsChosen(guid)) {
        std::erase(m_FastIntoHeroId, guid);
        std::erase(m_SelectManuallyHeroId, guid);
    } else {
        if (const int reason = ProtectionReason(*hero)) return TopTips::ShowTopTips(reason);
        HeroGuids& selection = IsRecommended(guid) ? m_FastIntoHeroId : m_SelectManuallyHeroId;
        selection.push_back(guid);
    }
    m_HeroListView->Refresh();
    RefreshSelectHeroCount();
}

void UI_HeroDecomposePanel::FastIntoOnClick() {
    HOTFIX(FastIntoOnClick);
    const std::size_t oldCount = m_FastIntoHeroId.size();
    for (const std::int64_t guid : GetMeetConditionsHeroId(m_rolelist))
        if (m_FastIntoHeroId.size() < m_SelectMaxCount && !IsChosen(guid)) m_FastIntoHeroId.push_back(guid);
    const bool hasAdded = m_FastIntoHeroId.size() > oldCount;
    if (!hasAdded && oldCount >= 1) return TopTips::ShowTopTips(1048);
    UpdateScrollData();
}

void UI_HeroDecomposePanel::RefreshSelectHeroCount() {
    HOTFIX(RefreshSelectHeroCount);
    const auto chosen = m_SelectManuallyHeroId.size() + m_FastIntoHeroId.size();
    m_CurrentHeroCount->text = std::to_string(chosen) + "/" + std::to_string(Player().m_Roles.size());
}

std::vector<Shared<S_Role>> UI_HeroDecomposePanel::Chosen() const {
    HOTFIX(Chosen);
    std::vector<Shared<S_Role>> heroes;
    for (const HeroGuids* guids : {&m_SelectManuallyHeroId, &m_FastIntoHeroId})
        for (const std::int64_t guid : *guids)
            if (auto hero = Player().GetRole(guid)) heroes.push_back(hero);
    return heroes;
}

// ---- The items
void UI_HeroDecomposePanel::PreviewOnClick() {
    HOTFIX(PreviewOnClick);
    m_preview.clear();
    for (const C_ItemAndEquip& row : GetDecHeroGetItem(Chosen())) m_preview.push_back({row.m_tableId, row.Num});
    m_PreviewItemObj->SetActive(true);
    ShowItems(m_PreviewListView, m_preview);
    m_NoRoot->SetActive(m_preview.empty());
}

void UI_HeroDecomposePanel::PreviewOkOnClick() {
    HOTFIX(PreviewOkOnClick);
    m_PreviewItemObj->SetActive(false);
}

void UI_HeroDecomposePanel::ShowGetIitemInfo() {
    HOTFIX(ShowGetIitemInfo);
    m_returned.clear();
    for (const auto& item : DecomposeHero::m_itemlist) m_returned.push_back({item.m_TabId, item.m_Num});
    m_GetItemObj->SetActive(true);
    ShowItems(m_GetItemListView, m_returned);
}

void UI_HeroDecomposePanel::ItemOKOnClick() {
    HOTFIX(ItemOKOnClick);
    m_GetItemObj->SetActive(false);
    ShowCostNum();
}

void UI_HeroDecomposePanel::ShowItems(const Ref<LoopList>& list, std::vector<Item>& items) {
    HOTFIX(ShowItems, list, items);
    std::erase_if(items, [](const Item& item) { return !TableWrapper<ItemData>::Instance->GetData(item.id); });
    const auto fill = [&items](UI_ItemCell& cell, int index) {
        const Item& item = items.at(static_cast<std::size_t>(index));
        ShowReward(cell, item.id, item.amount);
    };
    list->InitCells<UI_ItemCell>(static_cast<int>(items.size()), 4, "ItemLine", {this, fill});
    list->MoveTo(0);
}

// ---- Decomposing
void UI_HeroDecomposePanel::HeroDecOnClick() {
    HOTFIX(HeroDecOnClick);
    const auto chosen = Chosen();
    if (chosen.empty()) return TopTips::ShowTopTips(TextOrDefault(2099020, "请选择要分解的神将"));
    if (chosen.size() == Player().m_Roles.size()) return TopTips::ShowTopTips(1085);
    constexpr int kMaxUnconfirmedStars = 3;
    const bool needsConfirmation =
        std::ranges::any_of(chosen, [](const Shared<S_Role>& hero) { return hero->m_heroData->Star > kMaxUnconfirmedStars; });
    if (needsConfirmation) Ask(1051, {this, &UI_HeroDecomposePanel::SendDecomposeHeroMsg});
    else SendDecomposeHeroMsg();
}

void UI_HeroDecomposePanel::SendDecomposeHeroMsg() {
    HOTFIX(SendDecomposeHeroMsg);
    HeroGuids guids;
    for (const auto& hero : Chosen()) guids.push_back(hero->m_guid);
    if (!guids.empty()) NetGameManager::sendmsg(GAME_MSG_ID::DECOMPOSEHERO, {{"heroIdList", guids}});
}

void UI_HeroDecomposePanel::HelpBtnOnClick() {
    HOTFIX(HelpBtnOnClick);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9504});
}

void UI_HeroDecomposePanel::ShowHeroShopOnClick() {
    HOTFIX(ShowHeroShopOnClick);
    constexpr int kHeroShop = 2;
    Player().m_CurrentShopType = kHeroShop;
    UIManager::ShowUIForms(UIFormConst::HeroShopPanel);
}
