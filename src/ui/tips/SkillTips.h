#pragma once
#include "ui/UIBaseItem.h"

class UISound;
struct HeroData;

// Tells of a skill, at a fixed place of the window that it belongs to.
class UI_SkillInfoPop : public UIBaseItem {
    FIELDS(UI_SkillInfoPop, UIBaseItem, mTitle, mContent, mIcon, mChild)
public:
    void ShowTip(std::string title, std::string content, std::string iconPath);
    void HideTip();

private:
    Ref<Text> mTitle, mContent;
    Ref<Image> mIcon;
    Ref<Node> mChild;  // what is shown and hidden
};

// The icon of a hero's skill. Held for a moment, it opens the tip of its window, until the finger leaves the screen.
//
//     mSkillInfos.at(i)->mPop = mSkillInfo;  // once
//     mSkillInfos.at(i)->ShowSkill(hero, i, grade);
class UI_SkillDelayPress : public UIBaseItem {
    FIELDS(UI_SkillDelayPress, UIBaseItem, mIcon)
    OPTIONAL_FIELDS(UI_SkillDelayPress, mLevelObj, mLevel, mSound, mDelay, mPop, mGap)
public:
    static constexpr int kAnyGrade = 99999999;  // every skill reads as open
    Ref<UI_SkillInfoPop> mPop;
    std::string mGap = "\n";  // before the line that tells when the skill opens

    // One of the hero's own; grey while the grade does not open it. Hidden when there is none at that place.
    void ShowSkill(Ptr<const HeroData> hero, int place, int grade);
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
    std::optional<double> mLastTime;  // of the press, while it lasts and has not opened the tip
};
