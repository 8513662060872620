#pragma once
#include "features/hero/HeroPage.h"

class UI_SkillDelayPress;
struct SkillData;

int MaxLevelAfter(const S_Role& hero);  // the level cap after the next grade or, at the last grade, after the next star

// The changes that a new grade brings to a hero.
struct GradeStep {
    struct Value {
        int current = 0, next = 0;
    };

    std::array<Value, 5> values;  // in this order: level cap, power, health, attack, armour
    int skill = -1;  // index of the unlocked skill; -1: none
    std::int64_t hero = 0;  // the hero's guid
    int grade = 0;  // the new grade
};

// Shows the changes after the hero has reached a new grade.
class UI_GradeUpSuccessWin : public UIBaseItem {
    FIELDS(UI_GradeUpSuccessWin, UIBaseItem, mWinObj, mNewSkillInfoObj, bg1, bg2, mAttr1Old, mAttr1New, mAttr2Old, mAttr2New,
           mAttr3Old, mAttr3New, mAttr4Old, mAttr4New, mAttr5Old, mAttr5New, mSkillName, mCloseBtn, mSkillPress)
public:
    void InitData(const S_Role& hero, const GradeStep& step);
    void CloseWin();
    bool IsOpen() const;

    void Awake() override;

private:
    Ref<Node> mWinObj;
    Ref<Node> mNewSkillInfoObj;  // the unlocked skill
    Ref<Image> bg1;  // the background without a new skill
    Ref<Image> bg2;  // the background with a new skill
    Ref<Text> mAttr1Old, mAttr1New, mAttr2Old, mAttr2New, mAttr3Old, mAttr3New, mAttr4Old, mAttr4New, mAttr5Old, mAttr5New;
    Ref<Text> mSkillName;
    Ref<Button> mCloseBtn;
    Ref<UI_SkillDelayPress> mSkillPress;
};

// Shows the hero's next grade and its price.
class UI_GradeUpWin : public HeroPage {
    FIELDS(UI_GradeUpWin, HeroPage, mSkillInfoObj, mCloseBtn, mQuestBtn, mOwnerGoldNum, mOwnerGradeMatNum, mNeedGoldNum,
           NeedMatNum, mAttr1Old, mAttr1New, mAttr2Old, mAttr2New, mAttr3Old, mAttr3New, mAttr4Old, mAttr4New, mAttr5Old,
           mAttr5New, mSkillPress, mSuccessWin, mQuestBtnDesc)
public:
    UI_GradeUpWin() : HeroPage(HeroView::GradeUp, {HeroView::Comments}) {}

    void AllowRetry();  // called when the server has refused a level or grade

    void ClickOpenWin(HeroView view) override;
    void RefreshWin(HeroView view) override;
    void OpenWin() override;

    void Awake() override;

private:
    void UpdateWinInfo();
    void SetOwnerAndNeedNum(int grade);
    void SetAttrs(const S_Role& hero);
    void SetLevelInfo(const S_Role& hero);
    void SendRoleGradeUp();
    void OpenSuccess();

    Ref<Node> mSkillInfoObj;  // the skill that the next grade unlocks
    Ref<Button> mCloseBtn, mQuestBtn;
    Ref<Text> mOwnerGoldNum, mOwnerGradeMatNum, mNeedGoldNum, NeedMatNum, mQuestBtnDesc;
    Ref<Text> mAttr1Old, mAttr1New, mAttr2Old, mAttr2New, mAttr3Old, mAttr3New, mAttr4Old, mAttr4New, mAttr5Old, mAttr5New;
    Ref<UI_SkillDelayPress> mSkillPress;
    Ref<UI_GradeUpSuccessWin> mSuccessWin;
    GradeStep m_step;  // the next grade
    GradeStep m_requestedStep;  // the last grade that was requested
    double m_blockedUntil = 0;  // the same grade is not requested again before this time
};
