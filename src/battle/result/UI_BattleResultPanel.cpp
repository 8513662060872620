/*
 * Opens the result window and switches between its shield, statistics and cards. There are two
 * entries: OnInitedData for a fight that was not played back, and OnEnable for one that was. Both
 * set win and then call ShowResult, which resets the window and starts ShowShield. The end of the
 * shield's animation reaches shieldAnimationComplete, which starts ShowPage. OnAwake must have run
 * before, as it fills m_battle, which decides between the entries, and m_cardAnimation, which
 * HideAll pauses.
 */
#include "battle/result/UI_BattleResultPanel.h"

#include "battle/BattleController.h"
#include "battle/BattleReport.h"
#include "data/PlayerData.h"
#include "hotpatch/Hotfix.h"
#include "platform/motion/Clip.h"
#include "platform/ui/Controls.h"
#include "ui/UISound.h"

UI_BattleResultPanel::UI_BattleResultPanel() {
    UIType.UIFormType = UIFormType::PopUp;
    UIType.UIFormLucencyType = UIFormLucenyType::Lucency;
    m_needAnimation = false;
    HOTFIX_CTOR();
}

void UI_BattleResultPanel::OnAwake() {
    HOTFIX(OnAwake);
    Active = this;
    m_battle = BattleController::Active;
    BindButtons();
    m_equip->text = Show(5113);
    m_upgrade->text = Show(5121);
    m_summon->text = Show(5114);
    m_CloseBtnText->text = Show(5063);
    // The target of the tween is the scale that the cards have at this moment, so it must be
    // created before the next line sets them to 0.
    m_cardAnimation = Tween::Scale(m_AwardItemObj, m_AwardItemObj->LocalScale(), 0.5).Ease(Ease::OutBack).Keep().Paused();
    m_AwardItemObj->SetLocalScale(Vec3(0));
}

void UI_BattleResultPanel::BindButtons() {
    HOTFIX(BindButtons);
    using Panel = UI_BattleResultPanel;
    // A new button needs a row here to react to clicks. The array copies the button references, so
    // the fields must be filled before this method runs.
    const std::pair<Ref<Button>, void (Panel::*)()> buttons[] = {
        {m_close, &Panel::CloseBattle},
        {m_DungeonCloseBtn, &Panel::CloseBattle},
        {m_CloseGuildBattleBtn, &Panel::CloseBattle},
        {m_DetailsBtn, &Panel::DetailsOnClick},
        {mTeam3v3DetailBtn, &Panel::DetailsOnClick},
        {mChampionArenaDetailBtn, &Panel::DetailsOnClick},
        {m_CloseDetailsBtn, &Panel::CloseDetailsOnClick},
        {m_strengthenBtn, &Panel::strengthenOnClick},
        {m_upgradeBtn, &Panel::upgradeOnClick},
        {m_summonBtn, &Panel::summonOnClick},
        {m_CloseAwardObj, &Panel::CloseAward},
        {m_FriendAgainBtn, &Panel::FriendAgain},
        {m_InstanceAgainBtn, &Panel::InstanceAgain},
        {m_TowerAgainBtn, &Panel::TowerAgain},
        {m_FriendBossAgainBtn, &Panel::FriendBossAgain},
        {m_ChallengeAgainBtn, &Panel::ChallengeAgain},
    };
    for (auto [button, action] : buttons) button->onClick.Subscribe(this, action);
}

// ---- Opening: shows an animated shield first, then the page
void UI_BattleResultPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    win = data.Get<int>(0) == 1;
    ShowResult();
}

void UI_BattleResultPanel::OnEnable() {
    HOTFIX(OnEnable);
    if (!m_battle) return;  // opened without a battle: OnInitedData follows
    // The last fight of a team match takes its outcome from the match, since a team can win the
    // match and lose this fight. The question has to come before Team3v3End advances the fight
    // counter.
    if (EndsTeamMatch()) {
        win = Player().mTeamArenaResult.misRes;
    } else {
        const JsonDoc& report = BattleController::BattleReportJsonData;
        const JsonData* result = report ? report->TryGetValue("result") : nullptr;
        // Without a report, or without a result in it, the fight counts as a defeat.
        win = result && ValueOr<int>(*result, "victory") == 1;
    }
    ShowResult();
}

void UI_BattleResultPanel::ShowResult() {
    HOTFIX(ShowResult);
    Active = this;
    // Has to come first: it also hides the background and the buttons that the lines below turn on
    // again.
    HideAll();
    m_Commonbg->SetActive(true);
    for (const Ref<Button>& button : {m_DetailsBtn, mTeam3v3DetailBtn, mChampionArenaDetailBtn})
        button->SetActive(static_cast<bool>(BattleController::BattleReportJsonData));
    m_FriendBossAgainBtn->SetActive(BattleController::FightType == FightType::FRIENDBOSS && Player().m_FriendListInfo.m_TIli > 0);
    m_FriendAgainBtn->SetActive(BattleController::FightType == FightType::FRIEND);
    StartRoutine(ShowShield());
}

void UI_BattleResultPanel::HideAll() {
    HOTFIX(HideAll);
    for (const Ref<Node>& page : {m_WinObj, m_LoseObj, m_LoseObjStrengthen, m_ArenaWinObj, m_ArenaLoseObj, m_FriendWinObj,
                                  m_FriendBossObj, m_GuildBossObj, m_DungeonWinObj, m_GuildBattleWinObj, m_WorldBossWinObj,
                                  m_GuildBattleFightObj, mTeam3v3EndObj, mChampionArenaObj, m_BtnObj, m_Commonbg})
        page->SetActive(false);
    for (const Ref<ClipPlayer>& clip : {shield, loseShield, m_WinBg, m_LoseBg}) clip->SetActive(false);
    for (const Ref<Button>& again :
         {m_FriendAgainBtn, m_InstanceAgainBtn, m_TowerAgainBtn, m_FriendBossAgainBtn, m_ChallengeAgainBtn})
        again->SetActive(false);
    m_DamageCountObj->SetActive(false);
    m_AwardObj->SetActive(false);
    // The tween is paused before the scale is reset, because a running one would go on enlarging
    // the cards.
    m_cardAnimation.Pause();
    m_AwardItemObj->SetLocalScale(Vec3(0));
}

Routine UI_BattleResultPanel::ShowShield() {
    HOTFIX_ROUTINE(ShowShield);
    co_await NextFrame();
    // The fight may have left game time at another speed.
    Clock::scale = 1;
    if (Ref<UISound> sound = node().Get<UISound>()) {
        if (!m_battle) sound->m_fxSettings = FXSettings::FX_StopBGMAuto;
        sound->PlaySound(win ? 0 : 1);
    }
    ShowShieldAgain();
    // Must be set before the clip starts and before the direct call below, because
    // shieldAnimationComplete does nothing while it is false.
    m_waitsForShield = true;
    const bool isPlaying = win ? shield->Play("ShieldShow") : loseShield->Play("ShieldStay");
    // If the clip does not play, it can't report its end either, and the page would never appear.
    if (!isPlaying) shieldAnimationComplete();
}

void UI_BattleResultPanel::ShowShieldAgain() {
    HOTFIX(ShowShieldAgain);
    shield->SetActive(win);
    loseShield->SetActive(!win);
}

void UI_BattleResultPanel::shieldAnimationComplete() {
    HOTFIX(shieldAnimationComplete);
    // Clears the flag while testing it, so a second call for the same shield does not start the
    // page again.
    if (std::exchange(m_waitsForShield, false)) StartRoutine(ShowPage());
}

// ---- Statistics and cards. Both hide the shield.
void UI_BattleResultPanel::DetailsOnClick() {
    HOTFIX(DetailsOnClick);
    m_DamageCountObj->SetActive(true);
    m_DamageCountObj->Init();
    shield->SetActive(false);
    loseShield->SetActive(false);
}

void UI_BattleResultPanel::CloseDetailsOnClick() {
    HOTFIX(CloseDetailsOnClick);
    m_DamageCountObj->SetActive(false);
    ShowShieldAgain();
}

void UI_BattleResultPanel::CloseAward() {
    HOTFIX(CloseAward);
    // Back to 0, so that the cards can grow from nothing the next time they are shown.
    m_AwardItemObj->SetLocalScale(Vec3(0));
    m_AwardObj->SetActive(false);
    ShowShieldAgain();
}
