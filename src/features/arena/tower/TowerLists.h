#pragma once
#include "features/arena/tower/TowerWindow.h"
#include "ui/UIBaseItem.h"

struct TowerRankData;

// The page with the ranking of the players who have climbed highest.
class UI_ClimbRankWin : public Component {
    FIELDS(UI_ClimbRankWin, Component, mWinObj, mLoopListView, CloseBtn)
public:
    void OpenWin(TowerPage page);
    void CloseWin();

    void Awake() override;

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<Node> mWinObj;
    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn;
};

// A player in the ranking, with the highest floor reached.
class UI_ClimbTowerRankItem : public UIBaseItem {
    FIELDS(UI_ClimbTowerRankItem, UIBaseItem, mHeadIcon, mFrameBk, mCamp, mLevel, mName, mRank, mFloor, mDesc, mRank1, mRank2,
           mRank3)
public:
    void SetItem(const TowerRankData& climber, int rank);

    void Awake() override;

private:
    Ref<Image> mHeadIcon, mFrameBk, mCamp, mRank1, mRank2, mRank3;
    Ref<Text> mLevel, mName, mRank, mFloor, mDesc;
};

// The page with replays of other players' victories on the current floor.
class UI_ClimbRecordWin : public UIBaseItem {
    FIELDS(UI_ClimbRecordWin, UIBaseItem, mWinObj, CloseBtn, mNoHistoryDesc, mHeadIcons, mHeadFrames, mHeadCamp, mLevels, mNames,
           mItems, mHistoryBtn1, mHistoryBtn2, mHistoryBtn3)
public:
    void OpenWin(TowerPage page);
    void CloseWin();

    void Awake() override;

private:
    void SetUI();
    void ClickBattleForVideo(int row);

    Ref<Node> mWinObj;
    Ref<Button> CloseBtn, mHistoryBtn1, mHistoryBtn2, mHistoryBtn3;
    Ref<Text> mNoHistoryDesc;
    std::array<Ref<Image>, 3> mHeadIcons, mHeadFrames, mHeadCamp;  // one for each row, like the arrays below
    std::array<Ref<Text>, 3> mLevels, mNames;
    std::array<Ref<Node>, 3> mItems;
    std::array<std::int64_t, 3> m_battleIds{};
};
