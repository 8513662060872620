#pragma once
#include "platform/base/Routine.h"
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"
#include "ui/refresh/RefreshArenas.h"

class UI_CrystalMainWin;
struct CrystalArenaRankData;

// The window of the crystal arena, with the player's standing beside the ranking. The page with fight records covers both.
class UI_CrystalArenaPanel : public UIBaseForm {
    FIELDS(UI_CrystalArenaPanel, UIBaseForm, mMainWin, mTitleDesc, mTitleDesc2, mRemainTimeDesc, mRankDesc, mPointDesc,
           mBattleBtnDesc, mAwardBtnDesc, mRecordBtnDesc, mDefBtnDesc, mTitleDesc3)
public:
    static inline Ref<UI_CrystalArenaPanel> mInstance;
    // Tells the pages that cover the main page which of them to show; all others hide. With RequestAgain the visible page
    // requests its data again instead.
    Event<RefreshCrystalArena> OnClickTag;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnDisplay() override;
    void OnReconnect() override;
    void OnUpdate() override;

private:
    void RequestState();
    Routine RequestNewDay();

    Ref<UI_CrystalMainWin> mMainWin;
    Ref<Text> mTitleDesc, mTitleDesc2, mRemainTimeDesc, mRankDesc, mPointDesc, mBattleBtnDesc, mAwardBtnDesc, mRecordBtnDesc,
        mDefBtnDesc, mTitleDesc3;
    bool m_dayCountdownRunning = false;
};

// The main page of the crystal arena's window.
class UI_CrystalMainWin : public UIBaseItem {
    FIELDS(UI_CrystalMainWin, UIBaseItem, mLoopListView, CloseBtn, mAwardBtn, mRecordBtn, mDefFormationBtn, mBuyTicketBtn,
           mBattleBtn, mHelpBtn, MyHeadIcon, mFrameBK, mCamp, MyPower, MyLevel, MyRank, MyPoint, MyTicketNum, mSeasonTime,
           mRankRootObj)
    OPTIONAL_FIELDS(UI_CrystalMainWin, IsFormationEmpty)
public:
    bool IsFormationEmpty = true;  // there are no heroes in the player's defence

    void OpenMainWin();
    void ShowValue(RefreshCrystalValue value);
    void HideRankRootObj();
    void UpdateScrollData();
    void OpenFormationWin();

    void Awake() override;

private:
    void SetCrystalState();
    void SetMyInfo();
    void QuestRankInfo();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void OpenEnemyWin();
    void OpenBuyTicketWin();
    void OpenAwardWin();
    void OpenRecordWin();
    void OpenHelpWin();
    void CloseWin();

    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn, mAwardBtn, mRecordBtn, mDefFormationBtn, mBuyTicketBtn, mBattleBtn, mHelpBtn;
    Ref<Image> MyHeadIcon, mFrameBK, mCamp;
    Ref<Text> MyPower, MyLevel, MyRank, MyPoint, MyTicketNum, mSeasonTime;
    Ref<Node> mRankRootObj;
};

// A player in the ranking.
class UI_CrystalPointRankItem : public UIBaseItem {
    FIELDS(UI_CrystalPointRankItem, UIBaseItem, mRank, mPlayerName, mPlayerPower, mPoint, mPlayerLevel, mPlayerHeadIcon, mFrameBK,
           mCampIcon, mHeadBtn, mPointDesc, mRank1, mRank2, mRank3)
    OPTIONAL_FIELDS(UI_CrystalPointRankItem, mPlayerGuild)
public:
    void SetItem(const CrystalArenaRankData& data, int rank);

    void Awake() override;

private:
    void ClickHead();

    Ref<Text> mRank, mPlayerName, mPlayerPower, mPoint, mPlayerLevel, mPointDesc;
    Ref<Image> mPlayerHeadIcon, mFrameBK, mCampIcon, mRank1, mRank2, mRank3;
    Ref<Button> mHeadBtn;
    std::int64_t mPlayerGuild = 0;  // the player's id
};
