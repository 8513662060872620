#pragma once
#include "features/guild/RefreshGuild.h"
#include "features/guild/war/WarCells.h"
#include "ui/UIBaseForm.h"
#include "ui/UIFormConst.h"

class UI_GuildBattleFinalDetailsPanel;
class UI_GuildBattleFinalPanel;
class UI_PointsRacePanel;
struct TeamList;

// The window of the guild war. Its first tab, the hall, shows the members' teams and the guild's rank. The second tab shows the
// current phase: the points race, the pairs of the coming round of sixteen, or the results of the last war.
class UI_GuildBattlePanel : public UIBaseForm {
    FIELDS(UI_GuildBattlePanel, UIBaseForm, m_Power, m_MyGuildNum, m_CurrentRank, m_Integral, m_Countdown, m_Title1, m_Title2,
           m_SetFormationText, m_RankText, m_IntegralDes, m_CountdownDes, m_JoinBtnDes, m_MyTeamBtnDes, m_HelpBtn, m_GuildRankBtn,
           m_GuildBattleRecordBtn, m_GuildBattleAwardBtn, m_JoinBtn, m_MyTeamBtn, m_CloseBtn, m_SetFormationBtn, m_Tog1, m_Tog2,
           m_MyGuildLoopListView, m_HallInfoObj, m_MyTeamBtnPoint, m_PointsRaceObj, m_FinalDetailsObj, m_FinalObj)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;  // RefreshGuildBattle::SendThehallMsg requests the war's state
    void OnRefreshData(const Args& data) override;  // argument: a RefreshGuildBattle
    void OnDisplay() override;
    void OnReconnect() override;

private:
    void RequestState(int tab);  // 0: hall, 1: battle
    void ClickTogEvent(int tab);
    void ShowThehallInfo();
    void ShowGuild();
    void ShowCountdownOfPhase();
    Ref<Component> GetTeam(LoopList& list, int index);
    void ShowBattle();
    bool IsInWar();  // if not, shows a message
    void OpenIfInWar(UIFormConst window);
    void ClickMyTeam();
    void ClickSetFormation();

    Ref<Text> m_Power, m_MyGuildNum, m_CurrentRank, m_Integral, m_Countdown, m_Title1, m_Title2, m_SetFormationText, m_RankText,
        m_IntegralDes, m_CountdownDes, m_JoinBtnDes, m_MyTeamBtnDes;
    Ref<Button> m_HelpBtn, m_GuildRankBtn, m_GuildBattleRecordBtn, m_GuildBattleAwardBtn, m_JoinBtn, m_MyTeamBtn, m_CloseBtn,
        m_SetFormationBtn;
    Ref<Toggle> m_Tog1, m_Tog2;
    Ref<LoopList> m_MyGuildLoopListView;
    Ref<Node> m_HallInfoObj, m_MyTeamBtnPoint;
    Ref<UI_PointsRacePanel> m_PointsRaceObj;
    Ref<UI_GuildBattleFinalDetailsPanel> m_FinalDetailsObj;
    Ref<UI_GuildBattleFinalPanel> m_FinalObj;
    int m_tab = 0;  // the visible tab
};

// A member's team.
class UI_GuildBattleMemberItem : public UIBaseItem {
    FIELDS(UI_GuildBattleMemberItem, UIBaseItem, m_Rank, m_HeadCells, mPetHead)
    OPTIONAL_FIELDS(UI_GuildBattleMemberItem, m_PlayerName, m_PlayerLvl, m_Powervalue, mHedIcon, mHeadFrame, mCampyIcon)
public:
    void SetPlayerInfo(const TeamList& team);

private:
    Ref<Text> m_Rank, m_PlayerName, m_PlayerLvl, m_Powervalue;
    LineupCells m_HeadCells;
    Ref<UI_PlayerFormationCell> mPetHead;
    Ref<Image> mHedIcon, mHeadFrame, mCampyIcon;
};
