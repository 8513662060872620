#pragma once
#include "features/arena/crystal/CrystalArenaWindow.h"

struct CrystalArenaBattleRecordData;

// The page with the player's latest fights, which covers the main page of the crystal arena's window.
class UI_CrystalAernaBattleRecordWin : public UIBaseItem {
    FIELDS(UI_CrystalAernaBattleRecordWin, UIBaseItem, mWinObj, mLoopListView, CloseBtn)
public:
    void OpenWin(RefreshCrystalArena page);
    void CloseWin();

    void Awake() override;

private:
    void RequestRecords();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<Node> mWinObj;
    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn;
};

// A fight from the player's point of view. After a defeat the player can attack the opponent.
class UI_CrystalArenaBattleRecordItem : public UIBaseItem {
    FIELDS(UI_CrystalArenaBattleRecordItem, UIBaseItem, mResWinIcon, mResLoseIcon, mHeadIcon, mFramebk, mCamp, mLevel, mName,
           mTime, mPoint, mCostNum, mPointDesc, mBattleBtnDesc, mBattleBtnObj, mVideoBtn, mBattleBtn, mHeadBtn)
    OPTIONAL_FIELDS(UI_CrystalArenaBattleRecordItem, mGuid, mFightId)
public:
    void SetItem(const CrystalArenaBattleRecordData& fight);

    void Awake() override;

private:
    void ClickVideoBtn();
    void ClickBattleBtn();
    void ClickHeadBtn();

    Ref<Image> mResWinIcon, mResLoseIcon, mHeadIcon, mFramebk, mCamp;
    Ref<Text> mLevel, mName, mTime, mPoint, mCostNum, mPointDesc, mBattleBtnDesc;
    Ref<Node> mBattleBtnObj;
    Ref<Button> mVideoBtn, mBattleBtn, mHeadBtn;
    std::int64_t mGuid = 0;  // the opponent's id
    std::int64_t mFightId = 0;
};
