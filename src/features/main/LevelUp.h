#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseForm.h"

// Celebrates a new player level, and names the feature that it opens. Its arguments: level, diamonds, feature, its picture.
class LevelUp : public UIBaseForm {
    FIELDS(LevelUp, UIBaseForm, m_flag, m_ItemObj, m_NewFunctionObj, m_titile, m_level, m_diamond, m_NewfunName, m_NewfunIcon)
public:
    static inline bool showReview = false;  // ask for a review of the game once this has closed

    std::string GetName(int opentype);  // of the feature

    // For the template's buttons and animation.
    void flagDidOpen();
    void CloseU();
    void CheckShowLevelBoxtips();
    void Yes();
    void No();
    void CheckLevel();

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnClose() override;

private:
    void ShowNewFunction(int opentype, int openimg);
    void OpenPlayerScore();
    void LeaveBattle();

    Ref<Node> m_flag, m_ItemObj, m_NewFunctionObj;
    Ref<Text> m_titile, m_level, m_diamond, m_NewfunName;
    std::vector<Ref<Image>> m_NewfunIcon;
    TweenRef m_sq, m_newt;  // the reward grows in; the new feature pulses
};
