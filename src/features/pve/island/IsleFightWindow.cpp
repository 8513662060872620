/*
 * Shows one challenge, which is an isle's enemies, the isles' boss or a world boss, and leads to
 * the Formation window for a fight or a sweep. OnInitedData stores the kind of challenge and
 * m_index, and Refresh chooses between ShowIsleUIInfo and ShowWorldBossUIInfo by that kind. Later
 * refreshes ignore their arguments and read the player's data anew. Isles need stamina and world
 * bosses need tickets, so the fight and sweep buttons check the matching supply first. A sweep
 * goes through a dialog for the count, which is handed to BossMopupFight.
 */
#include "features/pve/island/IsleFightWindow.h"

#include "core/Global.h"
#include "core/PlayerPrefsKeys.h"
#include "core/Utility.h"
#include "data/Formations.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Slider.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/ItemDealNoItem.h"
#include "ui/cells/RewardCells.h"
#include "ui/cells/UI_ClimbEnemyHead.h"
#include "ui/tips/TopTips.h"

// Refers to the player's own list, not a copy, so its size may change between calls and is
// compared with m_index before an element is read.
static const std::vector<WorldBossItem>& Bosses() { return Player().mWorldBossBaseInfo.m_WorldBossList; }
static int Tickets() { return static_cast<int>(Player().GetItemCount(Island::kBossTicket)); }

// ---- Opening
void UI_IslandChallengePanel::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    m_MopupBtn->onClick.Subscribe(this, &UI_IslandChallengePanel::MopupBtn);
    m_HelpBattleBtn->onClick.Subscribe(this, &UI_IslandChallengePanel::HelpBattleBtn);
    m_BossFightBtn->onClick.Subscribe(this, &UI_IslandChallengePanel::BossFightBtn);
    m_HelpBattleFriendPanelCloseBtn->onClick.Subscribe(this, &UI_IslandChallengePanel::CloseFriends);
    m_CloseBtn->onClick.Subscribe(this, &UI_IslandChallengePanel::CloseUIForm);
    SetCaptions({{m_MopupBtnDes, 1122}, {m_BossFightBtnDes, 5102}, {m_AwardDes, 5061}});
}

void UI_IslandChallengePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // The list of friends may still be open from the previous use.
    CloseFriends();
    // The kind and the index have to be set before Refresh, which depends on them. A missing
    // argument counts as 0.
    m_CurrentChallengeType = static_cast<RefreshIslandChallenge>(data.GetInteger(0).value_or(0));
    m_index = static_cast<int>(data.GetInteger(1).value_or(0));
    Refresh();
}

void UI_IslandChallengePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    Refresh();
}

void UI_IslandChallengePanel::OnInventoryChanged() {  // for the number of tickets
    HOTFIX(OnInventoryChanged);
    Refresh();
}

void UI_IslandChallengePanel::OnDisplay() {  // a fight or a sweep may have cost stamina or tickets
    HOTFIX(OnDisplay);
    Refresh();
}

void UI_IslandChallengePanel::OnUpdate() {  // not with ShowCountdown, which would take the countdown from the isles' window
    HOTFIX(OnUpdate);
    // The index of a world boss would select the timer of an unrelated isle.
    if (m_CurrentChallengeType == RefreshIslandChallenge::WorldBoss) return;
    const std::int64_t remaining = Player().m_TimerManager.GetTime(Island::TimerOf(m_index));
    Utility::ShowTimeBySecond(remaining, m_Time);
    if (remaining <= 0) m_Time->text.clear();
}

Ptr<const HomeBossData> UI_IslandChallengePanel::IsleRow() const {
    HOTFIX(IsleRow);
    // For a world boss m_index counts in another list, so it must not be used to look up an isle.
    // Callers get null then, as they do when the isle is not found.
    auto isle = m_CurrentChallengeType == RefreshIslandChallenge::WorldBoss ? nullptr : Island::Isle(m_index);
    return isle ? TableWrapper<HomeBossData>::Instance->GetData(isle->mTabId) : nullptr;
}

void UI_IslandChallengePanel::Refresh() {
    HOTFIX(Refresh);
    if (m_CurrentChallengeType == RefreshIslandChallenge::WorldBoss) return ShowWorldBossUIInfo();
    auto isle = Island::Isle(m_index);
    auto row = IsleRow();
    // If either is missing, the window keeps what it showed before.
    if (isle && row) ShowIsleUIInfo(*isle, *row);
}

// ---- An isle
void UI_IslandChallengePanel::ShowIsleUIInfo(const IslandData& isle, const HomeBossData& row) {
    HOTFIX(ShowIsleUIInfo, isle, row);
    const bool boss = m_CurrentChallengeType == RefreshIslandChallenge::Boss;
    m_Title->text = Global::GetString(boss ? 1234 : 1121);
    ShowParts(boss, false);
    EnableFightButtons(isle.mIsDeath == 0);
    m_CostNum->text = std::to_string(Island::Stamina());
    SetItemIcon(m_CostIcon, Island::kStamina);
    if (boss) {
        ShowBossHealth(isle.mBossRemainHp);
        if (auto enemy = FirstEnemy(row.EnemyGroup))
            m_BossHead->SetHeadDead(enemy->HeroId, enemy->ShowLevel, enemy->Star, isle.mIsDeath);
        m_HelpBattleNum->text =
            std::to_string(isle.mRemainCount) + "/" + std::to_string(GameConfigData::fieldfnum) + Global::GetString(1235);
    } else {
        // The list of dead enemies is empty because an isle has a single flag, which marks the
        // whole group as dead.
        ShowEnemies(row.EnemyGroup, &isle.mOtherRemainHpList, {}, isle.mIsDeath == 1);
    }
    std::vector<Reward> awards;
    for (const HomeBossData::RewardItem& reward : row.Reward) awards.push_back({reward.RewardID, reward.RewardNum});
    // The extra reward depends on the isle's own mskin for the boss, but on the table's type for
    // other isles. Without one, a Reward with ID 0 is passed on.
    const bool hasExtra = boss ? isle.mskin == 1 : row.Type == Island::RichIsle;
    ShowAwards(awards, hasExtra ? Reward{row.ExtraRewardID, row.ExtraRewardNum} : Reward{});
}

// ---- A world boss
void UI_IslandChallengePanel::ShowWorldBossUIInfo() {
    HOTFIX(ShowWorldBossUIInfo);
    ShowParts(true, true);
    m_CostNum->text = std::to_string(Tickets());
    SetItemIcon(m_CostIcon, Island::kBossTicket);
    if (m_index < 0 || m_index >= static_cast<int>(Bosses().size())) return;
    const WorldBossItem& boss = Bosses()[static_cast<std::size_t>(m_index)];
    // The last two digits of the ID number the boss: 1203 would give 3.
    m_Title->text = Global::GetString(1121) + " " + std::to_string(boss.m_tabId % 100);
    EnableFightButtons(boss.m_hpper != 0);
    ShowBossHealth(boss.m_hpper);
    auto row = TableWrapper<WorldBossData>::Instance->GetData(boss.m_tabId);
    if (!row) return;
    // The health of a world boss is shown in one bar, so null hides the bars of the single
    // enemies, while m_death still marks the dead ones.
    ShowEnemies(row->EnemyGroup, nullptr, boss.m_death, false);
    std::vector<Reward> awards;
    for (const WorldBossData::RewardItem& reward : row->Reward) awards.push_back({reward.RewardId, reward.RewardNum});
    ShowAwards(awards, {});
}

// ---- Common parts
void UI_IslandChallengePanel::ShowParts(bool boss, bool world) {
    HOTFIX(ShowParts, boss, world);
    const bool islandBoss = boss && !world;
    // The isles' boss has a third button, for help, so the other two move from 200 to 400 on
    // either side. Their heights stay.
    const float offset = islandBoss ? 400 : 200;
    m_Time->SetActive(!world);
    m_IslandHeadObj->SetActive(!boss || world);
    m_BossIslandHeadObj->SetActive(islandBoss);
    m_BossSlider->SetActive(boss);
    m_HelpBattleBtn->SetActive(islandBoss);
    m_MopupBtn->node().SetLocalPos(Vec3(-offset, m_MopupBtn->node().LocalPos().y, 0));
    m_BossFightBtn->node().SetLocalPos(Vec3(offset, m_BossFightBtn->node().LocalPos().y, 0));
}

void UI_IslandChallengePanel::EnableFightButtons(bool enabled) {
    HOTFIX(EnableFightButtons, enabled);
    for (const Ref<Button>& button : {m_MopupBtn, m_BossFightBtn, m_HelpBattleBtn}) {
        button->interactable = enabled;
        SetGrey(button->image, !enabled);
    }
}

void UI_IslandChallengePanel::ShowBossHealth(int percent) {
    HOTFIX(ShowBossHealth, percent);
    // The slider gets a fraction: 45 percent gives 0.45. Without the cast, the integer division
    // would give 0 for everything below 100.
    m_BossSlider->SetValue(static_cast<float>(percent) / 100);
    m_BossSliderValue->text = std::to_string(percent) + "%";
}

void UI_IslandChallengePanel::ShowEnemies(int group, const std::vector<int>* percents, const std::vector<int>& dead,
                                          bool allDead) {
    HOTFIX(ShowEnemies, group, percents, dead, allDead);
    auto row = TableWrapper<EnemyGroupData>::Instance->GetData(group);
    for (std::size_t i = 0; i < m_ClimbEnemyHeads.size(); ++i) {
        // A group may have fewer enemies than there are places. The places left over are hidden,
        // and without a row all six are.
        auto enemy = row && i < row->EnemyId.size() ? TableWrapper<EnemyData>::Instance->GetData(row->EnemyId[i]) : nullptr;
        const bool hasHealth = enemy && percents && i < percents->size();
        const bool isDead = allDead || (i < dead.size() && dead[i] == 1);
        m_ClimbEnemyHeads[i]->SetActive(enemy != nullptr);
        m_HeroSlider[i]->SetActive(hasHealth);
        if (hasHealth) m_HeroSlider[i]->SetValue(static_cast<float>((*percents)[i]) / 100);
        if (enemy) m_ClimbEnemyHeads[i]->SetHeadDead(enemy->HeroId, enemy->ShowLevel, enemy->Star, isDead);
    }
}

void UI_IslandChallengePanel::ShowAwards(const std::vector<Reward>& awards, Reward extra) {
    HOTFIX(ShowAwards, awards, extra);
    for (std::size_t i = 0; i < m_AwardItemCells.size(); ++i) {
        // With three rewards, cells 0 to 2 show them, and cells 3 and 4 both get `extra`. Rewards
        // beyond the fifth are not shown.
        const Reward reward = i < awards.size() ? awards[i] : extra;
        ShowReward(*m_AwardItemCells[i], reward.id, reward.amount);
    }
}

// ---- Fighting and sweeping
bool UI_IslandChallengePanel::HasTickets() const {
    HOTFIX(HasTickets);
    auto item = TableWrapper<ItemData>::Instance->GetData(Island::kBossTicket);
    if (Tickets() < 1) TopTips::ShowTopTips(520, item ? item->Name : -1);
    return Tickets() >= 1;
}

void UI_IslandChallengePanel::MopupBtn() {
    HOTFIX(MopupBtn);
    const std::string title = Global::GetString(1122);
    const std::string button = Global::GetString(5073);
    const Slot<int> sweep{this, &UI_IslandChallengePanel::BossMopupFight};
    if (m_CurrentChallengeType == RefreshIslandChallenge::WorldBoss) {
        if (!HasTickets()) return;
        // The limit applies to the suggested count, while the full number of tickets is passed as
        // well. With 30 tickets and a limit of 10, the dialog gets 10 as the suggestion.
        const int suggested = std::min(Tickets(), GameConfigData::bossclearmax);
        ItemDealNoItem::SetDealTip(title, button, suggested, 0, Island::kBossTicket, Tickets(), Tickets(),
                                   ItemDealNoItem::SpendBossTokens, sweep);
    } else {
        if (!Island::HasStamina()) return;
        const int stamina = Island::Stamina();
        ItemDealNoItem::SetDealTip(title, button, stamina, 0, Island::kStamina, stamina, stamina, ItemDealNoItem::SpendProduce,
                                   sweep);
    }
}

// Receives the count from the dialog. Its place among the arguments depends on the FormationType:
// fourth for the isles' boss, fifth for a world boss and for other isles.
void UI_IslandChallengePanel::BossMopupFight(int count) {
    HOTFIX(BossMopupFight, count);
    using Type = FormationType;
    // World bosses are passed on counted from 1, so m_index 0 becomes 1, while isles keep their
    // position unchanged.
    if (m_CurrentChallengeType == RefreshIslandChallenge::WorldBoss)
        return UIManager::ShowUIForms(UIFormConst::Formation,
                                      {0, Type::WorldBossClear, LoadTeam(PlayerPrefsKeys::worldBossTeam), m_index + 1, count});
    const auto team = LoadTeam(PlayerPrefsKeys::IslandChallengeTeam);
    auto row = IsleRow();
    if (!row) return;
    // The table's type decides here, not m_CurrentChallengeType. A type other than the three
    // tested opens nothing.
    if (row->Type == Island::BossIsle) UIManager::ShowUIForms(UIFormConst::Formation, {0, Type::FieldBossClear, team, count});
    if (row->Type == Island::PlainIsle || row->Type == Island::RichIsle)
        UIManager::ShowUIForms(UIFormConst::Formation, {0, Type::FieldClear, team, 0, count, m_index});
}

void UI_IslandChallengePanel::BossFightBtn() {
    HOTFIX(BossFightBtn);
    using Type = FormationType;
    if (m_CurrentChallengeType == RefreshIslandChallenge::WorldBoss) {
        if (!HasTickets() || m_index >= static_cast<int>(Bosses().size())) return;
        return UIManager::ShowUIForms(UIFormConst::Formation,
                                      {0, Type::WorldBoss, LoadTeam(PlayerPrefsKeys::worldBossTeam), m_index + 1,
                                       Bosses().at(static_cast<std::size_t>(m_index)).m_tabId});
    }
    auto row = IsleRow();
    // The row is tested first, so stamina is not checked when there is nothing to fight.
    if (!row || !Island::HasStamina()) return;
    const auto team = LoadTeam(PlayerPrefsKeys::IslandChallengeTeam);
    if (row->Type == Island::BossIsle)
        UIManager::ShowUIForms(UIFormConst::Formation, {0, Type::FieldBoss, team, std::int64_t{0}, row->ID});
    if (row->Type == Island::PlainIsle || row->Type == Island::RichIsle)
        UIManager::ShowUIForms(UIFormConst::Formation, {0, Type::Field, team, m_index, row->ID});
}

void UI_IslandChallengePanel::HelpBattleBtn() {
    HOTFIX(HelpBattleBtn);
    auto isle = Island::Isle(m_index);
    // The button stays enabled when no help is left, so the count is tested here. It is the same
    // one that m_HelpBattleNum shows.
    if (!isle || isle->mRemainCount < 1) return TopTips::ShowTopTips(307);
    m_HelpBattleFriendPanel->SetActive(true);
    m_HelpBattleFriendPanel->ShowFriends();
}

void UI_IslandChallengePanel::CloseFriends() {
    HOTFIX(CloseFriends);
    m_HelpBattleFriendPanel->SetActive(false);
}
