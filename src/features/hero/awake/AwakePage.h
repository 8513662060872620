#pragma once
#include "data/records/HeroRecords.h"
#include "features/hero/HeroPage.h"

class UI_ItemWithCamp;
class UI_RoleAwakeMatItems;
class UI_RoleAwakeSkillCell;
class UI_RoleAwakeSuccessWin;
class UI_SkillDelayPress;

// What another star changes, worked out before it is asked for.
struct AwakeStep {
    Ptr<const HeroData> before{}, after{};
    int maxLevelBefore = 0, maxLevelAfter = 0;
    int skill = -1;  // its place among the hero's; -1: none
};
AwakeStep NextStar(const S_Role& hero);  // without `after`: there is none

// The next star of the hero: the heroes and the stones that it takes, the level and the skill that it brings. Whoever has ten
// can become another hero.
class UI_RoleAwake : public HeroPage {
    FIELDS(UI_RoleAwake, HeroPage, mLessMaxLevelObj, mMoreMaxLevelObj, mQuestBtn, mReplaceBtn, mHelpBtn, mNeedMatNum,
           mLevelMaxUpDesc, mMatItem, mCurInfo, mNextInfo, mHeroStars, mTopStar, mArrowIcon, mSuccessWin)
public:
    UI_RoleAwake() : HeroPage(HeroView::Star, {HeroView::StarUpMaterials, HeroView::StarUpDone, HeroView::Comments}) {}

    void ClickOpenWin(HeroView view) override;
    void RefreshWin(HeroView view) override;
    void OpenWin() override;

    void Awake() override;

private:
    void SetUI();
    void ShowFullyAwake(const S_Role& hero);
    void ShowStep(const S_Role& hero, const HeroFormulaData& formula);
    void ShowStones();
    void ShowSuccess();

    void RoleStarUp();
    void QuestRoleAwake(std::int64_t roleGuid);
    void ClickReplaceBtn();
    void ClickHelpBtn();

    Ref<Node> mLessMaxLevelObj, mMoreMaxLevelObj;  // while there is a further star; after the last
    Ref<Button> mQuestBtn, mReplaceBtn, mHelpBtn;
    Ref<Text> mNeedMatNum, mLevelMaxUpDesc;
    Ref<UI_RoleAwakeMatItems> mMatItem;
    Ref<UI_RoleAwakeSkillCell> mCurInfo, mNextInfo;
    std::array<Ref<Image>, 5> mHeroStars;  // after the last star
    Ref<Image> mTopStar, mArrowIcon;
    Ref<UI_RoleAwakeSuccessWin> mSuccessWin;
    bool mHasMax = false, mMatNumMore = false;  // no further star; enough stones
    int m_cost = 0;  // in stones
    bool m_known = false;  // what the next star takes
    AwakeStep m_step;  // that was asked for
};

// The kinds of heroes that it takes.
class UI_RoleAwakeMatItems : public Component {
    FIELDS(UI_RoleAwakeMatItems, Component, Items)
    OPTIONAL_FIELDS(UI_RoleAwakeMatItems, mDelayX)
public:
    void SetItems(std::span<const HeroFormulaData::NeedItemData> formula);
    bool HasMatNumEnough() const;

private:
    std::array<Ref<UI_ItemWithCamp>, 3> Items;
    int mDelayX = 160;  // from one to the next
};

// A skill with the stars of its hero.
class UI_RoleAwakeSkillCell : public Component {
    FIELDS(UI_RoleAwakeSkillCell, Component, mSkillPress, mHeroStars, mHeroStarsBk, mStarTop)
public:
    void SetSkillIcon(const Ptr<const HeroData>& hero, int skill, int grade);

private:
    Ref<UI_SkillDelayPress> mSkillPress;
    std::array<Ref<Image>, 4> mHeroStars, mHeroStarsBk;
    Ref<Image> mStarTop;
};
