#pragma once
#include "ui/UIBaseItem.h"

struct FriendRewardData;
struct IntegralList;
class UI_ItemCell;

// The panel with the ranking by points from boss fights, and the player's own rank.
class UI_PointRankWin : public UIBaseItem {
    FIELDS(UI_PointRankWin, UIBaseItem, mCloseBtn, mLoopListView, myHeadIcon, m_PlayerFrame, m_PlayerGroup, m_myPlayerName,
           m_myPlayerLv, m_myRankDesc, m_myPointInfo, m_Title, m_Text1)
public:
    void OpenWin();

    void Awake() override;

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<Button> mCloseBtn;
    Ref<LoopList> mLoopListView;
    Ref<Image> myHeadIcon, m_PlayerFrame, m_PlayerGroup;
    Ref<Text> m_myPlayerName, m_myPlayerLv, m_myRankDesc, m_myPointInfo, m_Title, m_Text1;
};

// A player in the ranking.
class UI_PointRankItem : public UIBaseItem {
    FIELDS(UI_PointRankItem, UIBaseItem, mHeadIcon, m_PlayerFrame, m_PlayerGroup, m_PlayerName, m_PlayerLv, m_RankDesc,
           m_PointInfo, m_Text1)
public:
    void SetItemData(const IntegralList& entry);

    void Awake() override;

private:
    Ref<Image> mHeadIcon, m_PlayerFrame, m_PlayerGroup;
    Ref<Text> m_PlayerName, m_PlayerLv, m_RankDesc, m_PointInfo, m_Text1;
};

// The panel with the rewards for each rank.
class UI_PointAwardWin : public UIBaseItem {
    FIELDS(UI_PointAwardWin, UIBaseItem, mCloseBtn, mLoopListView, m_Title)
public:
    void OpenWin();

    void Awake() override;

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<Button> mCloseBtn;
    Ref<LoopList> mLoopListView;
    Ref<Text> m_Title;
};

// The rewards for a range of ranks.
class UI_PointAwardItem : public UIBaseItem {
    FIELDS(UI_PointAwardItem, UIBaseItem, m_ItemList, mRank, mRank1, mRank2, mRank3)
public:
    void SetItemData(const FriendRewardData& range);

private:
    std::array<Ref<UI_ItemCell>, 4> m_ItemList;
    Ref<Text> mRank;
    Ref<Image> mRank1, mRank2, mRank3;
};
