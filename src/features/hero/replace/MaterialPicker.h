#pragma once
#include "ui/UIBaseForm.h"

class HeroMaterialList;

enum class FliterHeroType_State { None, ReplaceHeroTenStar };

// The heroes that may be used up to replace another, of which some of one kind are chosen. Arguments: what for, the guid of the
// hero to replace, the camp of the materials, the stars of the hero, theirs, how many are needed, the hero's table id, whoever is
// chosen already. The choice goes to the window of the replacement, which closes this one.
class UI_FliterHeroAsMatPanel : public UIBaseForm {
    FIELDS(UI_FliterHeroAsMatPanel, UIBaseForm, mNoHeroDesc, mBtnDesc, mCloseBtn, mSelectedBtn, mMaterials)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnReconnect() override;

private:
    struct Wanted {
        std::int64_t hero = 0;  // to be replaced
        int camp = 0, stars = 0, materialStars = 0, needed = 0, tabId = 0;
    };
    bool RoleFit(const S_Role& hero) const;
    void OpenWin(std::vector<std::int64_t> chosen);
    void ClickSelectedBtn();

    Ref<Text> mNoHeroDesc, mBtnDesc;
    Ref<Button> mCloseBtn, mSelectedBtn;
    Ref<HeroMaterialList> mMaterials;
    FliterHeroType_State mCurType{};
    Wanted m_wanted;
};
