/*
 * Declares a window that keeps almost no data of its own: standing, tickets and ranking are read
 * from Player() whenever a part is redrawn. What it does keep is the progress of its loading, in
 * two request flags and the after-fight flag. The event overrides set these flags, and OnUpdate
 * turns them into requests.
 */
#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_Team3v3TeamHead;
struct ChampionArenaTeamLeaderboradData;

// The main window of the champions' arena, with the player's own standing and the season's ranking.
class UI_ChampionArenaMainPanel : public UIBaseForm {
    FIELDS(UI_ChampionArenaMainPanel, UIBaseForm, mTitle, mTimeDesc, mTime, mRankDesc, mPointDesc, mTeamPower, mTeamRank,
           mTeamPoint, mTicketNum, mBattleDesc, mAwardDesc, mRecordDesc, mForDesc, mTitleDesc2, mLoopListView, CloseBtn, mHelpBtn,
           mBattleBtn, mAwardBtn, mRecordBtn, mFormationBtn, mBuyTicketBtn, mItemsRoot, mPlayerHead)
    OPTIONAL_FIELDS(UI_ChampionArenaMainPanel, IsFightAfterDealing)
public:
    bool IsFightAfterDealing = false;  // the window is being refreshed after a fight

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnDisplay() override;
    void OnReconnect() override;
    void OnUpdate() override;
    void OnClose() override;

private:
    void SetTime();
    void SetTeamInfo();
    void SetTicketNum();
    void SetRankUI();
    // Returns an empty reference if the ranking has become shorter than the index.
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    // Only sets a flag, so it can serve as the countdown's callback even while another request is
    // pending.
    void QueueBaseRequest();
    void ClickBattle();
    void ClickRecord();
    void ClickAward();
    void ClickFormation();
    void ClickHelp();
    void CloseWin();

    Ref<Text> mTitle, mTimeDesc, mTime, mRankDesc, mPointDesc, mTeamPower, mTeamRank, mTeamPoint, mTicketNum, mBattleDesc,
        mAwardDesc, mRecordDesc, mForDesc, mTitleDesc2;
    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn, mHelpBtn, mBattleBtn, mAwardBtn, mRecordBtn, mFormationBtn, mBuyTicketBtn;
    // Holds the ranking; hidden from opening until the first ranking arrives.
    Ref<Node> mItemsRoot;
    Ref<UI_Team3v3TeamHead> mPlayerHead;
    bool m_baseRequestQueued = false, m_rankRequestQueued = false;  // sent as soon as no other request is pending
};
