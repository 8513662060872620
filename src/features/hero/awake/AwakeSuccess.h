#pragma once
#include "ui/UIBaseItem.h"

class UI_HeroHeadGridItem;
class UI_SkillDelayPress;
struct AwakeStep;
struct S_Role;

// Shows the changes after a star-up: the hero, the level cap, health, attack and a skill, before and after.
class UI_RoleAwakeSuccessWin : public UIBaseItem {
    FIELDS(UI_RoleAwakeSuccessWin, UIBaseItem, mWinObj, mCloseBtn, mOldLevelMax, mNowLevelMax, mOldHp, mNewHp, mOldAtk, mNowAtk,
           mSkillPress1, mSkillPress2, mRoleOld, mRoleNew)
public:
    // `values`: health and attack before the star-up, then health and attack after it.
    void InitData(const S_Role& hero, const AwakeStep& step, const std::vector<int>& values);
    void InitChildWin();

    void Awake() override;

private:
    Ref<Node> mWinObj;
    Ref<Button> mCloseBtn;
    Ref<Text> mOldLevelMax, mNowLevelMax, mOldHp, mNewHp, mOldAtk, mNowAtk;
    Ref<UI_SkillDelayPress> mSkillPress1, mSkillPress2;
    Ref<UI_HeroHeadGridItem> mRoleOld, mRoleNew;
};
