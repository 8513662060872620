#include "features/formation/FormationHeroList.h"

#include "data/PlayerData.h"
#include "features/formation/FormationCells.h"
#include "features/formation/FormationWindow.h"
#include "features/guide/StepGuide.h"
#include "platform/ui/Button.h"
#include "platform/ui/Slider.h"
#include "ui/cells/UI_HeroHeadGridItem.h"

void UI_FormationHeroListItem::SetItemUI(Shared<S_Role> role, int index) {
    HOTFIX(SetItemUI, role, index);
    UI_TeamHeroItem::SetItemUI(role, index);
    const bool wounds = UI_FormationPanel::mInstance->mShowHp();
    mHpSlider->SetActive(wounds);
    mHpSlider->SetValue(HealthLeft(mGuid));
    mGrayState = wounds && IsDead(mGuid);
    mHeroHead->SetImageMat(mGrayState);
    NameForGuide(index);
}

void UI_FormationHeroListItem::NameForGuide(int index) {  // the tutorial finds the first four heroes by these names
    HOTFIX(NameForGuide, index);
    const int savedStep = Player().m_guideId;  // also 0 until the server has stored the first step
    const bool isTutorialRunning = savedStep >= 1 || (savedStep == 0 && UI_GuidPanel::mInstance);
    const bool hasNumber = isTutorialRunning && index < 4;
    mHeroHead->m_SelectedBtn->node().name = "ItemBackground" + (hasNumber ? std::to_string(index + 1) : "");
}
