#pragma once
#include "ui/UIBaseForm.h"

class HeroMaterialList;

enum class FliterHeroType_State { None, ReplaceHeroTenStar };

// Lets the player choose heroes of one kind as materials for replacing another hero. Arguments: a FliterHeroType_State, the guid
// of the hero to replace, the materials' camp, the hero's stars, the materials' stars and number, the hero's table id, the guids
// already chosen. The choice is passed to UI_ReplaceHeroPanel, which closes this window.
class UI_FliterHeroAsMatPanel : public UIBaseForm {
    FIELDS(UI_FliterHeroAsMatPanel, UIBaseForm, mNoHeroDesc, mBtnDesc, mCloseBtn, mSelectedBtn, mMaterials)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnReconnect() override;

private:
    bool RoleFit(const S_Role& hero) const;
    void OpenWin(std::vector<std::int64_t> chosen);
    void ClickSelectedBtn();

    Ref<Text> mNoHeroDesc, mBtnDesc;
    Ref<Button> mCloseBtn, mSelectedBtn;
    Ref<HeroMaterialList> mMaterials;
    FliterHeroType_State mCurType{};
    std::int64_t mCurHeroGid = 0;  // the hero to replace
    int mCurHeroTabId = 0, mCurHeroStar = 0;  // its table id and stars
    int mNeedHeroCamp = 0, mNeedHeroStar = 0, mNeedNum = 0;  // camp, stars and number of the materials
};
