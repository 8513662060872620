#pragma once
#include "ui/UIBaseForm.h"

class UI_HeroHeadGridItem;
class UI_SkillDelayPress;
class UI_SkillInfoPop;
struct HeroData;
struct HeroInfo;
struct S_Role;

// A summary of a hero: attributes, grade and skills. Opens above the window that shows the hero's head.
//
//     Role1LevelInfoTip::SetTip(tabId, 0, false, {});  // a kind of hero at level 1
class Role1LevelInfoTip : public UIBaseForm {
    FIELDS(Role1LevelInfoTip, UIBaseForm, mHead, mRoleCareer, mCloseBtn, mWarnBtn, mHpDesc, mAtkDesc, mDefDesc, mSpeedDesc,
           mRoleAttrDesc, mRoleAttrVal, mRoleCareerDesc, mRoleName, mPowerVal, mGrades, mSkillInfos, mAttrObj, mDesc1, mSkillInfo)
public:
    // Shows another player's hero if `m_heroinfo` is set. Otherwise shows the player's hero `_roleGuid` if `_isOwner` is true, or
    // else the kind of hero `_roleTabId`.
    static void SetTip(int _roleTabId, std::int64_t _roleGuid, bool _isOwner, Shared<HeroInfo> m_heroinfo);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void ShowHeroInfo(const HeroInfo& info);
    void ShowRole(Shared<S_Role> hero);
    void ShowKind(const Ptr<const HeroData>& kind, int grade);
    void SetValues(std::span<const int> values);  // health, attack, armour, speed
    void SetGrade(int count);
    void ShowAllAttrs();
    void HideAllAttrs();

    Ref<UI_HeroHeadGridItem> mHead;
    Ref<Image> mRoleCareer;
    Ref<Button> mCloseBtn, mWarnBtn;
    Ref<Text> mHpDesc, mAtkDesc, mDefDesc, mSpeedDesc, mRoleAttrDesc, mRoleAttrVal, mRoleCareerDesc, mRoleName, mPowerVal;
    std::array<Ref<Image>, 6> mGrades;
    std::array<Ref<UI_SkillDelayPress>, 4> mSkillInfos;
    Ref<Button> mAttrObj;  // list of all attributes; a tap closes it
    Ref<Text> mDesc1;
    Ref<UI_SkillInfoPop> mSkillInfo;
};
