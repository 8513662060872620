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
    const bool sameCamp = required.camp == 0 || kind.Group == required.camp;
    const bool fits = required.hero ? hero.m_tabId == required.hero : kind.MaxStar == required.stars && sameCamp;
    if (!fits || hero.m_guid == mPanel->RoleGuid()) return false;
    for (int slot = 0; const auto& chosen : mPanel->mSelectedGuidLists)
        if (slot++ != mPanel->mItemFliterIndex && std::ranges::count(chosen, hero.m_guid)) return false;
    return true;
}

void UI_FliterRoleAwakeMatWin::ClickSelectedBtn() {
    HOTFIX(ClickSelectedBtn);
    const int slot = mPanel->mItemFliterIndex;
    mPanel->mSelectedGuidLists.at(static_cast<std::size_t>(slot)) = mMaterials->Chosen();
    mPanel->UpdateRoleAwakeMatItemCount(slot, static_cast<int>(mMaterials->Chosen().size()));
    CloseWin();
}
