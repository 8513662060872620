/*
 * Fills the friends' page and its rows from the friend list in the player's data. The page gives
 * the list's size to the loop list and supplies a row for an index through OnGetItemByIndex. Each
 * row copies one record into its texts and images and keeps the friend's id for its buttons.
 * Clicks send requests or open windows, but leave hearts and friends as they are: the message
 * handlers write the server's changes to the player's data and then have the page drawn again.
 */
#include "features/friends/FriendList.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/Utility.h"
#include "data/Formations.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/friends/PlayerCard.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/PlayerRow.h"
#include "ui/input/EventTriggerListener.h"

// Looks the list up at each call, so a list that a message has just replaced is seen at once.
static const auto& Friends() { return Player().m_FriendListInfo.m_FriendListData; }

STATIC_FIELDS(UI_MyFriendInfos, m_CurrentFgid)

// ---- The page
void UI_MyFriendInfos::Awake() {
    HOTFIX(Awake);
    mOnekeyGetSend->onClick.Subscribe(this, &UI_MyFriendInfos::OnekeyClick);
    // The display lasts from press to release, so it needs both events and not a click.
    auto finger = EventTriggerListener::Get(Ref<Node>(m_TiliBtn->node()));
    finger->onDown = {this, [this](const Ref<Node>&) { OnClickDown(); }};
    finger->onUp = {this, [this](const Ref<Node>&) { OnClickUp(); }};
    m_TiObj->SetActive(false);
    SetCaptions({{m_oneButton, 5054}, {m_TiliText, 1128}, {m_TimeText, 1129}});
}

void UI_MyFriendInfos::OpenWin() {
    HOTFIX(OpenWin);
    // UpdateScrollData doesn't touch these two nodes. When the first friend is added or the last
    // one removed, the refresh must therefore come through OpenWin.
    m_HasFriendRoot->SetActive(!Friends().empty());
    m_NohasFrendRoot->SetActive(Friends().empty());
    UpdateScrollData();
}

void UI_MyFriendInfos::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    SetTopInfo();
    mLoopListView->Init(static_cast<int>(Friends().size()), {this, &UI_MyFriendInfos::OnGetItemByIndex});
}

void UI_MyFriendInfos::SetTopInfo() {
    HOTFIX(SetTopInfo);
    m_friendPoint->text = std::to_string(Player().m_friendPoint);
    m_Tili->text = std::to_string(Player().m_FriendListInfo.m_TIli) + "/" + std::to_string(GameConfigData::ftilimax);
    // With 12 friends and a limit of 50 this gives "12/50".
    const std::string count = std::to_string(Friends().size()) + "/" + std::to_string(GameConfigData::friendmax);
    m_FriendCount->text = Global::GetString(9606) + " " + count;
}

Ref<Component> UI_MyFriendInfos::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    // The list may have been replaced since Init got its size. If it shrank from 10 friends to 8,
    // the indexes 8 and 9 give no row instead of reading past the end.
    if (index >= static_cast<int>(Friends().size())) return {};
    auto row = list.NewRow<UI_MyFriendItem>("MyFriendItem");
    row->SetItemData(*Friends().at(static_cast<std::size_t>(index)));
    return row;
}

void UI_MyFriendInfos::OnekeyClick() {
    HOTFIX(OnekeyClick);
    // Names no friend. The response brings the number of hearts collected, which the
    // FriendDisposeheart handler shows.
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDDISPOSEHEART);
}

void UI_MyFriendInfos::OnClickDown() {  // while the button is held, shows the time until the next point of stamina
    HOTFIX(OnClickDown);
    const bool countdownRuns = Player().m_TimerManager.GetTime(GameConfigData::TiliTime) > 0;
    m_TiObj->SetActive(true);
    // Either the countdown with its label is visible or the text that replaces it, never both.
    m_TimeText->SetActive(countdownRuns);
    m_TiliTime->SetActive(countdownRuns);
    m_TiliText->SetActive(!countdownRuns);
    if (countdownRuns) ShowCountdown(GameConfigData::TiliTime, m_TiliTime);
}

void UI_MyFriendInfos::OnClickUp() {
    HOTFIX(OnClickUp);
    m_TiObj->SetActive(false);
}

void UI_MyFriendInfos::ShowFriendChatInfo(std::int64_t gid) {  // clears the messages of the previous friend
    HOTFIX_STATIC(UI_MyFriendInfos, ShowFriendChatInfo, gid);
    m_CurrentFgid = gid;
    // Emptied before the panel opens, so that it can't start with another friend's messages. The
    // two requests below then ask for this friend's chat.
    Player().m_FriendChatList.clear();
    UIManager::ShowUIForms(UIFormConst::FriendChatPanel);
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDCHATLIST, {{"fgid", gid}});
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDCHATTIME, {{"fgid", gid}});
}

// ---- A friend
void UI_MyFriendItem::Awake() {
    HOTFIX(Awake);
    mGetGiftBtn->onClick.Subscribe(this, &UI_MyFriendItem::SendGetMsg);
    m_SendGiftBtn->onClick.Subscribe(this, &UI_MyFriendItem::SendGiveMsg);
    m_HeadBtn->onClick.Subscribe(this, &UI_MyFriendItem::ClickHead);
    mVSBtn->onClick.Subscribe(this, &UI_MyFriendItem::ClickFight);
    // Captures the row, not the id: the friend is looked up at the click and is the one from the
    // latest SetItemData.
    m_FriendChatBtn->onClick.Subscribe(this, [this] { UI_MyFriendInfos::ShowFriendChatInfo(mCurrentGuild); });
    m_HaveBossBtn->onClick.Subscribe(this, &UI_MyFriendItem::ClickBoss);
}

void UI_MyFriendItem::SetItemData(const S_FriendListData& player) {
    HOTFIX(SetItemData, player);
    mCurrentGuild = player.m_guid;
    ShowPlayerHead(*this, player.m_headId, {mHeadUI, m_Frame, m_Group});
    m_PlayerName->text = player.m_name;
    m_PlayerLv->text = std::to_string(player.m_level);
    m_TimeDesc->text = Utility::CaculateTimeDelay(player.m_loginTime);
    // Takes both a boss of the friend and a high enough level of the player, the same level that
    // opens the boss hunt's tab in the friends' window.
    m_HaveBossBtn->SetActive(player.m_haveBoss && Player().m_level >= GameConfigData::fseebooslvl);
    SetHeartInfo(player);
}

void UI_MyFriendItem::SetHeartInfo(const S_FriendListData& player) {
    HOTFIX(SetHeartInfo, player);
    mAbleGet = player.m_getHeart;
    mAbleSend = player.m_giveHeart;
    // With m_getHeart 0 the button is hidden, with 1 it is shown in colour, with 2 it is shown in
    // grey. The send button is never hidden, only greyed.
    mGetGiftBtn->SetActive(mAbleGet != 0);
    SetGrey(mGetUI, mAbleGet > 1);
    SetGrey(mSendUI, mAbleSend > 0);
    m_ChatRedPoint->SetActive(player.m_chatpoint == 1);
}

void UI_MyFriendItem::SendGetMsg() {
    HOTFIX(SendGetMsg);
    // A grey button can still be clicked, so the state is checked again. It stays 1 until
    // SetHeartInfo gets a newer record.
    if (mAbleGet == 1) NetGameManager::sendmsg(GAME_MSG_ID::FRIENDGETHEART, {{"gid", mCurrentGuild}});
}

void UI_MyFriendItem::SendGiveMsg() {
    HOTFIX(SendGiveMsg);
    if (mAbleSend == 0) NetGameManager::sendmsg(GAME_MSG_ID::FRIENDGIVEHEART, {{"gid", mCurrentGuild}});
}

void UI_MyFriendItem::ClickHead() {
    HOTFIX(ClickHead);
    // The window named here comes back with the response and decides which buttons the card shows.
    RequestPlayerCard(mCurrentGuild, UIFormConst::FriendPanel);
}

void UI_MyFriendItem::ClickFight() {
    HOTFIX(ClickFight);
    auto& team = Player().m_FriendListInfo.m_FriendFormation;
    constexpr int kTeamSize = 6;
    // team is a reference, so the six zeros are stored in the player's data and the formation is
    // no longer empty the next time.
    if (team.empty()) team.assign(kTeamSize, 0);
    UIManager::ShowUIForms(UIFormConst::Formation, {0, FormationType::Friend, team, mCurrentGuild});
}

void UI_MyFriendItem::ClickBoss() {
    HOTFIX(ClickBoss);
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDGETBOSS, {{"fgid", mCurrentGuild}});
}
