#pragma once
#include "ui/UIBaseForm.h"

struct MainTaskPostData;
class UI_WonderfulActivityItemCell;

// The window with the current big reward: a hero, its special features, and the items that come with it. The big rewards are
// unlocked by the last main task. Each is for a stage of the campaign.
class UI_MainTaskPostPanel : public UIBaseForm {
    FIELDS(UI_MainTaskPostPanel, UIBaseForm, m_HeroIcon, m_FeaturesFg, m_AwardItemArr, m_HeroNameText, m_HeroDescText,
           m_HeroGetTips, m_ProgressText, m_AchieveBtn, m_JumpBtn, m_LockBtn, m_CloseBtn, m_RedPointObj, m_ProgressTipObj,
           m_ProgressParentObj, m_ProgressFg)
    OPTIONAL_FIELDS(UI_MainTaskPostPanel, m_ProgressRadius)
public:
    float m_ProgressRadius = 78;  // radius of the progress ring

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    void RequestAward();
    void InitTaskAwardUI();
    void ShowHero(const MainTaskPostData& row);
    void ShowFeatures(const MainTaskPostData& row);
    void ShowProgress();
    void ShowButtons();
    void OnAchieveBtnClick();
    void OnJumpBtnClick();
    void OnLockBtnClick();

    Ref<Image> m_HeroIcon, m_ProgressFg;
    std::array<Ref<Image>, 3> m_FeaturesFg;
    std::array<Ref<UI_WonderfulActivityItemCell>, 4> m_AwardItemArr;
    Ref<Text> m_HeroNameText, m_HeroDescText, m_HeroGetTips, m_ProgressText;
    Ref<Button> m_AchieveBtn, m_JumpBtn, m_LockBtn, m_CloseBtn;
    Ref<Node> m_RedPointObj;  // the reward is ready
    Ref<Node> m_ProgressTipObj;  // the mark that moves along the progress ring
    Ref<Node> m_ProgressParentObj;  // the progress, shown until all main tasks are done
};
