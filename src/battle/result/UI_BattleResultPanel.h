#pragma once
#include "battle/result/BattleStatistics.h"
#include "battle/result/FightResultPart.h"
#include "ui/UIBaseForm.h"

class BattleController;
class UI_ItemCell;

// The result window for all kinds of fight. In the battle scene it appears after the playback. A fight that is not played back
// opens it above the current window, with 1 for a victory:
//
//     BattleController::FightType = FightType::Challenge;
//     UIManager::ShowUIForms(UIFormConst::BattleResultPanel, {1});
//
// What each kind of fight shows is defined in one table in ResultPages.cpp. Its page consists of a template and a class of its
// feature, see FightResultPart.h.
class UI_BattleResultPanel : public UIBaseForm {
    FIELDS(UI_BattleResultPanel, UIBaseForm, m_WinObj, m_LoseObj, m_LoseObjStrengthen, m_ArenaWinObj, m_ArenaLoseObj,
           m_FriendWinObj, m_FriendBossObj, m_GuildBossObj, m_DungeonWinObj, m_GuildBattleWinObj, m_WorldBossWinObj,
           m_GuildBattleFightObj, mTeam3v3EndObj, mTeam3v3Result, mChampionArenaObj, mChampionArenaResult, m_DamageCountObj,
           m_BtnObj, m_AwardObj, m_AwardItemObj, m_CloseAwardObj, shield, loseShield, m_WinBg, m_LoseBg, m_Commonbg, mAtkNum,
           m_equip, m_upgrade, m_summon, m_CloseBtnText, m_close, m_DungeonCloseBtn, m_CloseGuildBattleBtn, m_DetailsBtn,
           mTeam3v3DetailBtn, mChampionArenaDetailBtn, m_CloseDetailsBtn, m_strengthenBtn, m_upgradeBtn, m_summonBtn,
           m_FriendAgainBtn, m_InstanceAgainBtn, m_TowerAgainBtn, m_FriendBossAgainBtn, m_ChallengeAgainBtn, m_ItemCellList,
           m_ItemCellGuildBossList)
public:
    static inline Ref<UI_BattleResultPanel> Active;
    Ref<Button> m_CloseAwardObj;  // disabled until a card has been picked

    UI_BattleResultPanel();
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnEnable() override;
    void shieldAnimationComplete();  // called by animation clips

private:
    // Opening
    void BindButtons();
    void ShowResult();
    void HideAll();
    Routine ShowShield();
    Routine ShowPage();

    // Pages for the kinds of fight
    struct Page {
        Ref<Node> UI_BattleResultPanel::* object = nullptr;
        int extras = 0;  // see Extra
        void (UI_BattleResultPanel::*fill)() = nullptr;
    };

    struct Pages {
        Page victory, defeat;
    };

    static Pages PagesOf(FightType type);
    void ShowParts(Node& page);
    void ShowButtons();
    void ShowBackground();
    void ShowAward();
    void ShowItems(const std::vector<Ref<UI_ItemCell>>& cells, const std::vector<int>& ids, const std::vector<int>& counts);
    void ShowInstanceItems();
    void ShowInstanceAgain();
    void ShowFieldItems();
    void ShowChallengeItems();
    void ShowChallengeAgain();
    void ShowTowerItems();
    void ShowTowerReplayItems();
    void ShowTowerFloor(int floor);
    void ShowTowerAgain();
    void ShowGuildBoss();

    // Matches of several fights
    void Team3v3End();
    void SkipTeam3V3();
    void NextArena3v3();
    void ChampionArenaEnd();
    void SkipChampionArena();
    void NextChampionArena();
    bool EndsTeamMatch() const;
    void ShowOutcome(bool won);

    // The player's actions
    void CloseBattle();
    void CloseWithoutBattle();
    void CloseAndOpen(UIFormConst window);
    void strengthenOnClick();
    void upgradeOnClick();
    void summonOnClick();
    void DetailsOnClick();
    void CloseDetailsOnClick();
    void CloseAward();
    void ShowShieldAgain();
    void FriendAgain();
    void InstanceAgain();
    void TowerAgain();
    void FriendBossAgain();
    void ChallengeAgain();

    Ref<Node> m_WinObj, m_LoseObj, m_LoseObjStrengthen;
    Ref<Node> m_ArenaWinObj, m_ArenaLoseObj, m_FriendWinObj, m_FriendBossObj, m_GuildBossObj, m_DungeonWinObj,
        m_GuildBattleWinObj, m_WorldBossWinObj, m_GuildBattleFightObj, mTeam3v3EndObj, mChampionArenaObj;
    Ref<UI_FightSeriesResult> mTeam3v3Result, mChampionArenaResult;
    Ref<UI_BattleStatistics> m_DamageCountObj;
    Ref<Node> m_BtnObj;
    Ref<UI_FightAward> m_AwardObj;
    Ref<Node> m_AwardItemObj;  // the cards
    Ref<ClipPlayer> shield, loseShield;
    Ref<ClipPlayer> m_WinBg, m_LoseBg;
    Ref<Node> m_Commonbg;
    Ref<Text> mAtkNum, m_equip, m_upgrade, m_summon, m_CloseBtnText;
    Ref<Button> m_close, m_DungeonCloseBtn, m_CloseGuildBattleBtn, m_DetailsBtn, mTeam3v3DetailBtn, mChampionArenaDetailBtn,
        m_CloseDetailsBtn, m_strengthenBtn, m_upgradeBtn, m_summonBtn, m_FriendAgainBtn, m_InstanceAgainBtn, m_TowerAgainBtn,
        m_FriendBossAgainBtn, m_ChallengeAgainBtn;
    std::vector<Ref<UI_ItemCell>> m_ItemCellList, m_ItemCellGuildBossList;

    bool win = true;
    bool m_waitsForShield = false;  // the page appears at the end of the shield's animation
    Ref<BattleController> m_battle;  // empty if the fight was not played back
    TweenRef m_cardAnimation;  // scales the cards up
};
