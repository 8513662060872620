/*
 * Declares the window for the guild's current boss and three kinds of rows: a member in the damage
 * ranking, the rewards of a boss, and the rewards by rank. The window's GetRank and GetAward each
 * turn a list index into a component, while a row gets its content through one setter that takes a
 * whole record. The setters take these records by reference, and the rows declare no member that
 * would keep one.
 */
#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

struct GuildBossAtkRankData;
struct GuildBossData;

// Shows the guild's current boss: its remaining health, the damage ranking and the rewards.
class UI_GuildBossInfoPanel : public UIBaseForm {
    // Lists the window's elements. m_rankedBoss is left out, being a number that the window keeps
    // for itself.
    FIELDS(UI_GuildBossInfoPanel, UIBaseForm, mAwardObj, mBattleBtn, mAwardBtn, mCloseBtn, mCloseRankBtn, mBossHpSlider,
           mLoopListView, mKillAwardLoopListView, mHeadIcon, mFrameBk, mCamp, mStars, mPrecentValDesc, mBattleValDesc,
           mBattleBossTime, mFreeDesc, mDiamondNumDesc, mDiamondIcon, mBattleDesc, mAtkRankDesc, mAwardDesc, mTitleDesc,
           mBattleBtnIcon, mAtkRankObj)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;
    void OnClose() override;

private:
    void ShowCurrentBoss();
    void ShowPrice();
    void RequestRanks();
    void ShowRanks();
    // Has the same shape as the row callback that UI_GuildBossCardAtkAwardPanel hands to
    // LoopList::Init, where the index starts at 0 and the returned component is the filled row.
    Ref<Component> GetRank(LoopList& list, int index);
    Ref<Component> GetAward(LoopList& list, int index);
    void ClickFight();
    void ClickAwards();

    int m_rankedBoss = 0;  // the boss whose ranking was last requested
    Ref<Node> mAwardObj, mAtkRankObj;
    Ref<Button> mBattleBtn, mAwardBtn, mCloseBtn, mCloseRankBtn;
    Ref<Slider> mBossHpSlider;
    Ref<LoopList> mLoopListView, mKillAwardLoopListView;
    Ref<Image> mHeadIcon, mFrameBk, mCamp, mDiamondIcon, mBattleBtnIcon;
    std::array<Ref<Image>, 5> mStars;
    Ref<Text> mPrecentValDesc, mBattleValDesc, mBattleBossTime, mFreeDesc, mDiamondNumDesc, mBattleDesc, mAtkRankDesc, mAwardDesc,
        mTitleDesc;
};

class UI_GuildBossAtkRankItem : public UIBaseItem {
    FIELDS(UI_GuildBossAtkRankItem, UIBaseItem, mHeadIcon, mFrameBk, mCamp, mLevel, mName, mRank, mAtkValDesc, mRank1, mRank2,
           mRank3)
public:
    void SetItemData(int rank, const GuildBossAtkRankData& member);

private:
    Ref<Image> mHeadIcon, mFrameBk, mCamp, mRank1, mRank2, mRank3;
    Ref<Text> mLevel, mName, mRank, mAtkValDesc;
};

// The rewards for each fight, and for the first place.
class UI_GuildBossKillAwardItem : public UIBaseItem {
    FIELDS(UI_GuildBossKillAwardItem, UIBaseItem, mRank1, mDesc1, mDesc2, mItems, mRank1Items)
public:
    void SetItem(const GuildBossData& boss);

    void Awake() override;

private:
    Ref<Image> mRank1;
    Ref<Text> mDesc1, mDesc2;
    // Two cells in each set, the exact size that ShowRewards in BossRewards.h accepts.
    std::array<Ref<UI_ItemCell>, 2> mItems, mRank1Items;
};

class UI_GuildBossKillRankItem : public UIBaseItem {
    FIELDS(UI_GuildBossKillRankItem, UIBaseItem, mRank, mRank1, mRank2, mRank3, mItems)
public:
    void SetItem(int rank, const GuildBossData& boss);

private:
    Ref<Text> mRank;
    Ref<Image> mRank1, mRank2, mRank3;
    std::array<Ref<UI_ItemCell>, 2> mItems;
};
