#pragma once
#include "data/records/HeroRecords.h"
#include "features/hero/HeroPage.h"

class UI_ItemWithCamp;
class UI_RoleAwakeMatItems;
class UI_RoleAwakeSkillCell;
class UI_RoleAwakeSuccessWin;
class UI_SkillDelayPress;

// The changes that the next star brings, calculated before it is requested.
struct AwakeStep {
    Ptr<const HeroData> before{}, after{};  // the hero's rows in the table
    int maxLevelBefore = 0, maxLevelAfter = 0;
    int skill = -1;  // index of the skill that improves; -1: none
};

AwakeStep NextStar(const S_Role& hero);  // `after` is null if there is no further star

// Shows the hero's next star: the heroes and stones that it costs, and the level cap and skill that it brings. A hero with ten
// stars can be replaced by another hero.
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
    void OpenSuccessWin();

    void RoleStarUp();
    void QuestRoleAwake(std::int64_t roleGuid);
    void ClickReplaceBtn();
    void ClickHelpBtn();

    Ref<Node> mLessMaxLevelObj;  // visible while there is a next star
    Ref<Node> mMoreMaxLevelObj;  // visible after the last star
    Ref<Button> mQuestBtn, mReplaceBtn, mHelpBtn;
    Ref<Text> mNeedMatNum;  // the player's stones, and how many the next star costs
    Ref<Text> mLevelMaxUpDesc;
    Ref<UI_RoleAwakeMatItems> mMatItem;
    Ref<UI_RoleAwakeSkillCell> mCurInfo, mNextInfo;
    std::array<Ref<Image>, 5> mHeroStars;  // the hero's stars, shown if there is no next star
    Ref<Image> mTopStar, mArrowIcon;
    Ref<UI_RoleAwakeSuccessWin> mSuccessWin;
    bool mHasMax = false;  // there is no next star
    bool mMatNumMore = false;  // the player has enough stones
    int m_cost = 0;  // in stones
    bool m_hasData = false;  // the tables contain the costs of the next star, or there is none
    AwakeStep m_requestedStep;
};

// The heroes that a star costs.
class UI_RoleAwakeMatItems : public Component {
    FIELDS(UI_RoleAwakeMatItems, Component, Items)
    OPTIONAL_FIELDS(UI_RoleAwakeMatItems, mDelayX)
public:
    void SetItems(std::span<const HeroFormulaData::NeedItemData> formula);
    bool HasMatNumEnough() const;

private:
    std::array<Ref<UI_ItemWithCamp>, 3> Items;
    int mDelayX = 160;  // distance between two items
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
