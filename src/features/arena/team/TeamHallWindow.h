#pragma once
#include "features/arena/team/TeamHeads.h"
#include "ui/UIBaseForm.h"

class UI_Team3v3HeadSignalWithCaptainIcon;

// The season of the teams of three: the player's own, once it takes part, and the ranking. Opened with 1 from a link in the
// chat, it leads on to the team or to those that can be joined.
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

private:
    void SetTime();
    void WantBase();
    void ShowBase();
    void SetTeamInfo();
    void SetRankUI();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void LeadOn();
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
    bool m_wantsBase = false, m_wantsRank = false;  // to be asked for once no other request waits
    bool m_wantsTeam = false;  // to be shown once it is known
};

// A member in the hall: a tap shows the player's card.
class UI_Team3v3HeadSignalWithCaptainIcon : public UI_Team3V3CamptainHead {
    FIELDS(UI_Team3v3HeadSignalWithCaptainIcon, UI_Team3V3CamptainHead, mDefaultIcon, mBtn)
    OPTIONAL_FIELDS(UI_Team3v3HeadSignalWithCaptainIcon, mPlayrGid)
public:
    std::int64_t mPlayrGid = 0;  // 0: a free place

    void SetMember(std::int64_t gid, int heroTabId, int level, bool isCaptain);

    void Awake() override;

private:
    void ClickHeadIcon();

    Ref<Image> mDefaultIcon;  // of a free place
    Ref<Button> mBtn;
};
