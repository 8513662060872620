/*
 * Pages through a batch of opponents, three at a time, and sends the challenge to the chosen one.
 * The batch and the number of pages shown lie in Player(). An arriving batch shows the next page;
 * the refresh button and a finished fight also turn the page or, when the batch is used up,
 * request another. An active mItemsRoot means that a page is on view, which opening and
 * reconnecting check before they send a request.
 */
#include "features/arena/team/TeamEnemies.h"

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/arena/Rankings.h"
#include "features/arena/team/TeamArena.h"
#include "features/arena/team/TeamHeads.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/refresh/RefreshArenas.h"

constexpr int kTeamsPerPage = 3;
constexpr int kMaxPages = 5;  // after these a new batch is requested

// Returns how many opponents of the batch follow after the first pages.
static int RemainingAfter(int pages) { return static_cast<int>(Player().mRandomEnemyDatas.size()) - pages * kTeamsPerPage; }

// ---- Opening
void UI_Team3v3EnemyTeamsPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mSkipBattleBtn->onClick.Subscribe(this, &UI_Team3v3EnemyTeamsPanel::ClickSkipBtn);
    mRefreshBtn->onClick.Subscribe(this, &UI_Team3v3EnemyTeamsPanel::ClickRefreshBtn);
    CloseBtn->onClick.Subscribe(this, &UI_Team3v3EnemyTeamsPanel::CloseWin);
    SetCaptions({{mSkipBattleDesc, 1152}, {mPhysicResetDesc, 5453}, {mRefreshBtnDesc, 5177}, {mTitle, 5469}});
    mItemsRoot->SetActive(false);
}

void UI_Team3v3EnemyTeamsPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    SetTime();
    SetPowerPhysic();
    UpdateSkipUI();
    // After a fight UI_Team3v3HallPanel turns the page instead, as soon as the team's new state has arrived.
    const bool isBackFromFight = Player().mFromTeam3v3Battle && mItemsRoot->Active();
    // Requesting a batch after a fight as well would replace the current one before its remaining
    // pages were shown.
    if (!isBackFromFight) QuestData();
}

void UI_Team3v3EnemyTeamsPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    SetTime();
    SetPowerPhysic();
    UpdateSkipUI();
}

void UI_Team3v3EnemyTeamsPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    if (!mItemsRoot->Active()) QuestData();
}

void UI_Team3v3EnemyTeamsPanel::QuestData() {
    HOTFIX(QuestData);
    // Waits for its turn, because a request made while another is pending is dropped.
    StartRoutine(SendWhenIdle(GAME_MSG_ID::ARENATEAMRANDOM));
}

void UI_Team3v3EnemyTeamsPanel::QuestRankData() {
    HOTFIX(QuestRankData);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMRANKLIST, {{"type", kSeasonRanking}});
}

void UI_Team3v3EnemyTeamsPanel::CloseWin() {
    HOTFIX(CloseWin);
    mItemsRoot->SetActive(false);
    CloseUIForm();
}

// ---- Refreshing
void UI_Team3v3EnemyTeamsPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    using enum RefreshTeamEnemies;
    const auto reason = data.Get<RefreshTeamEnemies>(0).value_or(RefreshTeamEnemies{});
    if (reason < Batch || reason > BackFromFight) return;
    UpdateSkipUI();
    SetPowerPhysic();
    if (reason == Batch) ShowNextPage();
    // Goes through the button's method, so a fight on the last page leads to a new batch and not
    // to an empty page.
    if (reason == Fought || reason == BackFromFight) ClickRefreshBtn();
}

void UI_Team3v3EnemyTeamsPanel::SetTime() {
    HOTFIX(SetTime);
    ShowCountdown(GameConfigData::ArenaTeam3v3PhysicReset, mTime,
                  {this, [this] { StartRoutine(SendWhenIdle(GAME_MSG_ID::ARENATEAMBASEINFO)); }});
}

void UI_Team3v3EnemyTeamsPanel::SetPowerPhysic() {
    HOTFIX(SetPowerPhysic);
    const ArenaTeamBaseData& team = Player().mArenaTeamBaseData;
    mPower->text = std::to_string(team.mTeamPower);
    mPhysic->text = std::to_string(team.mTeamPhysic) + "/" + std::to_string(GameConfigData::Team3v3PhysicalMax);
}

void UI_Team3v3EnemyTeamsPanel::UpdateSkipUI() {
    HOTFIX(UpdateSkipUI);
    mBattleState = Player().mArenaTeamBaseData.mIsSkipBattle ? SkipBattle_State::Skip : SkipBattle_State::Play;
    mSelectedIcon->SetActive(mBattleState == SkipBattle_State::Skip);
}

void UI_Team3v3EnemyTeamsPanel::ClickSkipBtn() {
    HOTFIX(ClickSkipBtn);
    // Sends the opposite of the current state: 0 while skipping, otherwise 1. The icon changes
    // only when a refresh runs UpdateSkipUI.
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMFIGHTSKIP, {{"skip", mBattleState == SkipBattle_State::Skip ? 0 : 1}});
}

// ---- The pages of a batch
void UI_Team3v3EnemyTeamsPanel::ClickRefreshBtn() {
    HOTFIX(ClickRefreshBtn);
    const int shown = Player().mReadPosTeamEnemy;
    // With 7 opponents, 2 shown pages leave 7 - 6 = 1, so a third page follows. After that 7 - 9 =
    // -2 leads to a new request.
    if (shown < kMaxPages && RemainingAfter(shown) > 0) ShowNextPage();
    else QuestData();
}

void UI_Team3v3EnemyTeamsPanel::ShowNextPage() {
    HOTFIX(ShowNextPage);
    // Counted before the list is built, since UpdateScrollData and OnGetItemByIndex read this as
    // the number of the current page, starting from 1.
    ++Player().mReadPosTeamEnemy;
    mItemsRoot->SetActive(true);
    UpdateScrollData();
    // Reading the flag also clears it, so one fight causes one ranking request. If the fight used
    // up the batch, the flag stays set until the next batch is shown.
    if (std::exchange(Player().mFromTeam3v3Battle, false)) QuestRankData();
}

void UI_Team3v3EnemyTeamsPanel::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    const int left = RemainingAfter(Player().mReadPosTeamEnemy - 1);
    // Of 7 opponents, page 1 has 7 left and is cut to 3 rows, page 3 has 1 left and gets 1 row. A
    // page past the end becomes an empty list.
    mLoopListView->Init(std::clamp(left, 0, kTeamsPerPage), {this, &UI_Team3v3EnemyTeamsPanel::OnGetItemByIndex});
}

Ref<Component> UI_Team3v3EnemyTeamsPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    const auto& batch = Player().mRandomEnemyDatas;
    // Row 1 of page 2 is opponent (2 - 1) * 3 + 1 = 4. With a page count of 0 the negative result
    // turns into a huge number, which the check below catches, too.
    const auto team = static_cast<std::size_t>((Player().mReadPosTeamEnemy - 1) * kTeamsPerPage + index);
    if (team >= batch.size()) return {};  // a new batch has arrived but is not shown yet
    auto row = list.NewRow<UI_Team3v3EnemyTeamsItem>("Team3V3EnemyTeamItem");
    row->SetItem(*batch[team]);
    return row;
}

// ---- A team
void UI_Team3v3EnemyTeamsItem::Awake() {
    HOTFIX(Awake);
    mHeadBtn->onClick.Subscribe(this, &UI_Team3v3EnemyTeamsItem::OnClickHead);
    mBattleBtn->onClick.Subscribe(this, &UI_Team3v3EnemyTeamsItem::OnClickBattle);
    SetCaptions({{mPointDesc, 5243}, {mBattleDesc, 5366}});
}

void UI_Team3v3EnemyTeamsItem::SetItem(const ArenaTeam3v3RandomEnemyData& enemy) {
    HOTFIX(SetItem, enemy);
    // Kept for both click handlers, which need it after `enemy` is out of reach.
    mTeamGid = enemy.mTeamGid;
    mTeamName->text = enemy.mTeamName;
    mServerName->text = enemy.mSeverName;
    mPoint->text = std::to_string(enemy.mPoint);
    mPower->text = std::to_string(enemy.mPower);
    ShowHeads(mTeamHeads, enemy.mHeads, enemy.mLevels);
}

void UI_Team3v3EnemyTeamsItem::OnClickHead() {
    HOTFIX(OnClickHead);
    RequestLineUps(mTeamGid);
}

void UI_Team3v3EnemyTeamsItem::OnClickBattle() {
    HOTFIX(OnClickBattle);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMFIGHT, {{"teamgid", mTeamGid}});
}
