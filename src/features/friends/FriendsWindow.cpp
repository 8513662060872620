#include "features/friends/FriendsWindow.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/friends/FriendList.h"
#include "features/friends/FriendRequests.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/Tabs.h"
#include "ui/tips/TopTips.h"

static PlayerData& Player() { return *GameManager::PlayerData(); }

// ---- Opening
void UI_FriendPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_CloseBtn->onClick.Subscribe(this, &UI_FriendPanel::CloseUIForm);
    BindTabs(std::array{mMyFriendsTog, mAddFriendTog, mApplyListTog, mHelpBattleTog}, {this, &UI_FriendPanel::ClickTogEvent});
}
void UI_FriendPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    if (std::exchange(IsInit, true)) return;
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDBASEINFO);
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDRECOMMENDINFO);
    m_RedPoint->SetActive(false);
    OpenPanel();
    RedPoint();
    Friendpoint();
    AddFriendRedPoint();
}
void UI_FriendPanel::OpenPanel() {
    HOTFIX(OpenPanel);
    mMyFriendsTog->SetOn(true);
    ClickTogEvent(Friends);
}
void UI_FriendPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    OpenPanel();
}
void UI_FriendPanel::OnClose() {
    HOTFIX(OnClose);
    IsInit = false;
}

// ---- The tabs
void UI_FriendPanel::ClickTogEvent(int tab) {
    HOTFIX(ClickTogEvent, tab);
    constexpr std::array kTitles{5084, 1078, 5077};
    if (tab == HelpBattle) return RefuseHelpBattle();
    currentSelectIndex = tab;
    mTitleDesc->text = Show(kTitles.at(static_cast<std::size_t>(tab)));
    m_MyFriends->SetActive(tab == Friends);
    m_Recommended->SetActive(tab == Recommended);
    m_Applications->SetActive(tab == Applications);
    if (tab == Friends) m_MyFriends->OpenWin();
    if (tab == Recommended) m_Recommended->UpdateScrollData();
    if (tab == Applications) m_Applications->OpenWin();
}
void UI_FriendPanel::RefuseHelpBattle() {  // the tab that was shown stays
    HOTFIX(RefuseHelpBattle);
    const int from = GameConfigData::fseebooslvl;
    Player().m_level < from ? TopTips::ShowTopTipsWithParam(1130, {from}) : TopTips::ShowTopTips(5417);
    std::array{mMyFriendsTog, mAddFriendTog, mApplyListTog}.at(static_cast<std::size_t>(currentSelectIndex))->SetOn(true);
}

// ---- Refreshing
void UI_FriendPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.empty()) return;
    switch (data.Get<RefreshFriend>(0).value_or(RefreshFriend::FriendInfo)) {
        case RefreshFriend::FriendInfo:
            RedPoint();
            return m_MyFriends->OpenWin();
        case RefreshFriend::FriendInfoUpdate:
            return m_MyFriends->UpdateScrollData();
        case RefreshFriend::RefreshTopInfo:
            return m_MyFriends->SetTopInfo();
        case RefreshFriend::AddFriend:
            return m_Recommended->UpdateScrollData();
        case RefreshFriend::RecivedQuestOpen:
        case RefreshFriend::RecivedQuestUpdate:
            return m_Applications->UpdateScrollData();
        case RefreshFriend::BossFight:
            return RedPoint();
        case RefreshFriend::FriendListRedPoint:
            return Friendpoint();
        case RefreshFriend::AddFriendRedPoint:
            return AddFriendRedPoint();
        default:
            return;
    }
}
void UI_FriendPanel::RedPoint() {
    HOTFIX(RedPoint);
    if (Player().m_level < GameConfigData::fseebooslvl) return;
    const S_FriendFightData& fight = Player().m_FriendFightInfo;
    m_RedPoint->SetActive(fight.m_IsHave ? fight.m_bossTabId == 0 && fight.m_combatTime == 0 : Player().m_FriendListInfo.m_bosspoint == 1);
}
void UI_FriendPanel::Friendpoint() {
    HOTFIX(Friendpoint);
    m_FriendListRedPoint->SetActive(Global::FriendListRedPoint());
}
void UI_FriendPanel::AddFriendRedPoint() {
    HOTFIX(AddFriendRedPoint);
    m_AddFriendRedPoint->SetActive(!Player().m_ApplyList.empty());
}
