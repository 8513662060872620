#include "features/hero/EnergyBar.h"

#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ActivityTables.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "ui/effects/Blinking.h"

void HeroEnergyBar::Awake() {
    HOTFIX(Awake);
    mGetHeroBtn->onClick.Subscribe(this, &HeroEnergyBar::ClickSign);
}

void HeroEnergyBar::SetSlider(int energy, int total) {
    HOTFIX(SetSlider, energy, total);
    auto vip = TableWrapper<VipData>::Instance->GetData(Player().m_vip);
    m_ready = vip && vip->ExtractCard > 0 && total > 0 && energy >= total;
    mSliderNum->text = Format("{0}/{1}", energy, total);
    mSlider->SetValue(total > 0 ? static_cast<float>(energy) / static_cast<float>(total) : 0);
    mEyeObj->SetActive(m_ready);
    mBling->SetStopBlinking(!m_ready);
}

void HeroEnergyBar::ClickSign() {
    HOTFIX(ClickSign);
    (m_ready ? OnClickSignBtn : OnClickOpenRule).Call();
}
