#include "features/guild/boss/BossInfoWindow.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/PlayerPrefsKeys.h"
#include "data/Formations.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/GuildTables.h"
#include "features/guild/RefreshGuild.h"
#include "features/guild/boss/BossPortrait.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/RewardCells.h"

static Ptr<const GuildBossData> Boss() {
    return TableWrapper<GuildBossData>::Instance->GetData(Player().mGuildBossData.mCurBossId);
}

// ---- Opening
void UI_GuildBossInfoPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mBattleBtn->onClick.Subscribe(this, &UI_GuildBossInfoPanel::ClickFight);
    mAwardBtn->onClick.Subscribe(this, &UI_GuildBossInfoPanel::ClickAwards);
    mCloseBtn->onClick.Subscribe(this, &UI_GuildBossInfoPanel::CloseUIForm);
    mCloseRankBtn->onClick.Subscribe(this, [this] { mAwardObj->SetActive(false); });
    SetCaptions({{mAwardDesc, 5368}, {mFreeDesc, 5367}, {mBattleDesc, 5366}, {mAtkRankDesc, 5365}});
}

void UI_GuildBossInfoPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mAtkRankObj->SetActive(false);
    mAwardObj->SetActive(false);
    ShowCurrentBoss();
    if (std::exchange(Player().mGuildBossBattle, false)) ShowRanks();  // back from a fight: the last known ranking
    RequestRanks();
}

void UI_GuildBossInfoPanel::RequestRanks() {
    HOTFIX(RequestRanks);
    m_rankedBoss = Player().mGuildBossData.mCurBossId;
    if (m_rankedBoss == 0) StartRoutine(SendWhenIdle(GAME_MSG_ID::GUILDINFO, {{"msgType", 0}}));  // to learn which boss it is
    else StartRoutine(SendWhenIdle(GAME_MSG_ID::GUILDBDRANK, {{"bossid", m_rankedBoss}}));
}

void UI_GuildBossInfoPanel::OnReconnect() {  // the response may have been lost
    HOTFIX(OnReconnect);
    OnInitedData(Params);
}

void UI_GuildBossInfoPanel::OnClose() {  // gives the countdown back to the window below
    HOTFIX(OnClose);
    UIManager::RefreshUIForms(UIFormConst::GuildBoss, {RefreshGuildBoss::Boss});
}

// ---- Refreshing
void UI_GuildBossInfoPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto part = data.Get<RefreshGuildBoss>(0);
    if (part == RefreshGuildBoss::Ranks) ShowRanks();
    if (part != RefreshGuildBoss::Boss || !node().ActiveInScene()) return;  // hidden during a fight, reopened after it
    ShowCurrentBoss();
    if (m_rankedBoss != Player().mGuildBossData.mCurBossId) RequestRanks();  // the previous boss has been beaten
}

void UI_GuildBossInfoPanel::ShowCurrentBoss() {
    HOTFIX(ShowCurrentBoss);
    const GuildBossInfoData& state = Player().mGuildBossData;
    ShowPrice();
    mTitleDesc->text = Global::TextOf(5107) + std::to_string(state.mCurBossId);
    if (auto boss = Boss()) {
        ShowBoss(*this, boss->EnemyGroupId, {mHeadIcon, mFrameBk, mCamp, mStars});
        mBattleValDesc->text = Global::SetCurrencyShow(boss->Power);
    }
    mBossHpSlider->SetValue(static_cast<float>(state.mHpPrecent) / 100);
    mPrecentValDesc->text = std::to_string(state.mHpPrecent) + "%";
    ShowCountdown(GameConfigData::GuildBossTime, mBattleBossTime);
}

void UI_GuildBossInfoPanel::ShowPrice() {  // the first fight of a day is free; the list of prices limits their number
    HOTFIX(ShowPrice);
    const auto& prices = GameConfigData::GuildBossBattleDiamond;
    const int fights = Player().mPlayerGuildBossInfo.mBossCount;
    const int maxFights = static_cast<int>(prices.size());
    const bool costs = fights > 0 && fights < maxFights;
    mDiamondIcon->SetEnabled(costs);
    mFreeDesc->SetEnabled(costs);
    mDiamondNumDesc->SetEnabled(costs);
    mBattleDesc->SetEnabled(!costs);
    if (costs) mDiamondNumDesc->text = std::to_string(prices.at(static_cast<std::size_t>(fights)));
    SetGrey(mBattleBtnIcon, fights >= maxFights);
    mBattleBtn->interactable = fights < maxFights;
}

void UI_GuildBossInfoPanel::ShowRanks() {
    HOTFIX(ShowRanks);
    const int count = static_cast<int>(Player().mGuildAtkRank.size());
    mAtkRankObj->SetActive(count > 0);
    mLoopListView->Init(count, {this, &UI_GuildBossInfoPanel::GetRank});
}

Ref<Component> UI_GuildBossInfoPanel::GetRank(LoopList& list, int index) {
    HOTFIX(GetRank, list, index);
    auto row = list.NewRow<UI_GuildBossAtkRankItem>("GuildAtkRankItem");
    row->SetItemData(index + 1, *Player().mGuildAtkRank.at(static_cast<std::size_t>(index)));
    return row;
}

Ref<Component> UI_GuildBossInfoPanel::GetAward(LoopList& list, int index) {
    HOTFIX(GetAward, list, index);
    auto boss = Boss();
    if (index == 0) {
        auto first = list.NewRow<UI_GuildBossKillAwardItem>("GuildBossKillAwardItem");
        first->SetItem(*boss);
        return first;
    }
    auto row = list.NewRow<UI_GuildBossKillRankItem>("GuildBossKillAwardRankItem");
    row->SetItem(index + 1, *boss);
    return row;
}

// ---- The player's actions
void UI_GuildBossInfoPanel::ClickFight() {
    HOTFIX(ClickFight);
    UIManager::ShowUIForms(UIFormConst::Formation, {0, FormationType::GuildBoss, LoadTeam(PlayerPrefsKeys::guildboss)});
}

void UI_GuildBossInfoPanel::ClickAwards() {
    HOTFIX(ClickAwards);
    auto boss = Boss();
    mAwardObj->SetActive(true);
    mKillAwardLoopListView->Init(boss ? static_cast<int>(boss->FinalDrop.size()) : 0, {this, &UI_GuildBossInfoPanel::GetAward});
}

// ---- Rows
void UI_GuildBossAtkRankItem::SetItemData(int rank, const GuildBossAtkRankData& member) {
    HOTFIX(SetItemData, rank, member);
    ShowPlayerHead(*this, member.mHeadId, {mHeadIcon, mFrameBk, mCamp});
    ShowRank(rank, mRank, {mRank1, mRank2, mRank3});
    mName->text = member.mName;
    mLevel->text = std::to_string(member.mLevel);
    mAtkValDesc->text = Global::SetCurrencyShow(member.mDamage);
}

static void ShowAward(std::span<const Ref<UI_ItemCell>> cells, const GuildBossData::BossAwardData& award) {
    ShowRewards(cells, std::array{award.GoldId, award.Coin}, std::array{award.GoldNum, award.CoinNum});
}

void UI_GuildBossKillAwardItem::Awake() {
    HOTFIX(Awake);
    SetCaptions({{mDesc1, 5369}, {mDesc2, 5368}});
}

void UI_GuildBossKillAwardItem::SetItem(const GuildBossData& boss) {
    HOTFIX(SetItem, boss);
    ShowRewards(mItems, std::array{boss.OnceDrop1, boss.OnceDrop2}, std::array{boss.OnceNum1, boss.OnceNum2});
    ShowAward(mRank1Items, boss.FinalDrop.front());
}

void UI_GuildBossKillRankItem::SetItem(int rank, const GuildBossData& boss) {
    HOTFIX(SetItem, rank, boss);
    static constexpr std::array kRanges{"4-10", "11-15", "16-20", "21-999"};  // the rows after the third place
    const auto range = static_cast<std::size_t>(std::max(0, rank - 4));
    ShowRank(rank, mRank, {mRank1, mRank2, mRank3}, range < kRanges.size() ? kRanges[range] : " ");
    ShowAward(mItems, boss.FinalDrop.at(static_cast<std::size_t>(rank - 1)));
}
