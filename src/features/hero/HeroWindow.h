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

// One hero in full: its model, and pages with its values, its equipment and its stars. It pages through the list that it was
// opened from. Arguments: the camp by which that list was chosen, the hero, the list.
//
// What is on the pages is theirs to draw; the window has what they share: the hero, what was tapped, and what is to be seen.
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
    static Shared<S_Role> SelectedRole();  // the hero that it shows; none while it is closed

    // ---- For its pages and overlays
    Event<HeroView> OnClickTag, OnRefreshWin;  // show that one; it has something new to show
    Event<> OnInitChildWin, OnCloseChildWin;  // the window opens, closes: all hide
    Event<> OnNewAmounts;  // of the player's money or items
    Event<int, int> OnUpdateSelectedCount;  // of a slot of star-up materials, the number chosen

    const Shared<S_Role>& mSelectedRole() const { return _role; }
    std::int64_t RoleGuid() const { return _role ? _role->m_guid : 0; }  // 0: not one of the player's
    void SetChildWin(HeroView view);
    void RefreshWin(HeroView view);
    void OpenRoleGradeUp();
    void QuestRoleLevelUp(int upType);  // 1 level, 2 grade
    void PlayAwakeSound();
    void PlayGradeUpSound();
    void PlayLevelUpSound();

    // ---- Equipment: the slot that was tapped, and what fits it
    void OpenAllAbleEquips(enumWearEquipPosType pos);
    void OpenArtifactLevelupWin();
    Ref<UI_HeroAttrWin> AttrWin() const { return mHeroAttrWin; }
    int mSelectedItemTabId = 0;  // worn there; 0: nothing
    std::vector<Shared<S_Item>> mFliterItems;

    // ---- Heroes that a star-up takes, by the slots that ask for them
    void UpdateRoleAwakeMatItemCount(int slot, int count);
    std::array<std::vector<std::int64_t>, 3> mSelectedGuidLists;
    int mItemFliterIndex = 0;  // the slot being filled
    HeroKind SelectedStarFliter;  // what it asks for
    std::int64_t mItemNeedMax = 0;  // and how many
    int mLastRoleTabId = 0;  // the hero before its star-up
    std::int64_t mBecomes = 0;  // another guid than its own: that hero is still on the way; 0: an answer will name it

    void OnAwake() override;
    void Start() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnAmounts() override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    enum Tab { Attributes, Equipment, Star };
    enum Sound { Asked, Done };
    void BindButtons();
    void OpenPanel();
    void ClosePanel();
    void OpenAttrWin();

    bool IsGone() const;
    int mCurRoleIndex() const;  // in the list; -1: not there
    void Select(Shared<S_Role> hero);
    void SelectOwn(std::int64_t guid);
    void Become(std::int64_t guid);
    bool MayBecomeAnother() const;
    void TakeRecord();
    void ShowHero(const S_Role& hero);
    void ShowWaysOn();
    void SetCamp(int camp);
    void SetRoleLockState(bool locked);
    void SetMatNum();
    void GetFrontRole();
    void GetBehindRole();
    void GetRole(int step);

    bool MayStar() const;
    void CheckUpStarShow();
    void SelectTab(int tab);
    void ClickTag(int tab);

    void AfterLevelUp();
    void AfterGradeUp(HeroView view, std::int64_t guid);
    void AfterStarUp(std::int64_t guid, HeroView view);
    void AfterReplacing(std::int64_t guid);

    void ClickRoleLockBtn();
    void ClickComment();
    void ClickShare();
    void ChooseMaterial(int slot, HeroKind kind, std::int64_t needed);

    Ref<Button> mCloseBtn;
    Ref<Toggle> m_HeroAttrToggle, m_HeroEquipToggle, m_HeroStarToggle;
    Ref<GroupAlpha> m_HeroAttrCG, m_HeroEquipCG, m_HeroStarCG;
    Ref<Node> m_BkObj;
    Ref<Node> m_Obj4TrueRole;  // for heroes of the player only
    Ref<Button> mHeroLockBtn, mFrontRoleBtn, mBehindRoleBtn, mCommentBtn, mShareBtn;
    Ref<UISound> mSoundLevelUp, mSoundGradeUp, mSoundAwake;  // two each: asked for, done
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
    Ref<Text> mTitle1, mTitle2, mTitle3, mTitle4, mTitle5, mTitle6, m_NoEquipDesc, m_GradeBtnDesc, m_UnlockDesc,
        mNoThisMatHeroDesc, mLevelUpDesc, mLevelUpDesc2, mLevelUpDesc3, mPowerDesc, mPowerDesc3, mHpDesc, mHpDesc2, mHpDesc3,
        mAtkDesc, mAtkDesc2, mAtkDesc3, mDefDesc, mDefDesc3, mChooseBtnDesc, mAttrUpDesc, mSkillUpDesc, mStarDesc, mLevelDesc,
        mPutOffAllDesc, mPutOnAllDesc, mAwakeBtnDesc, mAwakeTipMax, mUnlockNewSkillDesc,
        mReplaceBtnDesc;  // labels, its own and its pages'

    Shared<S_Role> _role;
    std::vector<Shared<S_Role>> mResRoles;  // what it pages through
    CampTypeEnum mCurCampType{};
    int m_shownKind = 0;  // whose model and stars are seen
    int mCurRoleWin = -1;  // the tab; -1: not chosen yet
    bool m_wantsComments = false;  // they are on their way, and the player has looked at nothing else since
    std::optional<HeroView> m_arriving;  // a page that is being faded in
};
