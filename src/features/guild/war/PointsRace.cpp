/*
 * Shows both armies, the stamina and the cooldowns, and runs the search for an enemy. ClickMatch
 * sets mIsMatch, sends the request and schedules EndSearch as a timeout. MatchTime handles the
 * response: it plays the animation and moves EndSearch to the animation's end. EndSearch clears
 * mIsMatch before it calls ShowUI, which does nothing while the flag is set. The enemy is read
 * from the player's war data, whereas the own army is kept in mJoinTeamList.
 */
#include "features/guild/war/PointsRace.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/GameData.h"
#include "features/guild/GuildFlags.h"
#include "features/guild/RefreshGuild.h"
#include "features/guild/war/Army.h"
#include "features/guild/war/WarCells.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/EventMask.h"
#include "ui/input/UIEventTrigger.h"

constexpr float kResponseTimeout = 15;  // seconds
constexpr float kSearchDuration = 2;  // seconds

static const PointRace& Race() { return Player().mBattlehallBaseInfo.m_pointRace; }

void UI_PointsRacePanel::Awake() {
    HOTFIX(Awake);
    m_AtkTeamPreviewBtn->onClick.Subscribe(this, [this] {
        // Passes the army as ShowLeftInfo last stored it. The enemy's teams below are read from
        // the war data at the click instead.
        UIManager::ShowUIForms(UIFormConst::GuildBattleFormationPanel, {RefreshGuildFormation::AtkFormation, mJoinTeamList});
    });
    m_DefTeamPreviewBtn->onClick.Subscribe(this, [] {
        UIManager::ShowUIForms(UIFormConst::GuildBattleFormationPanel,
                               {RefreshGuildFormation::DefFormation, Race().m_enemyInfo.m_teamList});
    });
    m_MatchBtn->onClick.Subscribe(this, &UI_PointsRacePanel::ClickMatch);
    m_BattleBtn->onClick.Subscribe(this, &UI_PointsRacePanel::ClickFight);
    auto stamina = UIEventTrigger::Get(m_TiliBtn->node());
    stamina->onDown = {this, &UI_PointsRacePanel::ShowTili};
    stamina->onUp = {this, &UI_PointsRacePanel::HideTili};
    SetCaptions({{m_MatchBtnDes, 1219}, {m_BattleBtnDes, 5102}, {m_NoDes, 1220}, {m_TiliText, 1128}, {m_TimeText, 1129}});
    CreateSearchAnimation();
}

void UI_PointsRacePanel::CreateSearchAnimation() {  // moves the magnifier to four places
    HOTFIX(CreateSearchAnimation);
    Sequence search(this);
    // Each of the four moves takes a quarter of the search, 0.5 of 2 seconds, so the animation
    // ends when EndSearch is due. A further place needs another divisor.
    for (Vec3 place : {Vec3(-15, -11, 0), Vec3(6, -1, 0), Vec3(15, -26, 0), Vec3(24, -28, 0)})
        search.Then(Tween::LocalMove(m_SearchIcon->node(), place, kSearchDuration / 4).Ease(Ease::InOutQuad));
    // Kept and paused, so that MatchTime can restart the same sequence for each search.
    m_search = search.Keep().Paused();
}

// ---- Showing
void UI_PointsRacePanel::ShowUI() {
    HOTFIX(ShowUI);
    // ShowLeftInfo would open the enemy's side as soon as the data names an enemy, before the
    // animation has ended.
    if (mIsMatch) return;
    ShowLeftInfo();
    ShowRightInfo();
}

void UI_PointsRacePanel::ShowLeftInfo() {
    HOTFIX(ShowLeftInfo);
    const auto& guild = Player().mBaseGuildData;
    const GameData& game = *GameManager::GameData();
    // The player's server may be absent from the list. Its name is then left blank, since the end
    // iterator must not be read.
    auto server = game.m_serverinfo.find(game.m_sid);
    ShowGuildFlag(*this, m_AtkIcon, guild.mGuildIconId);
    m_AtkName->text = guild.mGuildName;
    m_AtkRank->text = Global::TextOf(1211) + std::to_string(Player().mThehallbaseinfo.m_ranknum);
    m_AtkServer->text = server == game.m_serverinfo.end() ? "" : server->second.name;
    // Must come before Init, because both the row count and GetOwnTeam use this list.
    mJoinTeamList = Army::Teams();
    m_AtkLoopListView->Init(static_cast<int>(mJoinTeamList.size()), {this, &UI_PointsRacePanel::GetOwnTeam});

    const EnemyInfo& enemy = Race().m_enemyInfo;
    // A guild id of 0 means that there is no enemy. The two pairs of nodes are opposites, so one
    // of each pair is visible.
    const bool found = enemy.guildid > 0;
    for (const Ref<Node>& part : {m_DefTeamInfo, m_Open}) part->SetActive(found);
    for (const Ref<Node>& part : {m_DefNoInfo, m_NotOpen}) part->SetActive(!found);
    if (found) ShowEnemy(enemy);
}

void UI_PointsRacePanel::ShowEnemy(const EnemyInfo& enemy) {
    HOTFIX(ShowEnemy, enemy);
    for (const Ref<Image>& flag : {m_DefIcon, m_DefGuildIcon}) ShowGuildFlag(*this, flag, enemy.guildicon);
    for (const Ref<Text>& name : {m_DefName, m_DefGuildName}) name->text = enemy.guildname;
    for (const Ref<Text>& server : {m_DefServer, m_DefGuildServer}) server->text = enemy.sname;
    m_DefRank->text = Global::TextOf(1211) + std::to_string(enemy.guildrank);
    m_DefLoopListView->Init(static_cast<int>(enemy.m_teamList.size()), {this, &UI_PointsRacePanel::GetEnemyTeam});
}

void UI_PointsRacePanel::ShowRightInfo() {
    HOTFIX(ShowRightInfo);
    constexpr int kMaxStamina = 40;
    m_Tili->text = std::to_string(Race().m_tili) + "/" + std::to_string(kMaxStamina);
    // Zero puts both buttons in their ready state first. The timers then pass the remaining
    // seconds to the same methods, which lock the buttons again during a cooldown.
    ShowMatchTime(0);
    ShowFightTime(0);
    SetUITimer(GameConfigData::GuildWarMatchTime, {this, &UI_PointsRacePanel::ShowMatchTime});
    SetUITimer(GameConfigData::GuildWarFightTime, {this, &UI_PointsRacePanel::ShowFightTime});
}

Ref<Component> UI_PointsRacePanel::GetOwnTeam(LoopList& list, int index) {
    HOTFIX(GetOwnTeam, list, index);
    auto row = list.NewRow<UI_GuildBattleItem>("Item");
    // The last argument shows the player's own teams even if they are hidden from enemies.
    // GetEnemyTeam passes false, so hidden enemy teams stay covered.
    row->SetPlayerInfo(index, mJoinTeamList.at(static_cast<std::size_t>(index))->m_teamList, true);
    return row;
}

Ref<Component> UI_PointsRacePanel::GetEnemyTeam(LoopList& list, int index) {
    HOTFIX(GetEnemyTeam, list, index);
    auto row = list.NewRow<UI_GuildBattleItem>("Item");
    row->SetPlayerInfo(index, Race().m_enemyInfo.m_teamList.at(static_cast<std::size_t>(index)), false);
    return row;
}

// ---- Searching for an enemy
void UI_PointsRacePanel::ClickMatch() {
    HOTFIX(ClickMatch);
    // Set before the request is sent, so that the response finds a running search. The mask and
    // the call to EndSearch share one timeout, so the panel is usable again after 15 seconds
    // without a response.
    mIsMatch = true;
    EventMask::Show(kResponseTimeout);
    Call(&UI_PointsRacePanel::EndSearch, kResponseTimeout);
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDWARMATCH);
}

void UI_PointsRacePanel::MatchTime() {
    HOTFIX(MatchTime);
    if (!mIsMatch) return ShowUI();  // the response came after the timeout
    EventMask::Show(kSearchDuration);
    // Shows the side as if no enemy were known, even if one was visible before. ShowUI restores it
    // from the data when the search ends.
    m_Open->SetActive(false);
    m_NotOpen->SetActive(true);
    SetUITimer(GameConfigData::GuildWarMatchTime, {this, &UI_PointsRacePanel::ShowMatchTime});
    m_search.Restart();
    // The pending timeout has to go first. If the response comes after 3 seconds, EndSearch now
    // runs at 5 seconds instead of 15.
    CancelCall(&UI_PointsRacePanel::EndSearch);
    Call(&UI_PointsRacePanel::EndSearch, kSearchDuration);
}

void UI_PointsRacePanel::EndSearch() {
    HOTFIX(EndSearch);
    // EndSearch can also be called directly, so a call that is still scheduled must not end a
    // later search.
    CancelCall(&UI_PointsRacePanel::EndSearch);
    // Reads and clears the flag in one step. Without a running search the mask stays as it is, and
    // ShowUI below needs the flag to be false.
    if (!std::exchange(mIsMatch, false)) return;
    m_search.Pause();
    EventMask::Hide();
    ShowUI();
}

static void ShowCooldown(std::int64_t seconds, const Ref<Button>& button, const Ref<Text>& caption, const Ref<Text>& time) {
    // The caption and the time take turns: at 5 seconds the button is locked and shows the time,
    // at 0 it is free and shows its caption.
    const bool waiting = seconds > 0;
    button->interactable = !waiting;
    caption->SetActive(!waiting);
    time->SetActive(waiting);
    Utility::ShowTimeBySecond(seconds, time);
}

void UI_PointsRacePanel::ShowMatchTime(std::int64_t seconds) {
    HOTFIX(ShowMatchTime, seconds);
    ShowCooldown(seconds, m_MatchBtn, m_MatchText, m_MatchTime);
}

// ---- Fighting the enemy
void UI_PointsRacePanel::ClickFight() {
    HOTFIX(ClickFight);
    // Changes nothing on the panel. The cooldown appears when the timer for the fight calls
    // ShowFightTime.
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDWARFIGHT);
}

void UI_PointsRacePanel::ShowFightTime(std::int64_t seconds) {
    HOTFIX(ShowFightTime, seconds);
    ShowCooldown(seconds, m_BattleBtn, m_BattleText, m_BattleTime);
}

// ---- The stamina, shown while its button is held
void UI_PointsRacePanel::ShowTili() {
    HOTFIX(ShowTili);
    // With a positive tilitime the countdown and its caption are shown, otherwise the other text
    // takes their place.
    const bool regenerates = Race().tilitime > 0;
    m_TiObj->SetActive(true);
    m_TiliText->SetActive(!regenerates);
    for (const Ref<Text>& text : {m_TimeText, m_TiliTime}) text->SetActive(regenerates);
    ShowCountdown(GameConfigData::GuildWarTiliTime, m_TiliTime);
}

void UI_PointsRacePanel::HideTili() {
    HOTFIX(HideTili);
    m_TiObj->SetActive(false);
}
