#pragma once
#include "data/records/HeroRecords.h"
#include "data/records/ItemRecords.h"
#include "features/hero/HeroView.h"
#include "ui/UIBaseForm.h"
#include "ui/cells/UI_ItemWithCamp.h"

class UISound;
class UI_FliterEquipWin;
class UI_GradeUpWin;
class UI_HeroAttrWin;
class UI_HeroCommentWin;
class UI_HeroEquipWin;
class UI_SkillInfoPop;

// Shows one hero: its model, and tabs with its attributes, its equipment and its stars. Two buttons go to the previous and the
// next hero of a list. Arguments: the camp by which that list is filtered, the hero, the list.
//
// The pages and overlays (HeroPage) draw their own content. The window holds what they share: the hero, the player's selection,
// and which view is shown.
class UI_RolePanel : public UIBaseForm {
    FIELDS(UI_RolePanel, UIBaseForm, mCloseBtn, m_HeroAttrToggle, m_HeroEquipToggle, m_HeroStarToggle, m_HeroAttrCG,
           m_HeroEquipCG, m_HeroStarCG, m_BkObj, m_Obj4TrueRole, mHeroLockBtn, mFrontRoleBtn, mBehindRoleBtn, mCommentBtn,
           mShareBtn, mSoundLevelUp, mSoundGradeUp, mSoundAwake, mLockIcon, mUnLockIcon, mRoleName, mRoleCamp, mStars,
           mRoleCareer, mRoleCareerDesc, m_BgList, mOwnerGold, mOwnerStone, mSkillInfo, mHeroAttrWin, mEquipWin, mFliterEquipWin,
           mGradeUpWin, mHeroCommentWin)
    OPTIONAL_FIELDS(UI_RolePanel, m_fWinDelayTime, mTitle1, mTitle2, mTitle3, mTitle4, mTitle5, mTitle6, m_NoEquipDesc,
                    m_GradeBtnDesc, m_UnlockDesc, mNoThisMatHeroDesc, mLevelUpDesc, mLevelUpDesc2, mLevelUpDesc3, mPowerDesc,
                    mPowerDesc3, mHpDesc, mHpDesc2, mHpDesc3, mAtkDesc, mAtkDesc2, mAtkDesc3, mDefDesc, mDefDesc3, mChooseBtnDesc,
                    mAttrUpDesc, mSkillUpDesc, mStarDesc, mLevelDesc, mPutOffAllDesc, mPutOnAllDesc, mAwakeBtnDesc, mAwakeTipMax,
                    mUnlockNewSkillDesc, mReplaceBtnDesc)
public:
    static inline Ref<UI_RolePanel> m_Instance;
    static Shared<S_Role> SelectedRole();  // the hero shown; null while the window is closed or hidden

    // ---- For the pages and overlays
    Event<HeroView> OnClickTag;  // this view is to be shown
    Event<HeroView> OnRefreshWin;  // this view's data has changed
    Event<> OnInitChildWin;  // the window opens
    Event<> OnCloseChildWin;  // the window closes
    Event<> OnItemsChanged;  // also raised for money
    Event<int, int> OnUpdateSelectedCount;  // slot for star-up materials, number of heroes chosen

    const Shared<S_Role>& mSelectedRole() const { return _role; }
    std::int64_t RoleGuid() const { return _role ? _role->m_guid : 0; }  // 0: does not belong to the player
    void SetChildWin(HeroView view);
    void RefreshWin(HeroView view);
    void OpenRoleGradeUp();
    void QuestRoleLevelUp(int upType);  // 1: level, 2: grade
    void PlayAwakeSound();
    void PlayGradeUpSound();
    void PlayLevelUpSound();

    // ---- Equipment: the selected slot, and the items that fit
    void OpenAllAbleEquips(enumWearEquipPosType pos);
    std::vector<Shared<S_Item>> GetItemsByEquipPos(enumWearEquipPosType pos) const;
    void OpenArtifactLevelupWin();
    Ref<UI_HeroAttrWin> AttrWin() const { return mHeroAttrWin; }
    int mSelectedItemTabId = 0;  // the item worn in the selected slot; 0: none
    std::vector<Shared<S_Item>> mFliterItems;  // the player's items that fit the selected slot

    // ---- Heroes chosen as materials for a star-up, by slot
    void UpdateRoleAwakeMatItemCount(int slot, int count);
    std::array<std::vector<std::int64_t>, 3> mSelectedGuidLists;
    int mItemFliterIndex = 0;  // the slot being filled
    HeroRequirement SelectedStarFliter;  // the heroes that fit this slot
    std::int64_t mItemNeedMax = 0;  // how many heroes this slot needs
    int mLastRoleTabId = 0;  // the hero's table id before its star-up
    // The guid of the hero that replaces this one after a star-up; 0 until the response names it. RoleGuid() if there is none.
    std::int64_t mPendingHero = 0;

    void OnAwake() override;
    void Start() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    enum Tab { Attributes, Equipment, Star };
    enum Sound { Requested, Succeeded };

    void BindButtons();
    void OpenPanel();
    void ClosePanel();
    void OpenAttrWin();

    bool IsGone() const;
    int mCurRoleIndex() const;  // index in the list; -1: not in it
    void Select(Shared<S_Role> hero);
    void SelectByGuid(std::int64_t guid);
    void SwitchTo(std::int64_t guid);
    bool IsReplacementPending() const;
    void ApplyRecord();
    void ShowHero(const S_Role& hero);
    void UpdateArrows();
    void SetCareer(int job);
    void SetCamp(int camp);
    void SetRoleLockState(bool locked);
    void SetMatNum();
    void GetFrontRole();
    void GetBehindRole();
    void GetRole(int step);

    bool CanStarUp() const;
    void CheckUpStarShow();
    void SelectTab(int tab);
    void ClickTag(int tab);
    void FadeTo(int tab);

    void OnRecord(std::int64_t guid);
    void OpenComments();
    void AfterLevelUp();
    void AfterGradeUp(HeroView view, std::int64_t guid);
    void AfterStarUp(std::int64_t guid, HeroView view);
    void AfterReplacing(std::int64_t guid);

    void ClickRoleLockBtn();
    void ClickComment();
    void ClickShare();
    void ChooseMaterial(int slot, HeroRequirement kind, std::int64_t needed);

    Ref<Button> mCloseBtn;
    Ref<Toggle> m_HeroAttrToggle, m_HeroEquipToggle, m_HeroStarToggle;
    Ref<GroupAlpha> m_HeroAttrCG, m_HeroEquipCG, m_HeroStarCG;
    Ref<Node> m_BkObj;
    Ref<Node> m_Obj4TrueRole;  // visible only for the player's own heroes
    Ref<Button> mHeroLockBtn, mFrontRoleBtn, mBehindRoleBtn, mCommentBtn, mShareBtn;
    Ref<UISound> mSoundLevelUp, mSoundGradeUp, mSoundAwake;  // two sounds each: request, success
    Ref<Image> mLockIcon, mUnLockIcon;
    Ref<Text> mRoleName;
    Ref<Image> mRoleCamp;
    std::array<Ref<Image>, 5> mStars;
    Ref<Image> mRoleCareer;
    Ref<Text> mRoleCareerDesc;
    std::array<Ref<Image>, 6> m_BgList;  // one for each camp
    Ref<Text> mOwnerGold, mOwnerStone;
    Ref<UI_SkillInfoPop> mSkillInfo;
    Ref<UI_HeroAttrWin> mHeroAttrWin;
    Ref<UI_HeroEquipWin> mEquipWin;
    Ref<UI_FliterEquipWin> mFliterEquipWin;
    Ref<UI_GradeUpWin> mGradeUpWin;
    Ref<UI_HeroCommentWin> mHeroCommentWin;
    float m_fWinDelayTime = 0.2F;
    // Labels of the window and its pages
    Ref<Text> mTitle1, mTitle2, mTitle3, mTitle4, mTitle5, mTitle6, m_NoEquipDesc, m_GradeBtnDesc, m_UnlockDesc,
        mNoThisMatHeroDesc, mLevelUpDesc, mLevelUpDesc2, mLevelUpDesc3, mPowerDesc, mPowerDesc3, mHpDesc, mHpDesc2, mHpDesc3,
        mAtkDesc, mAtkDesc2, mAtkDesc3, mDefDesc, mDefDesc3, mChooseBtnDesc, mAttrUpDesc, mSkillUpDesc, mStarDesc, mLevelDesc,
        mPutOffAllDesc, mPutOnAllDesc, mAwakeBtnDesc, mAwakeTipMax, mUnlockNewSkillDesc, mReplaceBtnDesc;

    Shared<S_Role> _role;
    std::vector<Shared<S_Role>> mResRoles;  // the list of heroes
    CampTypeEnum mCurCampType{};
    int m_shownTabId = 0;  // the hero whose model is shown
    int mCurRoleWin = -1;  // the current tab; -1: none yet
    bool m_commentsRequested = false;  // reset when the player opens another view
    std::optional<HeroView> m_fadingIn;  // the page of a tab that was just selected
};
