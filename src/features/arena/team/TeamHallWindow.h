#pragma once
#include "features/arena/team/TeamHeads.h"
#include "ui/UIBaseForm.h"

class UI_Team3v3HeadSignalWithCaptainIcon;

// The main window of the team arena. Shows the player's team, if it takes part in the season, and the ranking. With the argument
// 1, for a link in the chat, it goes on to the window of the player's team or to the list of teams that can be joined, unless the
// player's team already takes part.
class UI_Team3v3HallPanel : public UIBaseForm {
    FIELDS(UI_Team3v3HallPanel, UIBaseForm, mTeamName, mTeamId, mTeamPower, mTeamRank, mTeamPoint, mHallDesc, mBattleDesc,
           mAwardDesc, mRecordDesc, mForDesc, mTitleDesc2, mLoopListView, CloseBtn, mHelpBtn, mBattleBtn, mSettingBtn, mAwardBtn,
           mRecordBtn, mFormationBtn, mHallBtn, mTitle, mTimeDesc, mTime, mRankDesc, mPointDesc, mItemsRoot, mHasDefineTeameObj,
           mDisDefineTeamObj, mHeads)
    OPTIONAL_FIELDS(UI_Team3v3HallPanel, mIsFromChat)
public:
    bool mIsFromChat = false;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;
    void OnReconnect() override;
    void OnUpdate() override;
    void OnClose() override;

private:
    void SetTime();
    void QueueBaseRequest();
    void QuestRankData();
    void OnBaseInfo();
    void SetTeamInfo();
    void SetRankUI();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void OpenTeamFromChat();
    void OpenFormationWin();
    void ClickHallTeamBtn();
    void ClickHelpBtn();
    void ClickBattleBtn();
    void ClickSettingBtn();
    void ClickAwardBtn();
    void ClickRecordBtn();
    void CloseWin();

    Ref<Text> mTeamName, mTeamId, mTeamPower, mTeamRank, mTeamPoint, mHallDesc, mBattleDesc, mAwardDesc, mRecordDesc, mForDesc,
        mTitleDesc2, mTitle, mTimeDesc, mTime, mRankDesc, mPointDesc;
    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn, mHelpBtn, mBattleBtn, mSettingBtn, mAwardBtn, mRecordBtn, mFormationBtn, mHallBtn;
    Ref<Node> mItemsRoot, mHasDefineTeameObj, mDisDefineTeamObj;
    std::array<Ref<UI_Team3v3HeadSignalWithCaptainIcon>, 3> mHeads;
    bool m_baseRequestQueued = false, m_rankRequestQueued = false;  // sent as soon as no other request is pending
    bool m_openTeamWhenKnown = false;  // the player has joined a team whose data has not arrived yet
};

// A team member in the main window. A click opens the player's card.
class UI_Team3v3HeadSignalWithCaptainIcon : public UI_Team3V3CamptainHead {
    FIELDS(UI_Team3v3HeadSignalWithCaptainIcon, UI_Team3V3CamptainHead, mDefaultIcon, mBtn)
    OPTIONAL_FIELDS(UI_Team3v3HeadSignalWithCaptainIcon, mPlayrGid)
public:
    std::int64_t mPlayrGid = 0;  // 0: a free place

    void SetMember(std::int64_t gid, int heroTabId, int level, bool isCaptain);

    void Awake() override;

private:
    void ClickHeadIcon();

    Ref<Image> mDefaultIcon;  // shown for a free place
    Ref<Button> mBtn;
};
