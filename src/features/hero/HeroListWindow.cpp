#include "features/hero/HeroListWindow.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/cells/CampToggles.h"
#include "ui/cells/UI_HeroHeadGridItem.h"

// ---- Opening
void UI_HeroPanel::OnAwake() {
    HOTFIX(OnAwake);
    Instance = this;
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mCloseBtn->onClick.Subscribe(this, &UI_HeroPanel::CloseUIForm);
    m_SortBtn->onClick.Subscribe(this, &UI_HeroPanel::ClickSortBtn);
    m_SortObjlv->onClick.Subscribe(this, &UI_HeroPanel::SortByLevel);
    m_SortObjGrade->onClick.Subscribe(this, &UI_HeroPanel::SortByGrade);
    m_AddGridBtn->onClick.Subscribe(this, &UI_HeroPanel::ClickAddGridBtn);
    mTagsControl->OnTab = {this, &UI_HeroPanel::ClickToggle};
    mCamps->OnCamp = {this, &UI_HeroPanel::ChooseCamp};
    SetCaptions({{m_NoHeadTipDesc, 5265}, {m_MineDesc, 5050}, {m_AllDesc, 5059}, {m_LevelDesc, 5214}, {m_GradeDesc, 5049}});
}

void UI_HeroPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    m_CurCampFilter = CampTypeEnum::None;
    OpenPanel();
}

void UI_HeroPanel::OpenPanel() {
    HOTFIX(OpenPanel);
    m_ChildObj->SetActive(true);
    InitArrow();
    UpdatePackageCount();
    mTagsControl->SetSelectedBtnIndex(static_cast<int>(enumHeroWinTag::Mine));
}

bool UI_HeroPanel::IsOutdated() const {  // a hero was added, removed, or has a new record
    HOTFIX(IsOutdated);
    if (m_CurWinTag == enumHeroWinTag::All) return false;
    Records<S_Role> own;
    Player().GetRolosCount(m_CurCampFilter, m_CurSortType, own);
    return !std::ranges::is_permutation(own, mResRoles);
}

void UI_HeroPanel::OnDisplay() {  // a hero may have changed in the window above
    HOTFIX(OnDisplay);
    if (!std::exchange(Player().mHeroWinRefresh, false) && !IsOutdated()) return UpdatePackageCount();
    m_CurWinTag = enumHeroWinTag::Mine;  // so that ClickToggle keeps the camp
    OpenPanel();
}

void UI_HeroPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    UpdatePackageCount();
    UpdateItemsInfo();
}

void UI_HeroPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    UpdatePackageCount();
    if (IsOutdated()) UpdateItemsInfo();
    else mLoopListView->Refresh();
}

void UI_HeroPanel::UpdatePackageCount() {
    HOTFIX(UpdatePackageCount);
    auto player = GameManager::PlayerData();
    m_PackageNumDesc->text = Format("{0}/{1}", static_cast<int>(player->m_Roles.size()), player->m_playerBagCellCountMax());
}

// ---- Filtering and sorting
void UI_HeroPanel::ClickToggle(int tab) {
    HOTFIX(ClickToggle, tab);
    const bool all = enumHeroWinTag{tab} == enumHeroWinTag::All;
    const bool changed = enumHeroWinTag{tab} != m_CurWinTag;
    m_CurWinTag = enumHeroWinTag{tab};
    m_TitleDesc->text = Global::TextOf(all ? 5059 : 5050);
    m_PlayerAdjustObj->SetActive(!all);
    if (changed && !all) m_CurCampFilter = CampTypeEnum::None;
    if (all) ChooseCamp(m_CurCampFilter);
    else Sort(enumRoleListSortType::Default);
}

void UI_HeroPanel::ChooseCamp(CampTypeEnum camp) {
    HOTFIX(ChooseCamp, camp);
    const bool needsCamp = m_CurWinTag == enumHeroWinTag::All;  // always filtered by one camp
    m_CurCampFilter = needsCamp && camp == CampTypeEnum::None ? CampTypeEnum::Renlei : camp;
    UpdateItemsInfo();
}

void UI_HeroPanel::Sort(enumRoleListSortType by) {
    HOTFIX(Sort, by);
    static constexpr Color kChosen{1, 0.922F, 0.016F}, kOther{0.84F, 0.76F, 0.68F};
    m_CurSortType = by;
    m_LevelDesc->color = by == enumRoleListSortType::Level ? kChosen : kOther;
    m_GradeDesc->color = by == enumRoleListSortType::Grade ? kChosen : kOther;
    InitArrow();
    UpdateItemsInfo();
}

void UI_HeroPanel::SortByLevel() {
    HOTFIX(SortByLevel);
    Sort(enumRoleListSortType::Level);
}

void UI_HeroPanel::SortByGrade() {
    HOTFIX(SortByGrade);
    Sort(enumRoleListSortType::Grade);
}

void UI_HeroPanel::UpdateItemsInfo() {
    HOTFIX(UpdateItemsInfo);
    auto player = GameManager::PlayerData();
    mCamps->SetCampType(m_CurCampFilter);
    const int count = m_CurWinTag == enumHeroWinTag::All ? player->GetHerosCount(m_CurCampFilter, m_CurSortType, mResRoles)
                                                         : player->GetRolosCount(m_CurCampFilter, m_CurSortType, mResRoles);
    m_NoHeadTipObj->SetActive(count == 0);
    mLoopListView->InitCells<UI_HeroHeadGridItem>(count, 6, "HeroItemLine", {this, &UI_HeroPanel::FillHead});
    mLoopListView->MoveTo(0);
}

void UI_HeroPanel::FillHead(UI_HeroHeadGridItem& head, int index) {
    HOTFIX(FillHead, head, index);
    head.OnSelectedItem = {this, &UI_HeroPanel::ClickHeadItem};
    head.SetItemUI(mResRoles.at(static_cast<std::size_t>(index)));
}

void UI_HeroPanel::ClickHeadItem(Shared<S_Role> role) {
    HOTFIX(ClickHeadItem, role);
    if (role) UIManager::ShowUIForms(UIFormConst::Role, {m_CurCampFilter, role, mResRoles});
}

// ---- The sort menu
void UI_HeroPanel::ClickSortBtn() {
    HOTFIX(ClickSortBtn);
    EventSystem::IgnoreSecondTap();  // a second tap would hide it again
    if (m_CurArrowState == ArrowState::Up) return InitArrow();
    m_CurArrowState = ArrowState::Up;
    Tween::RotateZ(m_ArrowObj, -180, 0.1).OnEnd([this] {
        if (m_CurArrowState == ArrowState::Up) m_SortChildRoot->SetActive(true);
        else InitArrow();  // closed again during the animation
    });
}

void UI_HeroPanel::InitArrow() {
    HOTFIX(InitArrow);
    m_CurArrowState = ArrowState::Down;
    m_ArrowObj->SetLocalRot(FromAngles({0, 0, 0}));
    m_SortChildRoot->SetActive(false);
}

// ---- Buying slots
void UI_HeroPanel::ClickAddGridBtn() {
    HOTFIX(ClickAddGridBtn);
    using Data = GameConfigData;
    const int bought = Player().m_playerNumforBagBuy;
    const int price = std::min(Data::HeroBagCost + bought * Data::HeroBagAddCost, Data::MaxCostBuyCellPrice);
    Ask(Format(Global::TextOf(5236), price, Data::BagAddOnceNum), {this, &UI_HeroPanel::BuyCell});
}

void UI_HeroPanel::BuyCell() {
    HOTFIX(BuyCell);
    NetGameManager::sendmsg(GAME_MSG_ID::BUYHEROBAGPOS);
}
