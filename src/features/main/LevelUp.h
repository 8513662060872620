#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseForm.h"

// Announces a new player level, with its reward and the feature that it unlocks. The arguments are the level, the diamonds, the
// feature's id and the index of the feature's picture.
class LevelUp : public UIBaseForm {
    FIELDS(LevelUp, UIBaseForm, m_flag, m_ItemObj, m_NewFunctionObj, m_titile, m_level, m_diamond, m_NewfunName, m_NewfunIcon)
public:
    static inline bool showReview = false;  // ask for a review of the game after this window has closed

    std::string GetName(int opentype);  // the name of a feature; empty if unknown

    // Called by the buttons and the animation of a template.
    void flagDidOpen();
    void CloseU();
    void CheckShowLevelBoxtips();
    void Yes();
    void No();
    void CheckLevel();

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnClose() override;

private:
    void ShowValues(const Args& data);
    void ShowNewFunction(int opentype, int openimg);
    void OpenPlayerScore();
    void CancelCampaignReturn();

    Ref<Node> m_flag;  // the animated banner
    Ref<Node> m_ItemObj;  // the reward
    Ref<Node> m_NewFunctionObj;  // the unlocked feature
    Ref<Text> m_titile, m_level, m_diamond, m_NewfunName;
    std::vector<Ref<Image>> m_NewfunIcon;  // pictures of all features
    TweenRef m_sq;  // scales up the reward
    TweenRef m_newt;  // lets the new feature pulse
};
