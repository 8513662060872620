#include "features/formation/FormationHeroList.h"

#include "core/GameManager.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/formation/FormationCells.h"
#include "features/formation/FormationWindow.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "ui/cells/UI_HeroHeadGridItem.h"
#include "ui/tips/TopTips.h"

// ---- The list
void UI_FormationHerolistFliterWin::Awake() {
    HOTFIX(Awake);
    mLoopListView->Init(0, {this, &UI_FormationHerolistFliterWin::OnGetItemByIndexForBattle});
}
void UI_FormationHerolistFliterWin::SetScrollViewData() {
    HOTFIX(SetScrollViewData);
    const int minLevel = mPanel->mShowHp() ? GameConfigData::ExpeditionMinLevel : 0;
    GameManager::PlayerData()->GetRolosCount(mPanel->mCurCamp, enumRoleListSortType::Level, minLevel, mRoles);
    mLoopListView->SetCount(static_cast<int>(mRoles.size()), 0);
}
Ref<Component> UI_FormationHerolistFliterWin::OnGetItemByIndexForBattle(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndexForBattle, list, index);
    auto item = list.NewRow<UI_FormationHeroListItem>("HeroHeadItem4Battle");
    item->SetItemUI(mRoles.at(static_cast<std::size_t>(index)));
    item->NameForGuide(index);
    return item;
}
void UI_FormationHerolistFliterWin::UpdateMasks() {
    HOTFIX(UpdateMasks);
    for (const Ref<ListRow>& row : mLoopListView->Rows()) row->node().Get<UI_FormationHeroListItem>()->UpdateMask();
}
Ref<Node> UI_FormationHerolistFliterWin::FindGuidTransform(std::int64_t guid) const {
    HOTFIX(FindGuidTransform, guid);
    for (const Ref<ListRow>& row : mLoopListView->Rows())
        if (auto item = row->node().Get<UI_FormationHeroListItem>(); item->mGuid == guid) return item->mHeroHead->node();
    return {};
}

// ---- A hero in it
void UI_FormationHeroListItem::Awake() {
    HOTFIX(Awake);
    mHeroHead->OnSelectedItem = {this, &UI_FormationHeroListItem::SelectedHeadItem};
}
void UI_FormationHeroListItem::SetItemUI(Shared<S_Role> role) {
    HOTFIX(SetItemUI, role);
    mGuid = role->m_guid;
    const float health = mPanel->mShowHp() ? HealthLeft(mGuid) : 1;
    mHpSlider->SetActive(mPanel->mShowHp());
    mHpSlider->SetValue(health);
    mHeroHead->SetItemUI(role);
    mHeroHead->SetImageMat(mGrayState = health < 0.01F);
    UpdateMask();
}
void UI_FormationHeroListItem::UpdateMask() {
    HOTFIX(UpdateMask);
    const bool placed = mPanel->IsPlaced(mGuid);
    mMaskIcon->SetActive(placed);
    mArrow->SetActive(placed);
}
void UI_FormationHeroListItem::NameForGuide(int index) {  // which points at the first four
    HOTFIX(NameForGuide, index);
    const bool pointedAt = GameManager::PlayerData()->m_guideId >= 1 && index < 4;
    mHeroHead->m_SelectedBtn->node().name = "ItemBackground" + (pointedAt ? std::to_string(index + 1) : "");
}
void UI_FormationHeroListItem::SelectedHeadItem(Shared<S_Role> role) {
    HOTFIX(SelectedHeadItem, role);
    if (mPanel->IsPlaced(mGuid)) return TopTips::ShowTopTips(5092);
    if (!mGrayState) mPanel->PlaceHero(role, mHeroHead->node());
}
