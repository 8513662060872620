#pragma once
#include "ui/UIBaseItem.h"

class UISound;
struct HeroData;

// Describes a skill, at a fixed position in its window.
class UI_SkillInfoPop : public UIBaseItem {
    FIELDS(UI_SkillInfoPop, UIBaseItem, mTitle, mContent, mIcon, mChild)
public:
    void ShowTip(std::string title, std::string content, std::string iconPath);
    void HideTip();

private:
    Ref<Text> mTitle, mContent;
    Ref<Image> mIcon;
    Ref<Node> mChild;  // the part that is shown and hidden
};

// The icon of a hero's skill. While the player holds it, the skill is described in the window's UI_SkillInfoPop.
//
//     mSkillInfos.at(i)->mPop = mSkillInfo;  // once
//     mSkillInfos.at(i)->ShowSkill(hero, i, grade);
class UI_SkillDelayPress : public UIBaseItem {
    FIELDS(UI_SkillDelayPress, UIBaseItem, mIcon)
    OPTIONAL_FIELDS(UI_SkillDelayPress, mLevelObj, mLevel, mSound, mDelay, mPop, mSeparator)
public:
    static constexpr int kAnyGrade = 99999999;  // a grade at which all skills are unlocked
    Ref<UI_SkillInfoPop> mPop;
    std::string mSeparator = "\n";  // separates the description from the line that says when the skill unlocks

    // Shows one of the hero's skills, in grey until `grade` unlocks it. Hides the icon if there is no such skill.
    void ShowSkill(Ptr<const HeroData> hero, int index, int grade);
    void SetSkillId(int skillTabId, int roleTabId, int roleCurGradeLv, int skillIdx);

    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;
    void Update() override;
    void OnDisable() override;

protected:
    virtual void ShowTip();

    Ref<Image> mIcon;
    Ref<Text> mLevel;

private:
    void ClickBtnEvent();
    void ClickBtnEventUp();
    std::string Description(int note) const;

    Ref<Node> mLevelObj;  // shown from level 2 on
    Ref<UISound> mSound;
    float mDelay = 0.3F;  // seconds
    int mSkillTabId = 0, mRoleTabId = 0, mCurRoleGradeLevel = 0, mSkillIndex = 0;
    std::optional<double> mLastTime;  // when the press began; empty after it has ended or opened the tip
};
