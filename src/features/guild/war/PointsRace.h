#pragma once
#include "data/PlayerData.h"
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

// The war's points race: an enemy guild is searched for, and fought. The player's army stands at the left, the enemy's at the
// right.
class UI_PointsRacePanel : public UIBaseItem {
    FIELDS(UI_PointsRacePanel, UIBaseItem, m_AtkIcon, m_DefIcon, m_SearchIcon, m_DefGuildIcon, m_AtkName, m_AtkRank, m_AtkServer,
           m_DefName, m_DefRank, m_DefServer, m_Tili, m_TiliText, m_TimeText, m_TiliTime, m_MatchTime, m_BattleTime, m_MatchText,
           m_BattleText, m_DefGuildName, m_MatchBtnDes, m_BattleBtnDes, m_NoDes, m_DefGuildServer, m_AtkLoopListView,
           m_DefLoopListView, m_DefTeamInfo, m_DefNoInfo, m_NotOpen, m_Open, m_AtkTeamPreviewBtn, m_DefTeamPreviewBtn, m_TiliBtn,
           m_MatchBtn, m_BattleBtn, m_TiObj)
public:
    void ShowUI();  // not while an enemy is searched for: the search ends with it
    void MatchTime();  // one was found, and is shown after a moment
    void EndSearch();  // whatever has become of it

    void Awake() override;

private:
    void ShowLeftInfo();
    void ShowEnemy(const EnemyInfo& enemy);
    void ShowRightInfo();
    void ShowMatchTime(std::int64_t seconds);
    void ShowFightTime(std::int64_t seconds);
    Ref<Component> GetOwnTeam(LoopList& list, int index);
    Ref<Component> GetEnemyTeam(LoopList& list, int index);
    void ClickMatch();
    void ClickFight();
    void ShowTili();
    void HideTili();

    Ref<Image> m_AtkIcon, m_DefIcon, m_SearchIcon, m_DefGuildIcon;
    Ref<Text> m_AtkName, m_AtkRank, m_AtkServer, m_DefName, m_DefRank, m_DefServer, m_Tili, m_TiliText, m_TimeText, m_TiliTime,
        m_MatchTime, m_BattleTime, m_MatchText, m_BattleText, m_DefGuildName, m_MatchBtnDes, m_BattleBtnDes, m_NoDes,
        m_DefGuildServer;
    Ref<LoopList> m_AtkLoopListView, m_DefLoopListView;
    Ref<Node> m_DefTeamInfo, m_DefNoInfo, m_NotOpen, m_Open, m_TiObj;
    Ref<Button> m_AtkTeamPreviewBtn, m_DefTeamPreviewBtn, m_TiliBtn, m_MatchBtn, m_BattleBtn;

    bool mIsMatch = false;  // searches
    Records<TeamList> mJoinTeamList;  // the player's army
    TweenRef m_search;
};
