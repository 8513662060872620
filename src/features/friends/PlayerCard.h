#pragma once
#include "data/records/HeroRecords.h"
#include "net/GameMessages.h"
#include "ui/UIBaseForm.h"

class UI_PlayerFormationCell;

// Requests the data of a player. The response opens the card below.
void RequestPlayerCard(std::int64_t gid, UIFormConst from);

// The card of another player, with the player's team. Its buttons depend on the window that has requested the card. The arguments
// are name, head, level, id, power, guild, the requesting window, the team and the pet.
class PlayerFormationTip : public UIBaseForm {
    FIELDS(PlayerFormationTip, UIBaseForm, mName, mId, mPower, mLevel, mGuildName, mBtnDesc1, mBtnDesc2, mBtnDesc3, mHedIcon,
           mHeadFrame, mCampyIcon, m_CloseBtn, mHeads, mPetHead, m_DelBtn, m_AddBtn, mSetMemberBtn, mSetChairBtn, mLetItGoBtn,
           m_ShieldBtn, mDesc1, mTickOutTeamDesc, mSetTeamLeaderDesc, mQuitTeamDesc, mBtnsObj, mTeam3v3Btns, mTeamLeaderObj,
           mTeamMemberObj, mTickOutBtn, mSetTeamLeaderBtn, mQuitTeamBtn)
    OPTIONAL_FIELDS(PlayerFormationTip, m_CurrentGuid)
public:
    std::int64_t m_CurrentGuid = 0;  // the player on the card

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;

private:
    void ShowPlayer(const Args& data);
    void ShowTeam(const std::vector<Shared<PlayerFormationInfoData>>& team, int petTabId);
    void ShowActions(UIFormConst from);
    void ShowGuildActions();
    void ShowTeamActions();
    void DelBtnOnClick();
    void AddBtnOnClick();
    void ShieldBtn();
    void SetMemberMsg();
    void SetChairMsg();
    void SetLetItGoMsg();
    void ClickTickOut();
    void ClickSetTeamLeader();
    void ClickQuitTeam();
    void SendAndClose(GAME_MSG_ID request);

    Ref<Text> mName, mId, mPower, mLevel, mGuildName, mBtnDesc1, mBtnDesc2, mBtnDesc3, mDesc1, mTickOutTeamDesc,
        mSetTeamLeaderDesc, mQuitTeamDesc;
    Ref<Image> mHedIcon, mHeadFrame, mCampyIcon;
    std::array<Ref<UI_PlayerFormationCell>, 6> mHeads;
    Ref<UI_PlayerFormationCell> mPetHead;
    Ref<Button> m_CloseBtn, m_DelBtn, m_AddBtn, mSetMemberBtn, mSetChairBtn, mLetItGoBtn, m_ShieldBtn, mTickOutBtn,
        mSetTeamLeaderBtn, mQuitTeamBtn;
    Ref<Node> mBtnsObj, mTeam3v3Btns, mTeamLeaderObj, mTeamMemberObj;
    UIFormConst m_requestedBy{};
};
