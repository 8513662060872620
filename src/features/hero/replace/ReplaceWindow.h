#pragma once
#include "data/records/HeroRecords.h"
#include "ui/UIBaseForm.h"

class UI_HeroHeadWithMat;
class UI_ItemWithMat;
class UI_RoleHeadItem;

// Replaces a ten-star hero by another one of the same camp. The five-star heroes that are used as materials determine which one.
// Argument: the hero. UI_FliterHeroAsMatPanel refreshes the window with the materials' table id and guids.
class UI_ReplaceHeroPanel : public UIBaseForm {
    FIELDS(UI_ReplaceHeroPanel, UIBaseForm, mTitle, mBtnDesc, mCloseBtn, mReplaceBtn, mHeroMatItem, mReplaceMatItem, m_OwnItemNum,
           mCurHero, mResultHero, mNoTargetHero, m_HeroStars)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnReconnect() override;
    void OnDisplay() override;

private:
    void SetWin();
    void ShowCosts();
    void ShowChoice(int heroTabId);
    void ClickHeroMat();
    void ClickRepalce();

    Ref<Text> mTitle, mBtnDesc;
    Ref<Button> mCloseBtn, mReplaceBtn;
    Ref<UI_HeroHeadWithMat> mHeroMatItem;  // the heroes used as materials
    Ref<UI_ItemWithMat> mReplaceMatItem;
    Ref<Text> m_OwnItemNum;
    Ref<UI_RoleHeadItem> mCurHero, mResultHero;
    Ref<Node> mNoTargetHero;  // shown until the new hero is known
    std::array<Ref<Image>, 5> m_HeroStars;

    Shared<S_Role> mCurRole;
    int mCostHeroNum = 0;  // 0: the hero cannot be replaced
};
