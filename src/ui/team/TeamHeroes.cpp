/*
 * Lists the player's heroes for a team window, marks those already placed, and filters the list by
 * camp. SetScrollViewData fetches the heroes into mRoles, and the list then asks for its rows by
 * index. A tap on a row passes through its checks to the window's PlaceHero, while a tap on a camp
 * sets the window's mCurCamp and refills the list. The camp and the team itself live in the
 * window, so rows and filter read them from there.
 */
#include "ui/team/TeamHeroes.h"

#include "data/PlayerData.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/LoopList.h"
#include "ui/cells/CampToggles.h"
#include "ui/cells/UI_HeroHeadGridItem.h"
#include "ui/team/TeamWindow.h"
#include "ui/tips/TopTips.h"

// ---- The list
void UI_FormationHerolistFliterWin::Awake() {
    HOTFIX(Awake);
    mLoopListView->Init(0, {this, &UI_FormationHerolistFliterWin::OnGetItemByIndexForBattle});
}

void UI_FormationHerolistFliterWin::SetScrollViewData() {
    HOTFIX(SetScrollViewData);
    Player().GetRolosCount(mPanel->mCurCamp, enumRoleListSortType::Level, mPanel->MinLevel(), mRoles);
    // mRoles has to be filled before the count is set, because rows are built by indexing into it.
    mLoopListView->SetCount(static_cast<int>(mRoles.size()), 0);
}

Ref<Component> UI_FormationHerolistFliterWin::OnGetItemByIndexForBattle(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndexForBattle, list, index);
    auto item = list.NewRow<UI_TeamHeroItem>("HeroHeadItem4Battle");
    item->SetItemUI(mRoles.at(static_cast<std::size_t>(index)), index);
    return item;
}

void UI_FormationHerolistFliterWin::UpdateMasks() {
    HOTFIX(UpdateMasks);
    // Only existing rows need this; a row created later sets its mask in SetItemUI.
    for (const Ref<ListRow>& row : mLoopListView->Rows()) row->node().Get<UI_TeamHeroItem>()->UpdateMask();
}

Ref<Node> UI_FormationHerolistFliterWin::FindGuidTransform(std::int64_t guid) const {
    HOTFIX(FindGuidTransform, guid);
    for (const Ref<ListRow>& row : mLoopListView->Rows())
        if (auto item = row->node().Get<UI_TeamHeroItem>(); item->mGuid == guid) return item->mHeroHead->node();
    return {};
}

// ---- A hero in the list
void UI_TeamHeroItem::Awake() {
    HOTFIX(Awake);
    mHeroHead->OnSelectedItem = {this, &UI_TeamHeroItem::SelectedHeadItem};
}

void UI_TeamHeroItem::SetItemUI(Shared<S_Role> role, int index) {
    HOTFIX(SetItemUI, role, index);
    // UpdateMask looks the hero up by mGuid, so it is set first.
    mGuid = role->m_guid;
    mHeroHead->SetItemUI(role);
    UpdateMask();
}

void UI_TeamHeroItem::UpdateMask() {
    HOTFIX(UpdateMask);
    const bool placed = mPanel->IsPlaced(mGuid);
    mMaskIcon->SetActive(placed);
    mArrow->SetActive(placed);
}

void UI_TeamHeroItem::SelectedHeadItem(Shared<S_Role> role) {
    HOTFIX(SelectedHeadItem, role);
    if (mPanel->IsBusy()) return;  // the moving hero may be this one
    if (mPanel->IsPlaced(mGuid)) return TopTips::ShowTopTips(5092);  // "already in the team"
    if (CanFight()) mPanel->PlaceHero(role, mHeroHead->node());
}

// ---- The camp filter
static constexpr float kFoldedHeight = 100;
static constexpr float kUnfoldedHeight = 750;

void UI_CampFilter::Awake() {
    HOTFIX(Awake);
    m_FilterBtn->onClick.Subscribe(this, &UI_CampFilter::OnClickFilter);
    mFilterBtns->OnCamp = {this, &UI_CampFilter::SelectedCampFilterBtn};
}

void UI_CampFilter::CloseFilter() {
    HOTFIX(CloseFilter);
    // A running animation would go on calling UpdateTween and change the height again after the
    // fold.
    m_unfolding.Kill();
    mIsExpanding = false;
    m_FilterBtn->node().SetAngles({0, 0, -90});
    mFilterBtns->SetCampType(mPanel->mCurCamp);
    UpdateTween(kFoldedHeight);
}

void UI_CampFilter::OnClickFilter() {
    HOTFIX(OnClickFilter);
    if (m_unfolding.Playing()) return;
    mIsExpanding = !mIsExpanding;
    m_FilterBtn->node().SetAngles({0, 0, mIsExpanding ? 90 : -90});
    const float end = mIsExpanding ? kUnfoldedHeight : kFoldedHeight;
    m_unfolding = Tween::Number(this, m_FilterBk->Height(), end, 0.25, [this](float height) { UpdateTween(height); });
}

void UI_CampFilter::UpdateTween(float height) {
    HOTFIX(UpdateTween, height);
    m_FilterBk->SetHeight(height);
    float neededHeight = 200;  // the toggles appear one after the other
    for (const Ref<UI_HeroTogBtn>& camp : mFilterBtns->mToggles) {
        // At height 320 the first three toggles show, since their thresholds are 200, 250 and 300;
        // at the folded height of 100 none does.
        camp->SetActive(height > neededHeight);
        neededHeight += 50;
    }
}

void UI_CampFilter::SelectedCampFilterBtn(CampTypeEnum camp) {
    HOTFIX(SelectedCampFilterBtn, camp);
    // SetScrollViewData reads mCurCamp, so it must change before the list is refilled.
    mPanel->mCurCamp = camp;
    mFilterBtns->SetCampType(camp);
    mPanel->UpdateHerolistWin();
}
