/*
 * Runs the page of the boss hunt, which shows either the search or the boss that was found,
 * depending on m_bossTabId in the hunt's data. Opening the page requests that data and meanwhile
 * draws what is stored; the message handler stores the answer and asks the friends' window to
 * refresh. A click on search only starts an animation, which sends the request on its way. A
 * challenge stores the boss in Player().m_FightResult and leaves the rest to the challenge panel.
 */
#include "features/friends/boss/HelpBattle.h"

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/RewardTables.h"
#include "data/tables/StageTables.h"
#include "features/friends/FriendsWindow.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/RewardCells.h"
#include "ui/cells/UI_ClimbEnemyHead.h"

static const S_FriendFightData& Hunt() { return Player().m_FriendFightInfo; }

double BossHealth() {
    const auto health = static_cast<double>(Hunt().m_bossCurBlood);
    const auto maxHealth = static_cast<double>(Hunt().m_bossMaxBlood);
    // Without a known maximum the boss counts as unhurt, which also avoids a division by zero. A
    // health of 30 out of 120 gives 25.
    return maxHealth > 0 ? 100 * health / maxHealth : 100;
}

bool CanSearchForBoss() {  // until the hunt's data has arrived, uses a flag from the list of friends
    bool free = Player().m_FriendListInfo.m_bosspoint == 1;
    // Replaces the flag instead of combining the two. The time is the one from the last message,
    // not the running timer, so after the wait a new message has to arrive before this allows a
    // search.
    if (Hunt().m_IsHave) free = Hunt().m_bossTabId == 0 && Hunt().m_combatTime == 0;
    return free && Player().m_level >= GameConfigData::fseebooslvl;
}

// ---- The page
void UI_FriendHelpBattleWin::Awake() {
    HOTFIX(Awake);
    mHelpDescBtn->onClick.Subscribe(this, [] { UIManager::ShowUIForms(UIFormConst::HelpPanel, {9514}); });
    m_FriendfightBtn->onClick.Subscribe(this, [this] { mFriendFightObj->SetActive(true); });
    m_FriendfightCloseBtn->onClick.Subscribe(this, [this] { mFriendFightObj->SetActive(false); });
    m_SearchBtn->onClick.Subscribe(this, &UI_FriendHelpBattleWin::ClickSearch);
    m_ChallengeBtn->onClick.Subscribe(this, &UI_FriendHelpBattleWin::ClickChallenge);
    SetCaptions({{m_TimeText, 1116}, {m_SearchBtnText, 1117}, {m_Text1, 1118}, {m_Text2, 5102}, {m_Text3, 1119}});
    // Built once and then replayed, so it has to exist before the first click on search.
    CreateSearchAnimation();
}

void UI_FriendHelpBattleWin::OpenWin() {
    HOTFIX(OpenWin);
    mFriendFightObj->SetActive(false);
    RequestBoss();
    // Draws the stored state without waiting for the answer to the request.
    ShowBossInfo();
}

void UI_FriendHelpBattleWin::RequestBoss() {
    HOTFIX(RequestBoss);
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDCOMBATINFO);
}

void UI_FriendHelpBattleWin::ShowBossInfo() {
    HOTFIX(ShowBossInfo);
    const bool found = Hunt().m_bossTabId != 0;
    mSearchObj->SetActive(!found);
    mBossObj->SetActive(found);
    if (found) ShowBoss();
    else ShowSearch();
}

// ---- Searching for a boss
void UI_FriendHelpBattleWin::ShowSearch() {
    HOTFIX(ShowSearch);
    // The running timer decides here, so the button is unlocked as soon as the time is up, even if
    // the server has not answered yet.
    const bool coolingDown = Player().m_TimerManager.GetTime(GameConfigData::CombatTime) > 0;
    m_TimeText->SetActive(coolingDown);
    m_CombatTime->SetActive(coolingDown);
    SetGrey(m_SearchBtn->image, coolingDown);
    m_SearchBtn->interactable = !coolingDown;
    if (!coolingDown) return;
    // At the end of the countdown the server is asked for the new state, which the red points
    // depend on, and the search is drawn again to unlock the button.
    auto onEnd = [this] {
        RequestBoss();
        ShowSearch();
    };
    ShowCountdown(GameConfigData::CombatTime, m_CombatTime, {this, onEnd});
}

void UI_FriendHelpBattleWin::CreateSearchAnimation() {  // the request is sent after the magnifier's first move
    HOTFIX(CreateSearchAnimation);
    constexpr double kMove = 0.3;  // seconds
    Sequence moves(this);
    moves.Then(Tween::LocalMove(SearchIcon, Vec3(-15, -11, 0), kMove));
    // The request is a step of the sequence: it goes out after 0.3 seconds, and three more moves
    // of 0.3 seconds follow while the answer is on its way.
    moves.Call([] { NetGameManager::sendmsg(GAME_MSG_ID::FRIENDFINDBOSS); });
    for (Vec3 position : {Vec3(6, -1, 0), Vec3(15, -26, 0), Vec3(0, -20, 0)})
        moves.Then(Tween::LocalMove(SearchIcon, position, kMove));
    // Kept so that it can be played again after it has ended, and paused so that creating the page
    // does not send a request.
    m_sq = moves.Ease(Ease::InOutQuad).Keep().Paused();
}

void UI_FriendHelpBattleWin::ClickSearch() {
    HOTFIX(ClickSearch);
    m_sq.Restart();
}

// ---- The boss
void UI_FriendHelpBattleWin::ShowBoss() {
    HOTFIX(ShowBoss);
    auto boss = TableWrapper<FriendData>::Instance->GetData(Hunt().m_bossTabId);
    // The first enemy of the group stands for the boss. An id without a row falls back to group 0,
    // and the head is hidden if no enemy is found.
    auto first = FirstEnemy(boss ? boss->EnemyGroupId : 0);
    m_BossHead->SetActive(first != nullptr);
    if (first) m_BossHead->SetHead(first->HeroId, first->ShowLevel, first->Star);
    // Only the first item of the row is shown, even if there are several.
    if (boss && !boss->Item.empty()) ShowReward(*mItemCell, boss->Item.front().ItemId, boss->Item.front().Num);
    else ShowReward(*mItemCell, 0, 0);  // an empty cell
    ShowHealth();
    mLoopListView->Init(static_cast<int>(Hunt().m_FightList.size()), {this, &UI_FriendHelpBattleWin::GetFighter});
}

void UI_FriendHelpBattleWin::ShowHealth() {  // at least 1%, as the boss is still alive
    HOTFIX(ShowHealth);
    // The lower limit applies to the bar as well as the text. A health of 3 out of 1000 is 0.3%,
    // which is raised to 1, so the bar stands at 0.01 and the text reads "1%".
    const double percent = std::max(1.0, BossHealth());
    Slider->SetValue(static_cast<float>(percent / 100));
    mSecondsValue->text = std::to_string(static_cast<int>(percent)) + "%";
}

void UI_FriendHelpBattleWin::ClickChallenge() {
    HOTFIX(ClickChallenge);
    FightResult& next = Player().m_FightResult;
    // Takes the same path as a friend's boss, with the player as the owner. The owner has to be
    // set before the refresh; the panel then computes the health itself and ignores the 0 passed
    // as the percentage.
    next.FriendBossGid = Player().m_gid;
    next.bossTabId = Hunt().m_bossTabId;
    UIManager::RefreshUIForms(UIFormConst::FriendPanel, {RefreshFriend::FriendGetBoss, next.bossTabId, 0});
}

// ---- Players who have fought the boss
Ref<Component> UI_FriendHelpBattleWin::GetFighter(LoopList& list, int index) {
    HOTFIX(GetFighter, list, index);
    const auto& fighters = Hunt().m_FightList;
    // Tells the list that there is no row, for instance when a new message has brought fewer
    // fighters than the list was set up for.
    if (index >= static_cast<int>(fighters.size())) return {};
    // The maximum is searched for in each call, so the bars do not depend on the order of the
    // list. The rank does: it is simply the position, counted from 1.
    std::int64_t maxDamage = 0;
    for (const auto& fighter : fighters) maxDamage = std::max(maxDamage, fighter->m_blood);
    auto row = list.NewRow<UI_FriendFightBase>("Item");
    row->SetItemUI(index + 1, *fighters.at(static_cast<std::size_t>(index)), maxDamage);
    return row;
}

void UI_FriendFightBase::SetItemUI(int rank, const S_FightList& fighter, std::int64_t maxDamage) {
    HOTFIX(SetItemUI, rank, fighter, maxDamage);
    ShowRank(rank, mRank, {mRank1, mRank2, mRank3});
    ShowPlayerHead(*this, fighter.m_headId, {mHead, m_PlayerFrame, m_PlayerGroup});
    // With a maximum of 200, damage of 50 fills a quarter of the bar. If nobody has done damage,
    // the bar stays empty and nothing is divided by zero.
    mSlider->SetValue(maxDamage > 0 ? static_cast<float>(fighter.m_blood) / static_cast<float>(maxDamage) : 0);
    mValue->text = std::to_string(fighter.m_blood);
    m_myName->text = fighter.m_name;
}
