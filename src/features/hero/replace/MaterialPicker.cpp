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
    mCurHeroGid = data.at(1).As<std::int64_t>();
    mNeedHeroCamp = number(2);
    mCurHeroStar = number(3);
    mNeedHeroStar = number(4);
    mNeedNum = number(5);
    mCurHeroTabId = number(6);
    OpenWin(data.at(7).As<std::vector<std::int64_t>>());
}

void UI_FliterHeroAsMatPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    OpenWin(mMaterials->Chosen());
}

void UI_FliterHeroAsMatPanel::OpenWin(std::vector<std::int64_t> chosen) {
    HOTFIX(OpenWin, chosen);
    HeroMaterialList::Offer offer{{}, mNeedNum, true};
    if (mCurType == FliterHeroType_State::ReplaceHeroTenStar)
        for (const auto& hero : Player().m_Roles)
            if (RoleFit(*hero)) offer.heroes.push_back(hero);
    mMaterials->Open(std::move(offer), std::move(chosen));
}

bool UI_FliterHeroAsMatPanel::RoleFit(const S_Role& hero) const {
    HOTFIX(RoleFit, hero);
    const HeroData& kind = *hero.m_heroData;
    if (kind.MaxStar != mNeedHeroStar || kind.Group != mNeedHeroCamp || hero.m_guid == mCurHeroGid) return false;
    const auto change = FindReplacement(hero.m_tabId, mCurHeroStar);
    return change && change->ID != mCurHeroTabId;  // must not lead to the same hero
}

void UI_FliterHeroAsMatPanel::ClickSelectedBtn() {
    HOTFIX(ClickSelectedBtn);
    if (mCurType == FliterHeroType_State::None) return;
    UIManager::RefreshUIForms(UIFormConst::HeroReplace, {mMaterials->SelectedHeroTabId(), mMaterials->Chosen()});
}
