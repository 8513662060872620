#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"
#include "ui/cells/RankReward.h"

class UI_CrystalArenaAwardTag;
class UI_CrystalArenaAwardWin;
class UI_Team3v3Item;

// The window with the rewards that the crystal arena gives each day and at the end of a season.
class UI_CrystalArenaAwardPanel : public UIBaseForm {
    FIELDS(UI_CrystalArenaAwardPanel, UIBaseForm, mTitleDesc, mBtnDesc1, mBtnDesc2, mMainWin)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;

private:
    Ref<Text> mTitleDesc, mBtnDesc1, mBtnDesc2;
    Ref<UI_CrystalArenaAwardWin> mMainWin;
};

// The content of the rewards' window: a daily and a seasonal list, each of which begins with the first place and the player's
// current rank.
class UI_CrystalArenaAwardWin : public Component {
    FIELDS(UI_CrystalArenaAwardWin, Component, mPanel, mDailyObj, mSeasonObj, mLoopListViewDaily, mLoopListViewSeasonEnd,
           CloseBtn, mDailyTag, mSeasonTag)
public:
    enum AwardType { Daily, Season };
    int mSelectedIndex = Daily;  // an AwardType

    void OpenWin();
    void Select(int tab);

    void Awake() override;

private:
    void InitTableData();
    void UpdateDailyScrollData();
    void UpdateSeasonScrollData();
    Ref<Component> GetDailyRow(LoopList& list, int index);
    Ref<Component> GetSeasonRow(LoopList& list, int index);

    Ref<UI_CrystalArenaAwardPanel> mPanel;
    Ref<Node> mDailyObj, mSeasonObj;
    Ref<LoopList> mLoopListViewDaily, mLoopListViewSeasonEnd;
    Ref<Button> CloseBtn;
    Ref<UI_CrystalArenaAwardTag> mDailyTag, mSeasonTag;
    std::vector<RankReward> m_daily, m_season;
};

// The button of a tab.
class UI_CrystalArenaAwardTag : public Component {
    FIELDS(UI_CrystalArenaAwardTag, Component, mAwardWin, mSelectedObj, mDefaultObj, mClickBtn)
    OPTIONAL_FIELDS(UI_CrystalArenaAwardTag, mIndex)
public:
    int mIndex = 0;  // the tab, an AwardType

    void SetShow(int selected);

    void Awake() override;

private:
    void ClickBtn();

    Ref<UI_CrystalArenaAwardWin> mAwardWin;
    Ref<Image> mSelectedObj, mDefaultObj;
    Ref<Button> mClickBtn;
};

// ---- Rows
// The reward for a range of ranks.
class UI_CrystalArenaAwardRankItem : public UIBaseItem {
    FIELDS(UI_CrystalArenaAwardRankItem, UIBaseItem, mRank, mRank1, mRank2, mRank3, mItems)
public:
    void SetItem(const RankReward& reward);

protected:
    Ref<Text> mRank;
    Ref<Image> mRank1, mRank2, mRank3;
    std::array<Ref<UI_Team3v3Item>, 4> mItems;
};

// The same row under the name that templates use for the seasonal list.
class UI_CrystalArenaSeasonRankAwardItem : public UI_CrystalArenaAwardRankItem {
    FIELDS(UI_CrystalArenaSeasonRankAwardItem, UI_CrystalArenaAwardRankItem)
};

// The first row of the seasonal list, with the first place and the player's current rank.
class UI_CrystalArenaSeasonRank1AwardItem : public UI_CrystalArenaAwardRankItem {
    FIELDS(UI_CrystalArenaSeasonRank1AwardItem, UI_CrystalArenaAwardRankItem, mCurRankDesc, mRuleDesc)
public:
    void SetItem(const RankReward& best, const RankReward& mine);

private:
    Ref<Text> mCurRankDesc, mRuleDesc;
};

// The first row of the daily list, with the first place and the player's own reward at the end of the day.
class UI_CrystalArenaSelfAwardItem : public UI_CrystalArenaAwardRankItem {
    FIELDS(UI_CrystalArenaSelfAwardItem, UI_CrystalArenaAwardRankItem, mHistroyBestRank, mDailyTime, mCurRankDesc, mRuleDesc,
           mSelfRankAwardItems)
public:
    void SetItem(const RankReward& best, const RankReward& mine, int bestHistoryRank);

private:
    void SetMyRankItem(const RankReward& mine, int historyBest);

    Ref<Text> mHistroyBestRank, mDailyTime, mCurRankDesc, mRuleDesc;
    std::array<Ref<UI_Team3v3Item>, 4> mSelfRankAwardItems;
};
