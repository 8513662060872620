#pragma once
#include "ui/UIBaseItem.h"

// A row of the campaign's ranking.
class UI_LevelRankItem : public UIBaseItem {
    FIELDS(UI_LevelRankItem, UIBaseItem, mHeadIcon, mFrameBk, mCamp, mLevel, mName, mRank, mPassLevelInfo, mDesc, mRank1, mRank2,
           mRank3)
public:
    void SetItemData(int headTabId, int level, int chapter, int passLevel, int rank, std::string name);

    void Awake() override;

private:
    Ref<Image> mHeadIcon, mFrameBk, mCamp;
    Ref<Text> mLevel, mName, mRank, mPassLevelInfo, mDesc;
    Ref<Image> mRank1, mRank2, mRank3;  // the medals of the first three
};

// The panel with the campaign's ranking, and the player's own rank below it.
class UI_LevelRankWin : public UIBaseItem {
    FIELDS(UI_LevelRankWin, UIBaseItem, mLoopListView, mMyRankInfo, mWinObj, mCloseBtn)
public:
    void ClickRank(int tag);
    void InitRankWin();
    void OpenWin();

    void Awake() override;

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void ClickClose();

    Ref<LoopList> mLoopListView;
    Ref<UI_LevelRankItem> mMyRankInfo;
    Ref<Node> mWinObj;
    Ref<Button> mCloseBtn;
};
