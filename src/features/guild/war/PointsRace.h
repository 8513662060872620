#pragma once
#include "data/PlayerData.h"
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

// The guild war's points race: finds an enemy guild and fights it. The player's army is on the left, the enemy's on the right.
class UI_PointsRacePanel : public UIBaseItem {
    FIELDS(UI_PointsRacePanel, UIBaseItem, m_AtkIcon, m_DefIcon, m_SearchIcon, m_DefGuildIcon, m_AtkName, m_AtkRank, m_AtkServer,
           m_DefName, m_DefRank, m_DefServer, m_Tili, m_TiliText, m_TimeText, m_TiliTime, m_MatchTime, m_BattleTime, m_MatchText,
           m_BattleText, m_DefGuildName, m_MatchBtnDes, m_BattleBtnDes, m_NoDes, m_DefGuildServer, m_AtkLoopListView,
           m_DefLoopListView, m_DefTeamInfo, m_DefNoInfo, m_NotOpen, m_Open, m_AtkTeamPreviewBtn, m_DefTeamPreviewBtn, m_TiliBtn,
           m_MatchBtn, m_BattleBtn, m_TiObj)
public:
    void ShowUI();  // no-op during a search, which calls it at its end
    void MatchTime();  // an enemy was found: shows it after a short animation
    void EndSearch();  // with or without a result

    void Awake() override;

private:
    void ShowLeftInfo();  // both guilds and their armies
    void ShowEnemy(const EnemyInfo& enemy);
    void ShowRightInfo();  // the stamina and the cooldowns
    void ShowMatchTime(std::int64_t seconds);
    void ShowFightTime(std::int64_t seconds);
    Ref<Component> GetOwnTeam(LoopList& list, int index);
    Ref<Component> GetEnemyTeam(LoopList& list, int index);
    void ClickMatch();
    void ClickFight();
    void CreateSearchAnimation();
    void ShowTili();
    void HideTili();

    Ref<Image> m_AtkIcon, m_DefIcon, m_SearchIcon, m_DefGuildIcon;
    Ref<Text> m_AtkName, m_AtkRank, m_AtkServer, m_DefName, m_DefRank, m_DefServer, m_Tili, m_TiliText, m_TimeText, m_TiliTime,
        m_MatchTime, m_BattleTime, m_MatchText, m_BattleText, m_DefGuildName, m_MatchBtnDes, m_BattleBtnDes, m_NoDes,
        m_DefGuildServer;
    Ref<LoopList> m_AtkLoopListView, m_DefLoopListView;
    Ref<Node> m_DefTeamInfo, m_DefNoInfo, m_NotOpen, m_Open, m_TiObj;
    Ref<Button> m_AtkTeamPreviewBtn, m_DefTeamPreviewBtn, m_TiliBtn, m_MatchBtn, m_BattleBtn;

    bool mIsMatch = false;  // a search is running
    Records<TeamList> mJoinTeamList;  // the player's army
    TweenRef m_search;  // the animation during a search
};
