// The red points of the main window. Except for the chat's, they keep no state: each is computed from PlayerData whenever that
// may have changed.
#include "core/GameManager.h"
#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/HeroMaterials.h"
#include "data/PlayerData.h"
#include "features/friends/boss/HelpBattle.h"
#include "features/main/UI_Main.h"
#include "features/tasks/TaskState.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"

// Gives false for an empty list, so a red point computed with it stays hidden while there are no
// entries. The search ends at the first match, so conditions must not have side effects that later
// entries rely on.
template <class List, class F>
static bool Any(const List& list, F condition) {
    return std::ranges::any_of(list, condition);
}

// ---- Refreshing
void UI_Main::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // Without arguments no part is named, and nothing is refreshed.
    if (data.empty()) return;
    const RefreshMain part = data.at(0).As<RefreshMain>();
    // The chat's state travels with the request as the second argument, unlike the other red
    // points, which look it up themselves. Without a value there, the red point is hidden.
    if (part == RefreshMain::ChatRedPoint) CheckChatRedPoint(data.Get<bool>(1).value_or(false));
    else if (part == RefreshMain::HideGM) m_GM->SetActive(false);
    else if (part == RefreshMain::Tutorial) m_viewport->SetLocalX(m_viewport_x_zhanyi);
    else Refresh(part);
}

// Looks the part up in a table of methods that take no arguments. A part without an entry is
// ignored silently, so a new RefreshMain value has no effect until it is added here or handled in
// OnRefreshData.
void UI_Main::Refresh(RefreshMain part) {
    HOTFIX(Refresh, part);
    // Built at the first call and then shared by all later ones. Several entries do more than
    // their names say: MailUI refreshes the whole window through RefreshUI, LimitActivityRedPoint
    // also shows or hides the level gift button, and BagRedPoint and ArtifactNumMore lead to the
    // same check.
    static const std::map<RefreshMain, void (UI_Main::*)()> parts = {
        {RefreshMain::MailUI, &UI_Main::RefreshUI},
        {RefreshMain::Head, &UI_Main::SetHead},
        {RefreshMain::AchievementRedPoint, &UI_Main::CheckAchievementRedPoint},
        {RefreshMain::DailyTaskRedPoint, &UI_Main::CheckDailyTaskRedPoint},
        {RefreshMain::MailRedPoint, &UI_Main::CheckMailRedPoint},
        {RefreshMain::RefreshMoneyCount, &UI_Main::SetMoneyCount},
        {RefreshMain::RefreshTimeGift, &UI_Main::ShowTimeGift},
        {RefreshMain::GoldRedPoint, &UI_Main::CheckGoldRedPoint},
        {RefreshMain::BagRedPoint, &UI_Main::CheckBagRedPoint},
        {RefreshMain::ArtifactNumMore, &UI_Main::CheckBagRedPoint},
        {RefreshMain::PubTaskRedPoint, &UI_Main::CheckPubTaskRedPoint},
        {RefreshMain::CallHeroRedPoint, &UI_Main::CheckCallHeroRedPoint},
        {RefreshMain::WonderfulActivityRedPoint, &UI_Main::CheckActivityRedPointWonderful},
        {RefreshMain::LimitActivityRedPoint, &UI_Main::CheckLevelGift},
        {RefreshMain::HeadRedPoint, &UI_Main::CheckHeadRedPoint},
        {RefreshMain::GuildRedPoint, &UI_Main::CheckGuildRedPoint},
        {RefreshMain::FriendRedPoint, &UI_Main::CheckFriendRedPoint},
        {RefreshMain::NewTurnRedPoint, &UI_Main::CheckNewTurnRedPoint},
        {RefreshMain::ExpeditionRedPoint, &UI_Main::CheckExpeditionRedPoint},
        {RefreshMain::ShowSevenActivity, &UI_Main::CheckSevenActivityVisible},
        {RefreshMain::SevenRedPoint, &UI_Main::CheckSevenActivityRedPoint},
        {RefreshMain::ChallengeRedPoint, &UI_Main::CheckChallengeRedPoint},
        {RefreshMain::DungeonRedPoint, &UI_Main::CheckDungeonRedPoint},
        {RefreshMain::WorldBossRedPoint, &UI_Main::CheckWorldBossRedPoint},
        {RefreshMain::IslandRedPoint, &UI_Main::CheckIslandRedpoint},
        {RefreshMain::DailyRechargeRedPoint, &UI_Main::CheckDailyRechargeRedPoint},
        {RefreshMain::ShowDailyRecharge, &UI_Main::CheckDailyRechargeVisible},
        {RefreshMain::MainTaskRefresh, &UI_Main::CheckMainTaskPreRefresh},
        {RefreshMain::ShowInvestPlan, &UI_Main::CheckInvestPlanVisible},
        {RefreshMain::InvestPlanRedPoint, &UI_Main::CheckInvestPlanRedPoint},
        {RefreshMain::InstanceRedPoint, &UI_Main::CheckInstanceRedPoint},
        {RefreshMain::HeroCompoundRedPoint, &UI_Main::CheckHeroConpoundRedPoint},
        {RefreshMain::CampTurnRedPoint, &UI_Main::CheckCampTurnRedPoint},
        {RefreshMain::UnlimitChargeRedPoint, &UI_Main::CheckUnlimitChargeRedPoint},
    };
    auto found = parts.find(part);
    if (found != parts.end()) (this->*found->second)();
}

// An exception in one part does not keep the others from being refreshed.
void UI_Main::RefreshUI() {
    HOTFIX(RefreshUI);
    using Part = void (UI_Main::*)();
    // Nearly the same methods as in Refresh's table. CheckSevenActivityVisible,
    // CheckDailyRechargeVisible and CheckInvestPlanVisible are left out, so a full refresh does
    // not update whether those three buttons are shown; they need their own RefreshMain values.
    // RefreshUI itself must not be added, as it would call itself without end.
    static constexpr Part parts[] = {
        &UI_Main::CheckLevelGift,
        &UI_Main::ShowTimeGift,
        &UI_Main::SetMoneyCount,
        &UI_Main::SetHead,
        &UI_Main::CheckAchievementRedPoint,
        &UI_Main::CheckDailyTaskRedPoint,
        &UI_Main::CheckMailRedPoint,
        &UI_Main::CheckGoldRedPoint,
        &UI_Main::CheckBagRedPoint,
        &UI_Main::CheckPubTaskRedPoint,
        &UI_Main::CheckCallHeroRedPoint,
        &UI_Main::CheckActivityRedPointWonderful,
        &UI_Main::CheckHeadRedPoint,
        &UI_Main::CheckGuildRedPoint,
        &UI_Main::CheckFriendRedPoint,
        &UI_Main::CheckNewTurnRedPoint,
        &UI_Main::CheckCampTurnRedPoint,
        &UI_Main::CheckExpeditionRedPoint,
        &UI_Main::CheckSevenActivityRedPoint,
        &UI_Main::CheckDailyRechargeRedPoint,
        &UI_Main::CheckInvestPlanRedPoint,
        &UI_Main::CheckChallengeRedPoint,
        &UI_Main::CheckDungeonRedPoint,
        &UI_Main::CheckWorldBossRedPoint,
        &UI_Main::CheckIslandRedpoint,
        &UI_Main::CheckMainTaskPreRefresh,
        &UI_Main::CheckInstanceRedPoint,
        &UI_Main::CheckHeroConpoundRedPoint,
        &UI_Main::CheckUnlimitChargeRedPoint,
    };
    for (Part part : parts) Guarded([&] { (this->*part)(); });
    // Called separately because it takes an argument and so does not fit the type Part. Both
    // conditions are needed: with an empty chat list the point is hidden even if IsChatRed is
    // still set.
    CheckChatRedPoint(!Player().m_ChatList.empty() && GameConfigData::IsChatRed);
}

// ---- Red points whose node is activated or deactivated
void UI_Main::CheckChatRedPoint(bool IsShow) {
    HOTFIX(CheckChatRedPoint, IsShow);
    m_ChatRedPoint->SetActive(IsShow);
}

// Only the first entry counts: a list beginning with 0 shows the red point, one beginning with any
// other number hides it. With an empty list the point stays as it was.
void UI_Main::CheckGoldRedPoint() {
    HOTFIX(CheckGoldRedPoint);
    const std::vector<int>& fingers = Player().m_GoldFingerInfo;
    if (!fingers.empty()) m_GoldRedPoint->SetActive(fingers.front() == 0);  // empty until the server has sent the state
}

// Uses the same HasReward test as the daily tasks, so a change to that function affects both red
// points.
void UI_Main::CheckAchievementRedPoint() {
    HOTFIX(CheckAchievementRedPoint);
    m_AchievementRedPoint->SetActive(HasReward(Player().m_AchievementList));
}

void UI_Main::CheckDailyTaskRedPoint() {
    HOTFIX(CheckDailyTaskRedPoint);
    m_DailyTaskRedPoint->SetActive(HasReward(Player().m_DailyTaskList));
}

// One unread mail is enough. Mails in any other state do not count, whatever they contain.
void UI_Main::CheckMailRedPoint() {
    HOTFIX(CheckMailRedPoint);
    m_MailRedPoint->SetActive(Any(Player().m_MailList, [](auto& mail) { return mail->state == MailInfo::Unread; }));
}

// The rule itself is in PlayerData. Both BagRedPoint and ArtifactNumMore end up here, so the
// result must cover the reasons for either request.
void UI_Main::CheckBagRedPoint() {
    HOTFIX(CheckBagRedPoint);
    m_BagRedPoint->SetActive(Player().IsChipShowRedPoint());
}

void UI_Main::CheckPubTaskRedPoint() {
    HOTFIX(CheckPubTaskRedPoint);
    constexpr int kRewardReady = 2;
    // The comparison is exact: a task in state 1 or 3 does not show the red point, a single one in
    // state 2 does.
    m_PubTaskRedPoint->SetActive(
        Any(Player().m_PubAllInfo, [](const Shared<PubOneInfo>& task) { return task->m_state == kRewardReady; }));
}

void UI_Main::CheckHeadRedPoint() {
    HOTFIX(CheckHeadRedPoint);
    mHeadRedPoint->SetActive(!Player().mNewHeroTempData.empty());
}

void UI_Main::CheckNewTurnRedPoint() {
    HOTFIX(CheckNewTurnRedPoint);
    constexpr int kMaxTurns = 10;
    // With addCount 3 and useCount 9 the point is shown; with useCount 10 it is hidden, however
    // large addCount is.
    m_NewTurnRed->SetActive(Player().mNewTurntableinfo.addCount >= 1 && Player().mNewTurntableinfo.useCount < kMaxTurns);
}

void UI_Main::CheckExpeditionRedPoint() {
    HOTFIX(CheckExpeditionRedPoint);
    mExpeditionRedPoint->SetActive(Player().mExpeditionInfo.mPoint > 0);
}

void UI_Main::CheckSevenActivityRedPoint() {
    HOTFIX(CheckSevenActivityRedPoint);
    mSevenRedPoint->SetActive(Player().mSevenActivityInfo.mRedPoint);
}

void UI_Main::CheckDailyRechargeRedPoint() {
    HOTFIX(CheckDailyRechargeRedPoint);
    mDailyRechargeRedPoint->SetActive(Player().mDailyRechargeInfo.mRedPoint);
    // The timer is set at every check, whether or not the red point is shown. This check therefore
    // also keeps the countdown connected to SetDailyRechargeTime, and leaving it out of a refresh
    // would affect more than the red point.
    SetUITimer(GameConfigData::DailyRechargeTime, {this, &UI_Main::SetDailyRechargeTime});  // may have started only now
}

void UI_Main::CheckInvestPlanRedPoint() {
    HOTFIX(CheckInvestPlanRedPoint);
    m_InvestPlanRedPoint->SetActive(Player().mInvestPlanInfo.mRedPoint);
}

void UI_Main::CheckDungeonRedPoint() {
    HOTFIX(CheckDungeonRedPoint);
    mDungeonRedPoint->SetActive(Player().mDungeoninfo.point > 0);
}

void UI_Main::CheckWorldBossRedPoint() {
    HOTFIX(CheckWorldBossRedPoint);
    // Only the value 1 shows the point, whereas the dungeon's check accepts any positive number.
    m_WorldBossRedPoint->SetActive(Player().mWorldBossBaseInfo.m_point == 1);
}

void UI_Main::CheckInstanceRedPoint() {
    HOTFIX(CheckInstanceRedPoint);
    m_InstanceRedPoint->SetActive(Player().m_LevelNodeData.mSpeedUpRedPoint);
}

void UI_Main::CheckUnlimitChargeRedPoint() {
    HOTFIX(CheckUnlimitChargeRedPoint);
    m_UnlimitChargeRed->SetActive(Player().mUnlimitChargeDatas.CheckNeedShowRedPoint());
}

void UI_Main::CheckCampTurnRedPoint() {
    HOTFIX(CheckCampTurnRedPoint);
    m_CampTurnRed->SetActive(Player().mCampTurntableInfo.CheckNeedShowRedPoint());
}

void UI_Main::CheckFriendRedPoint() {
    HOTFIX(CheckFriendRedPoint);
    // Three independent reasons share one red point. They are tested from left to right, so
    // CanSearchForBoss is called only if neither of the first two applies.
    mFriendRedPoint->SetActive(Global::FriendListRedPoint() || !Player().m_ApplyList.empty() || CanSearchForBoss());
}

// Shows the red point if at least one type of challenge is unlocked and has fights left. The
// entries carry no type that is read here: the type is the position in the list, so the order of
// the list must match the keys of challengeMinLv.
void UI_Main::CheckChallengeRedPoint() {
    HOTFIX(CheckChallengeRedPoint);
    bool canFight = false;
    int type = 0;
    for (const ChallengeListData& fights : Player().mChallengelist.challengeListdata) {
        ++type;  // the list contains one entry per type, starting at 1
        // A type without an entry in challengeMinLv counts as locked, not as available from level
        // 1.
        auto level = GameConfigData::challengeMinLv.find(type);
        const bool unlocked = level != GameConfigData::challengeMinLv.end() && Player().m_level >= level->second;
        // The allowance is cgtimes plus the fights bought. With cgtimes 5 and buynum 2, a player
        // with fightnum 6 can still fight, as 7 > 6, but not one with fightnum 7. Once canFight is
        // true, later entries cannot reset it.
        canFight |= unlocked && fights.buynum + GameConfigData::cgtimes > fights.fightnum;
    }
    // A second level limit applies to the feature as a whole, so an unlocked type alone is not
    // enough.
    mChallengeRedPoint->SetActive(canFight && Player().m_level >= GameConfigData::allChallengeMinLv);
}

void UI_Main::CheckMainTaskPreRefresh() {
    HOTFIX(CheckMainTaskPreRefresh);
    const MainTaskPreInfo& task = Player().m_CurMainTaskPreInfo;
    // A task needs a state other than 0 and a progress that is not negative. A progress of 0 still
    // shows the tips; finishing all main tasks hides them whatever the other two values are.
    m_MainTaskPreTips->SetActive(task.m_state != 0 && task.m_progress >= 0 && !Player().m_CurMainTaskPostInfo.m_isAllFinished);
    // Sent at every check, even if the tips have just been hidden, and after the node's active
    // flag has been set.
    m_MainTaskPreTips->Send("RefreshTaskTips");
}

// ---- Red points whose image is enabled or disabled
void UI_Main::CheckCallHeroRedPoint() {
    HOTFIX(CheckCallHeroRedPoint);
    // A free call of either kind is enough; the other may be in any state.
    mCallHeroRedPoint->SetEnabled(Player().mDiamondCallState == enumCallHeroState::Free ||
                                  Player().mNormalCallState == enumCallHeroState::Free);
}

void UI_Main::CheckGuildRedPoint() {
    HOTFIX(CheckGuildRedPoint);
    // Four separate flags feed one image, so clearing one of them hides the red point only if the
    // other three are clear too.
    mGuildRedpoint->SetEnabled(Player().mGuildTaskRed || Player().mGuildBossRed || Player().mGuildSignInRed ||
                               Player().mGuildWarRed);
}

void UI_Main::CheckIslandRedpoint() {
    HOTFIX(CheckIslandRedpoint);
    mIslandRedpoint->SetEnabled(Player().mIslandBaseInfo.mShowRed);
}

// Updates three things at once: the red point for signing in, the button for the first payment,
// and the red point shared by the monthly cards and three lists of activities. After a change to
// any of these, WonderfulActivityRedPoint is the part to refresh.
void UI_Main::CheckActivityRedPointWonderful() {
    HOTFIX(CheckActivityRedPointWonderful);
    const PlayerData& player = Player();
    // An activity counts as new until its mClicked is no longer 0.
    const auto isNew = [](const Shared<ActivityData>& activity) { return activity->mClicked == 0; };
    mSignRedPoint->SetEnabled(player.mCurSignInfo.curStatus == 1);
    // This hides the whole button, not only a red point, once the player has paid for the first
    // time.
    m_firstChargeBtn->SetActive(!player.mHadFirstPay);
    // The card values work the opposite way to their names: below 1 they show the red point, and 1
    // or more means there is nothing to show. One card at 0 is enough, even if the other two are
    // at 1 and no activity is new.
    mWonderfulRedPoint->SetEnabled(player.mRedBigMonthCard < 1 || player.mRedMonthCard < 1 || player.mRedNewMonthCard < 1 ||
                                   Any(player.mWonderfulActivities, isNew) || Any(player.mLimitActivities, isNew) ||
                                   Any(player.mMonthActivities, isNew));
}

// ---- Heroes that can be composed
void UI_Main::CheckHeroConpoundRedPoint() {
    HOTFIX(CheckHeroConpoundRedPoint);
    // Stops at the first hero that can be composed, so the cost is highest when there is none.
    m_HeroCompoundRedPoint->SetEnabled(
        Any(ComposableHeroes(), [this](const auto& hero) { return CheckMeetComRedPoint(hero->ID); }));
}

// The test for a single hero, given its table ID. CheckHeroConpoundRedPoint calls it for one
// candidate after another.
bool UI_Main::CheckMeetComRedPoint(int heroTabId) {
    HOTFIX(CheckMeetComRedPoint, heroTabId);
    return CanCompose(heroTabId);
}
