#pragma once
#include "features/arena/crystal/CrystalArenaWindow.h"

struct CrystalArenaBattleRecordData;

// The player's last fights, over the arena's main page.
class UI_CrystalAernaBattleRecordWin : public UIBaseItem {
    FIELDS(UI_CrystalAernaBattleRecordWin, UIBaseItem, mWinObj, mLoopListView, CloseBtn)
public:
    void OpenWin(RefreshCrystalArena page);
    void CloseWin();

    void Awake() override;

private:
    void AskForRecords();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<Node> mWinObj;
    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn;
};

// A fight as the player saw it, whoever attacked. A lost one can be avenged.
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
    std::int64_t mGuid = 0, mFightId = 0;  // the opponent, the fight
};
