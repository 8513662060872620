#pragma once
#include "features/hero/HeroPage.h"
#include "platform/motion/Tween.h"

class UI_SkillDelayPress;
struct S_Role;

// Shows the hero's level, power, attributes and skills. Its buttons raise the hero's level or grade.
class UI_HeroAttrWin : public HeroPage {
    FIELDS(UI_HeroAttrWin, HeroPage, m_LevelUpBtn, m_GradeUpBtn, m_WarnBtn, mLessMaxLvObj, mAttrClose, mLevelSlider, mRoleBattle,
           mRoleCurLevel, mRoleMaxLevel, mHpDesc, mAtkDesc, mDefDesc, mSpeedDesc, mRoleAttrDesc, mRoleAttrVal, m_LevelUpNeedStone,
           m_LevelUpNeedGold, mGrades, mSkillInfos, mLevelUpTx, mRoleAddInfo, m_LevelUpBtnDesc)
public:
    UI_HeroAttrWin() : HeroPage(HeroView::Attributes, {HeroView::GradeUp, HeroView::GradeUpDone, HeroView::Comments}) {}
    static inline std::int64_t isLevelUp = 0;  // hero with a new level whose gains are still to be shown

    void RefreshWin(HeroView view) override;
    void CloseWin() override;
    void SetShowInfo();  // shows the power, with a tip if it has changed

    void Awake() override;

private:
    void ShowMirror(const S_Role& hero);
    void SetRoleLevelUp(int level, int cap);
    void ShowPrice(int level);
    void ShowNextStep(const S_Role& hero);
    void ShowLevelUpGains(const S_Role& hero);
    void RememberValues(const S_Role& hero);
    void ShowPower(const S_Role& hero);
    void SetRoleAttr(const S_Role& hero);
    void SetGrade(int grade);
    void SetSkillInfo(const S_Role& hero);
    void BuildGainAnimation();

    void SendRoleLevelUp();
    void OpenRoleGradeUpWin();
    void ShowAllAttrs();
    void HideAllAttrs();

    Ref<Button> m_LevelUpBtn, m_GradeUpBtn, m_WarnBtn;
    Ref<Node> mLessMaxLvObj;  // the price of the next level
    Ref<Button> mAttrClose;  // the list of all attributes, closed by a tap on it
    Ref<Slider> mLevelSlider;
    Ref<Text> mRoleBattle, mRoleCurLevel, mRoleMaxLevel, mHpDesc, mAtkDesc, mDefDesc, mSpeedDesc, mRoleAttrDesc, mRoleAttrVal,
        m_LevelUpNeedStone, m_LevelUpNeedGold, m_LevelUpBtnDesc;
    std::array<Ref<Image>, 6> mGrades;
    std::array<Ref<UI_SkillDelayPress>, 4> mSkillInfos;
    Ref<Node> mLevelUpTx;  // effect of a new level
    Ref<Text> mRoleAddInfo;  // rising text with the gains of a level
    TweenRef _tween;  // moves and fades mRoleAddInfo

    struct Values {
        std::int64_t hero = 0;  // guid
        int level = 0;
        int power = 0;
        std::array<int, 4> attrs{};  // health, attack, armour, speed
    };

    Values m_oldValues;  // from before the requested level
    int m_shownPower = 0;
    std::int64_t ShowBattleInfoRoleId = 0;  // the hero whose power is shown, see IdOf
    bool mToMatrix = false;  // the hero can only gain more stars elsewhere: a press of m_GradeUpBtn just says so
};
