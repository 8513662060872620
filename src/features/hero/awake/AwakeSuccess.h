#pragma once
#include "ui/UIBaseItem.h"

class UI_HeroHeadGridItem;
class UI_SkillDelayPress;
struct AwakeStep;
struct S_Role;

// What another star has brought: the hero, its highest level, health, attack and skill, before and after.
class UI_RoleAwakeSuccessWin : public UIBaseItem {
    FIELDS(UI_RoleAwakeSuccessWin, UIBaseItem, mWinObj, mCloseBtn, mOldLevelMax, mNowLevelMax, mOldHp, mNewHp, mOldAtk, mNowAtk,
           mSkillPress1, mSkillPress2, mRoleOld, mRoleNew)
public:
    void InitData(const S_Role& hero, const AwakeStep& step, const std::vector<int>& values);  // health, attack; the new ones
    void InitChildWin();

    void Awake() override;

private:
    Ref<Node> mWinObj;
    Ref<Button> mCloseBtn;
    Ref<Text> mOldLevelMax, mNowLevelMax, mOldHp, mNewHp, mOldAtk, mNowAtk;
    Ref<UI_SkillDelayPress> mSkillPress1, mSkillPress2;
    Ref<UI_HeroHeadGridItem> mRoleOld, mRoleNew;
};
