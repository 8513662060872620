/*
 * Pages through the guild's bosses and shows each one as beaten, current or locked. Opening the
 * window draws a page from the player's data at once and requests newer data; a refresh for the
 * boss then draws the current boss's page again. ShowPage hands each card a boss id and the
 * current id, and the card compares the two to choose its state. That state decides what a click
 * opens: the damage ranking, the boss window or just a tip.
 */
#include "features/guild/boss/BossesWindow.h"

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/GuildTables.h"
#include "features/guild/RefreshGuild.h"
#include "features/guild/boss/BossPortrait.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void UI_GuildBossMainPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mFrontBtn->onClick.Subscribe(this, [this] { ShowPage(mCurPageIndex - 1); });
    mBehindBtn->onClick.Subscribe(this, [this] { ShowPage(mCurPageIndex + 1); });
    mCloseBtn->onClick.Subscribe(this, &UI_GuildBossMainPanel::CloseUIForm);
    mCloseBtn2->onClick.Subscribe(this, &UI_GuildBossMainPanel::CloseUIForm);
    mHelpBtn->onClick.Subscribe(this, [] { UIManager::ShowUIForms(UIFormConst::HelpPanel, {9517}); });
    SetCaptions({{mTitleDesc, 5398}});
}

void UI_GuildBossMainPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    constexpr int kForBosses = 2;
    ShowCurrentBoss();  // the last known state, until the server has responded
    StartRoutine(SendWhenIdle(GAME_MSG_ID::GUILDPLAYERINFO, {{"msgType", kForBosses}}));
    // The cards count bosses from 1, so 0 is no boss's id. In that case the guild's own data is
    // requested as well.
    if (Player().mGuildBossData.mCurBossId == 0) StartRoutine(SendWhenIdle(GAME_MSG_ID::GUILDINFO, {{"msgType", 0}}));
}

void UI_GuildBossMainPanel::OnReconnect() {  // the response may have been lost
    HOTFIX(OnReconnect);
    OnInitedData(Params);
}

// ---- Refreshing
void UI_GuildBossMainPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.Get<RefreshGuildBoss>(0) == RefreshGuildBoss::Boss) ShowCurrentBoss();
}

void UI_GuildBossMainPanel::ShowCurrentBoss() {
    HOTFIX(ShowCurrentBoss);
    // Rounds up to the page that contains the boss: boss 8 gives 15 / 8 = 1, boss 9 gives 16 / 8 =
    // 2.
    ShowPage((Player().mGuildBossData.mCurBossId + kBossesPerPage - 1) / kBossesPerPage);
}

void UI_GuildBossMainPanel::ShowPage(int page) {
    HOTFIX(ShowPage, page);
    const int bosses = static_cast<int>(TableWrapper<GuildBossData>::Instance->GetDictionary().size());
    // Rounds up so that a partly filled last page counts: 20 bosses give 27 / 8 = 3 pages, and
    // then page 0 becomes 3 and page 4 becomes 1. The minimum of 1 keeps the page number valid
    // when the table is empty.
    const int pages = std::max(1, (bosses + kBossesPerPage - 1) / kBossesPerPage);
    mCurPageIndex = page;
    if (page < 1) mCurPageIndex = pages;
    if (page > pages) mCurPageIndex = 1;
    mCurPage->text = std::to_string(mCurPageIndex) + "/" + std::to_string(pages);
    // The last id of the page before, because the loop increments first: page 2 starts from 8 and
    // its cards show 9 to 16.
    int boss = (mCurPageIndex - 1) * kBossesPerPage;
    for (const Ref<UI_GuildBossCardItem>& card : mCards) card->SetItem(++boss, Player().mGuildBossData.mCurBossId);
}

// ---- A boss's card
void UI_GuildBossCardItem::Awake() {
    HOTFIX(Awake);
    // Reads mCurBossId at the time of the click, so one subscription serves whichever boss the
    // card shows after paging.
    mPassBtn->onClick.Subscribe(this, [this] { UIManager::ShowUIForms(UIFormConst::GuildBossAtkRank, {mCurBossId}); });
    mUnlockBtn->onClick.Subscribe(this, [] { UIManager::ShowUIForms(UIFormConst::GuildBossInfo); });
    mLockBtn->onClick.Subscribe(this, [] { TopTips::ShowTopTips(5212); });  // "Win the one before it first"
}

void UI_GuildBossCardItem::SetItem(int bossId, int currentBoss) {
    HOTFIX(SetItem, bossId, currentBoss);
    auto boss = TableWrapper<GuildBossData>::Instance->GetData(bossId);
    mChildObj->SetActive(boss != nullptr);
    if (!boss) return;
    mCurBossId = bossId;
    mIndexDesc->text = std::to_string(bossId);
    mBossId->text = std::to_string(bossId);
    // The three comparisons exclude each other, so exactly one state is visible. With boss 5 as
    // the current one, 4 is beaten, 5 can be fought and 6 is locked.
    mPassObj->SetActive(bossId < currentBoss);
    mUnlockObj->SetActive(bossId == currentBoss);
    mLockObj->SetActive(bossId > currentBoss);
    mIndexDesc->SetEnabled(bossId <= currentBoss);
    mTimer->SetEnabled(bossId == currentBoss);
    if (bossId == currentBoss) ShowCountdown(GameConfigData::GuildBossTime, mTimer);
    ShowBoss(*this, boss->EnemyGroupId, {mHeadIcon, mFrameBk, mCamp, mStars});
}
