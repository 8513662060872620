#pragma once
#include "data/records/HeroRecords.h"
#include "ui/UIBaseForm.h"

class UI_HeroHeadWithMat;
class UI_ItemWithMat;
class UI_RoleHeadItem;

// Turns a hero of ten stars into another of its camp: into whom, the heroes of five stars decide that are used up for it.
// Argument: the hero. The list of those heroes refreshes it with their kind and guids.
class UI_ReplaceHeroPanel : public UIBaseForm {
    FIELDS(UI_ReplaceHeroPanel, UIBaseForm, mTitle, mBtnDesc, mCloseBtn, mReplaceBtn, mHeroMatItem, mReplaceMatItem, m_OwnItemNum,
           mCurHero, mResultHero, mNoTargetHero, m_HeroStars)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnAmounts() override;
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
    Ref<UI_HeroHeadWithMat> mHeroMatItem;  // the heroes that are used up
    Ref<UI_ItemWithMat> mReplaceMatItem;
    Ref<Text> m_OwnItemNum;
    Ref<UI_RoleHeadItem> mCurHero, mResultHero;
    Ref<Node> mNoTargetHero;  // while nobody knows into whom
    std::array<Ref<Image>, 5> m_HeroStars;

    Shared<S_Role> mCurRole;
    int mCostHeroNum = 0;  // 0: it cannot be replaced
};
