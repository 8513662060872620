#include "features/hero/awake/AwakeMaterials.h"

#include "data/PlayerData.h"
#include "features/hero/HeroWindow.h"
#include "platform/ui/Button.h"
#include "ui/cells/HeroMaterialList.h"

void UI_FliterRoleAwakeMatWin::Awake() {
    HOTFIX(Awake);
    HeroPage::Awake();
    mSelectedBtn->onClick.Subscribe(this, &UI_FliterRoleAwakeMatWin::ClickSelectedBtn);
    mCloseBtn->onClick.Subscribe(this, &UI_FliterRoleAwakeMatWin::CloseWin);
}

void UI_FliterRoleAwakeMatWin::RefreshWin(HeroView view) {
    HOTFIX(RefreshWin, view);
    if (view == HeroView::StarUpMaterials || view == HeroView::Star) CloseWin();  // the slots have been cleared
}

void UI_FliterRoleAwakeMatWin::OpenWin() {
    HOTFIX(OpenWin);
    HeroPage::OpenWin();
    HeroMaterialList::Offer offer{{}, mPanel->mItemNeedMax};
    for (const auto& hero : Player().m_Roles)
        if (RoleFit(*hero)) offer.heroes.push_back(hero);
    mMaterials->Open(std::move(offer), mPanel->mSelectedGuidLists.at(static_cast<std::size_t>(mPanel->mItemFliterIndex)));
}

bool UI_FliterRoleAwakeMatWin::RoleFit(const S_Role& hero) const {
    HOTFIX(RoleFit, hero);
    const HeroRequirement& required = mPanel->SelectedStarFliter;
    const HeroData& kind = *hero.m_heroData;
    const bool needsCertainHero = required.hero != 0;
    const bool hasCamp = required.camp == 0 || kind.Group == required.camp;
    const bool hasStars = kind.MaxStar == required.stars;
    const bool fits = needsCertainHero ? hero.m_tabId == required.hero : hasStars && hasCamp;
    return fits && hero.m_guid != mPanel->RoleGuid() && !IsInOtherSlot(hero);
}

bool UI_FliterRoleAwakeMatWin::IsInOtherSlot(const S_Role& hero) const {
    HOTFIX(IsInOtherSlot, hero);
    for (int slot = 0; slot < std::ssize(mPanel->mSelectedGuidLists); ++slot) {
        const auto& chosen = mPanel->mSelectedGuidLists[static_cast<std::size_t>(slot)];
        if (slot != mPanel->mItemFliterIndex && std::ranges::count(chosen, hero.m_guid)) return true;
    }
    return false;
}

void UI_FliterRoleAwakeMatWin::ClickSelectedBtn() {
    HOTFIX(ClickSelectedBtn);
    const int slot = mPanel->mItemFliterIndex;
    mPanel->mSelectedGuidLists.at(static_cast<std::size_t>(slot)) = mMaterials->Chosen();
    mPanel->UpdateRoleAwakeMatItemCount(slot, static_cast<int>(mMaterials->Chosen().size()));
    CloseWin();
}
