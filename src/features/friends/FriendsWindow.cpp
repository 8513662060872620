/*
 * Controls the friends' window: four tabs with a page each, and the boss hunt's panels above them.
 * Opening it requests fresh data but draws what is already known, and the responses come back
 * through OnRefreshData, whose first argument selects the part to update. ClickTogEvent is the one
 * place that changes the page; it closes the panels first and fills the page after making it
 * visible. While the window is open, OnUpdate also watches the stamina countdown.
 */
#include "features/friends/FriendsWindow.h"

#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/friends/FriendList.h"
#include "features/friends/FriendRequests.h"
#include "features/friends/boss/BossChallenge.h"
#include "features/friends/boss/BossSpoils.h"
#include "features/friends/boss/HelpBattle.h"
#include "features/friends/boss/PointRanks.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "ui/Captions.h"
#include "ui/input/Tabs.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void UI_FriendPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_CloseBtn->onClick.Subscribe(this, &UI_FriendPanel::CloseUIForm);
    // A toggle's position here is the tab number passed to ClickTogEvent. It has to agree with the
    // enum Tab and with kTitles.
    BindTabs(std::array{mMyFriendsTog, mAddFriendTog, mApplyListTog, mHelpBattleTog}, {this, &UI_FriendPanel::ClickTogEvent});
    mPointRankBtn->onClick.Subscribe(this, &UI_FriendPanel::ClickPointRank);
    mPointAwardBtn->onClick.Subscribe(this, &UI_FriendPanel::ClickPointAward);
    SetCaptions({{m_Text1, 1114}, {m_Text2, 1115}});
}

void UI_FriendPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // exchange returns the old value: false on the first opening, which goes on to the requests,
    // and true until OnClose resets it. In the second case the window is only redrawn and keeps
    // its tab.
    if (std::exchange(IsInit, true)) return Refresh();  // restored after a fight
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDBASEINFO);
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDRECOMMENDINFO);
    // Doesn't wait for the two responses. Their handlers refresh the pages later.
    OpenPanel();
    RedPoint();
    Friendpoint();
    AddFriendRedPoint();
}

void UI_FriendPanel::OpenPanel() {
    HOTFIX(OpenPanel);
    mMyFriendsTog->SetOn(true);
    // Called directly, so that the page is opened and filled even if the toggle was on already.
    ClickTogEvent(Friends);
}

void UI_FriendPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    // Returns to the first tab, which also closes the panels of the boss hunt.
    OpenPanel();
}

void UI_FriendPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    Refresh();
}

void UI_FriendPanel::Refresh() {  // hidden windows receive no refreshes
    HOTFIX(Refresh);
    RedPoint();
    Friendpoint();
    AddFriendRedPoint();
    m_MyFriends->OpenWin();
    m_Recommended->UpdateScrollData();
    // Not OpenWin, which would send a request each time the window is displayed again.
    m_Applications->UpdateScrollData();
    m_HelpBattle->ShowBossInfo();
    m_Challenge->Refresh();
}

void UI_FriendPanel::OnUpdate() {  // requests the stamina and the next countdown when a countdown has ended
    HOTFIX(OnUpdate);
    const bool isRunning = Player().m_TimerManager.GetTime(GameConfigData::TiliTime) > 0;
    // Keeps the state of the previous update, to catch the moment of the change. If the time left
    // goes 2, 1, 0, 0, only the third update sees a countdown that was running and has stopped, so
    // one request is sent. Full stamina needs none.
    const bool wasRunning = std::exchange(m_staminaCountdownRunning, isRunning);
    const bool full = Player().m_FriendListInfo.m_TIli >= GameConfigData::ftilimax;
    if (wasRunning && !isRunning && !full) StartRoutine(SendWhenIdle(GAME_MSG_ID::FRIENDBASEINFO));
}

void UI_FriendPanel::OnClose() {
    HOTFIX(OnClose);
    // Makes the next opening request the data again.
    IsInit = false;
}

// ---- The tabs
void UI_FriendPanel::ClickTogEvent(int tab) {
    HOTFIX(ClickTogEvent, tab);
    constexpr std::array kTitles{5084, 1078, 5077, 1113};  // by tab
    // Must come before currentSelectIndex is set: ShowHelpBattleLocked reads it to find the tab to
    // return to.
    if (tab == HelpBattle && Player().m_level < GameConfigData::fseebooslvl) return ShowHelpBattleLocked();
    currentSelectIndex = tab;
    mTitleDesc->text = Show(kTitles.at(static_cast<std::size_t>(tab)));
    HidePanels();
    // Exactly one of the four pages is active afterwards.
    m_MyFriends->SetActive(tab == Friends);
    m_Recommended->SetActive(tab == Recommended);
    m_Applications->SetActive(tab == Applications);
    m_HelpBattle->SetActive(tab == HelpBattle);
    if (tab == Friends) m_MyFriends->OpenWin();
    if (tab == Recommended) m_Recommended->UpdateScrollData();
    if (tab == Applications) m_Applications->OpenWin();
    if (tab == HelpBattle) m_HelpBattle->OpenWin();
}

void UI_FriendPanel::ShowHelpBattleLocked() {  // keeps the current tab
    HOTFIX(ShowHelpBattleLocked);
    TopTips::ShowTopTipsWithParam(1130, {GameConfigData::fseebooslvl});  // "Opens at level {0}"
    const std::array tabs{mMyFriendsTog, mAddFriendTog, mApplyListTog};
    // Three toggles are enough, as the boss hunt becomes the current tab only after passing the
    // level check.
    tabs.at(static_cast<std::size_t>(currentSelectIndex))->SetOn(true);
}

// ---- The panels of the boss hunt
void UI_FriendPanel::HidePanels() {
    // Closes what lies on top of the pages. The pages themselves are switched in ClickTogEvent.
    HOTFIX(HidePanels);
    m_Challenge->SetActive(false);
    m_MopupAward->SetActive(false);
    m_PointRanks->SetActive(false);
    m_PointAwards->SetActive(false);
}

void UI_FriendPanel::ClickPointRank() {
    HOTFIX(ClickPointRank);
    HidePanels();
    // The ranking opens only when its data has arrived, through RefreshFriend::PointRanks and
    // ShowPointRank. The awards need no request and open directly.
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDINTEGRAL);
}

void UI_FriendPanel::ClickPointAward() {
    HOTFIX(ClickPointAward);
    HidePanels();
    m_PointAwards->OpenWin();
}

void UI_FriendPanel::ShowPointRank() {  // ignored if the player has opened something else meanwhile
    HOTFIX(ShowPointRank);
    // A response that comes after a change of tab, or after the awards were opened, would
    // otherwise cover what the player is looking at.
    if (currentSelectIndex == HelpBattle && !m_PointAwards->node().Active()) m_PointRanks->OpenWin();
}

// ---- Refreshing
void UI_FriendPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.empty()) return;
    // A first argument of another type counts as FriendInfo, while a call without arguments has
    // already returned.
    switch (data.Get<RefreshFriend>(0).value_or(RefreshFriend::FriendInfo)) {
        case RefreshFriend::FriendInfo:
            RedPoint();
            m_Challenge->Refresh();
            return m_MyFriends->OpenWin();
        // Enough for changed hearts, as the number of friends is the same and the choice between
        // list and empty page stands.
        case RefreshFriend::FriendInfoUpdate: return m_MyFriends->UpdateScrollData();
        case RefreshFriend::RefreshTopInfo:  // after a boss fight
            m_Challenge->SetActive(false);
            return m_MyFriends->SetTopInfo();
        case RefreshFriend::Stamina:  // shown in both places
            m_Challenge->Refresh();
            return m_MyFriends->SetTopInfo();
        case RefreshFriend::AddFriend: return m_Recommended->UpdateScrollData();
        case RefreshFriend::RecivedQuestOpen:
        case RefreshFriend::RecivedQuestUpdate: return m_Applications->UpdateScrollData();
        case RefreshFriend::BossFight:
            RedPoint();
            m_Challenge->Refresh();
            return m_HelpBattle->ShowBossInfo();
        case RefreshFriend::MopupAward: return m_MopupAward->ShowMopupAwardInfo();
        case RefreshFriend::FriendGetBoss: return ShowBoss(data);
        case RefreshFriend::FriendListRedPoint: return Friendpoint();
        case RefreshFriend::AddFriendRedPoint: return AddFriendRedPoint();
        case RefreshFriend::PointRanks: return ShowPointRank();
        default: return;
    }
}

void UI_FriendPanel::ShowBoss(const Args& data) {
    HOTFIX(ShowBoss, data);
    // Arguments 1 and 2 follow the RefreshFriend value at 0. A missing one is read as 0.
    const int boss = static_cast<int>(data.GetInteger(1).value_or(0));
    const int health = static_cast<int>(data.GetInteger(2).value_or(0));
    m_Challenge->ShowEnemyData(boss, health);
}

void UI_FriendPanel::RedPoint() {
    HOTFIX(RedPoint);
    m_RedPoint->SetActive(CanSearchForBoss());
}

void UI_FriendPanel::Friendpoint() {
    HOTFIX(Friendpoint);
    m_FriendListRedPoint->SetActive(Global::FriendListRedPoint());
}

void UI_FriendPanel::AddFriendRedPoint() {
    HOTFIX(AddFriendRedPoint);
    // Shown as long as a request is unanswered, not just until the page has been viewed.
    m_AddFriendRedPoint->SetActive(!Player().m_ApplyList.empty());
}
