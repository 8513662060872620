#include "features/hero/replace/MaterialPicker.h"

#include "data/PlayerData.h"
#include "features/hero/replace/HeroChange.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/HeroMaterialList.h"

void UI_FliterHeroAsMatPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    SetCaptions({{mNoHeroDesc, 5225}, {mBtnDesc, 5226}});
    mCloseBtn->onClick.Subscribe(this, &UI_FliterHeroAsMatPanel::CloseUIForm);
    mSelectedBtn->onClick.Subscribe(this, &UI_FliterHeroAsMatPanel::ClickSelectedBtn);
}
void UI_FliterHeroAsMatPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mCurType = data.Get<FliterHeroType_State>(0).value_or(FliterHeroType_State::None);
    if (mCurType == FliterHeroType_State::None) return OpenWin({});
    const auto number = [&](std::size_t i) { return data.at(i).As<int>(); };
    m_wanted = {data.at(1).As<std::int64_t>(), number(2), number(3), number(4), number(5), number(6)};
    OpenWin(data.at(7).As<std::vector<std::int64_t>>());
}
void UI_FliterHeroAsMatPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    OpenWin(mMaterials->Chosen());
}
void UI_FliterHeroAsMatPanel::OpenWin(std::vector<std::int64_t> chosen) {
    HOTFIX(OpenWin, chosen);
    HeroMaterialList::Offer offer{{}, m_wanted.needed, true};
    if (mCurType == FliterHeroType_State::ReplaceHeroTenStar)
        for (const auto& hero : Player().m_Roles)
            if (RoleFit(*hero)) offer.heroes.push_back(hero);
    mMaterials->Open(std::move(offer), std::move(chosen));
}
bool UI_FliterHeroAsMatPanel::RoleFit(const S_Role& hero) const {
    HOTFIX(RoleFit, hero);
    const HeroData& kind = *hero.m_heroData;
    if (kind.MaxStar != m_wanted.materialStars || kind.Group != m_wanted.camp || hero.m_guid == m_wanted.hero) return false;
    const auto change = HeroChangeOf(hero.m_tabId, m_wanted.stars);
    return change && change->ID != m_wanted.tabId;  // must not lead to the same hero
}
void UI_FliterHeroAsMatPanel::ClickSelectedBtn() {
    HOTFIX(ClickSelectedBtn);
    if (mCurType == FliterHeroType_State::None) return;
    UIManager::RefreshUIForms(UIFormConst::HeroReplace, {mMaterials->SelectedHeroTabId(), mMaterials->Chosen()});
}
