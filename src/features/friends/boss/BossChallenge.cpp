/*
 * Fills and drives the panel from which a boss fight or a sweep is started. The owner and the id
 * of the boss have to be in Player().m_FightResult before the panel is shown, because the code
 * reads the owner there to tell the player's own boss from a friend's. Both buttons check the
 * stamina first, and both paths end in ChooseTeam, which opens the formation window for the stored
 * boss. No request to fight is sent from here.
 */
#include "features/friends/boss/BossChallenge.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/PlayerPrefsKeys.h"
#include "data/Formations.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/RewardTables.h"
#include "features/friends/boss/HelpBattle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Slider.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/ItemDealNoItem.h"
#include "ui/cells/UI_ClimbEnemyHead.h"
#include "ui/tips/TopTips.h"

static bool IsOwnBoss() { return Player().m_FightResult.FriendBossGid == Player().m_gid; }

static bool IsFriendBossGone() {  // the friend's boss is defeated, or the owner is no longer a friend
    const auto owner = Player().GetFriendData(Player().m_FightResult.FriendBossGid);
    return !owner || !owner->m_haveBoss;
}

void UI_ChallengeWin::Awake() {
    HOTFIX(Awake);
    mCloseBtn->onClick.Subscribe(this, [this] { SetActive(false); });
    m_BossFightBtn->onClick.Subscribe(this, &UI_ChallengeWin::ClickFight);
    m_MopupBtn->onClick.Subscribe(this, &UI_ChallengeWin::ClickSweep);
    SetCaptions({{m_Title, 1121}, {m_Text1, 1122}, {m_Text2, 5102}, {m_TimeText, 1129}});
}

// ---- Content
void UI_ChallengeWin::ShowEnemyData(int boss, int percent) {
    HOTFIX(ShowEnemyData, boss, percent);
    auto row = TableWrapper<FriendData>::Instance->GetData(boss);
    // The percent argument counts only for a friend's boss. For the player's own boss the health
    // comes from the hunt's data, so callers can pass 0. A health of 37.5 sets the slider to 0.375
    // and shows "37%", since the cast drops the fraction.
    const double health = IsOwnBoss() ? BossHealth() : percent;
    SetActive(true);
    ShowStamina();
    ShowEnemies(mEnemies, row ? row->EnemyGroupId : 0);
    Slider1->SetValue(static_cast<float>(health / 100));
    mSecondsValue1->text = std::to_string(static_cast<int>(health)) + "%";
}

void UI_ChallengeWin::Refresh() {  // friends may have fought the player's boss
    HOTFIX(Refresh);
    if (!node().Active()) return;  // leaves the countdown to the friends' page
    const int ownBoss = Player().m_FriendFightInfo.m_bossTabId;
    // The player's own boss is gone once the hunt's data has the id 0. While a friend's boss
    // lives, only the stamina is updated below, and the health stays as it was when the panel was
    // opened.
    const bool gone = IsOwnBoss() ? ownBoss == 0 : IsFriendBossGone();
    if (gone) SetActive(false);
    else if (IsOwnBoss()) ShowEnemyData(ownBoss, 0);
    else ShowStamina();
}

void UI_ChallengeWin::ShowStamina() {
    HOTFIX(ShowStamina);
    // Without a running timer there is nothing to count down, so the label and the time are both
    // hidden.
    const bool countdownRuns = Player().m_TimerManager.GetTime(GameConfigData::TiliTime) > 0;
    mTili->text = std::to_string(Player().m_FriendListInfo.m_TIli) + "/" + std::to_string(GameConfigData::ftilimax);
    m_TimeText->SetActive(countdownRuns);
    m_Time->SetActive(countdownRuns);
    if (countdownRuns) ShowCountdown(GameConfigData::TiliTime, m_Time);
}

// ---- Starting a fight
bool UI_ChallengeWin::HasStamina() const {
    HOTFIX(HasStamina);
    // A failed check also shows the tip, so call this in answer to a click and not merely to query
    // the state.
    const bool hasStamina = Player().m_FriendListInfo.m_TIli > 0;
    if (!hasStamina) TopTips::ShowTopTips(1127);  // "Not enough stamina to fight"
    return hasStamina;
}

void UI_ChallengeWin::ClickFight() {
    HOTFIX(ClickFight);
    if (HasStamina()) ChooseTeam(false, 0);
}

void UI_ChallengeWin::ClickSweep() {
    HOTFIX(ClickSweep);
    constexpr int kStamina = 21;  // item id
    if (!HasStamina()) return;
    const std::string title = Global::GetString(1122);
    const std::string buttonText = Global::GetString(5073);
    const int stamina = Player().m_FriendListInfo.m_TIli;
    constexpr int kPrice = 0;
    // The number of sweeps comes from the dialog, so the team is chosen only after the dialog has
    // called back.
    auto sweep = [this](int count) { ChooseTeam(true, count); };
    ItemDealNoItem::SetDealTip(title, buttonText, stamina, kPrice, kStamina, stamina, stamina, ItemDealNoItem::SpendStamina,
                               {this, sweep});
}

void UI_ChallengeWin::ChooseTeam(bool sweep, int count) {
    HOTFIX(ChooseTeam, sweep, count);
    const FightResult& next = Player().m_FightResult;
    const std::vector<std::int64_t> team = LoadTeam(PlayerPrefsKeys::friendBossDefTeam);
    // The arguments are positional, so their order is part of the contract with the formation
    // window. A single fight passes 0 and 0 after the owner's id, and a sweep of five passes 1 and
    // 5.
    UIManager::ShowUIForms(UIFormConst::Formation,
                           {0, FormationType::FriendBoss, team, next.FriendBossGid, sweep ? 1 : 0, count, next.bossTabId});
}
