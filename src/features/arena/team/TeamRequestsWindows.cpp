/*
 * Handles two kinds of pending requests: invitations from teams, and applications to the player's
 * own team. QuestList asks the server for the entries, and a later refresh makes OnRefreshData
 * pass the size of the list in the player's data to ShowRequests. The list view then fetches its
 * rows through OnGetItemByIndex, which reads that same data by index. The buttons only send
 * messages with the id that SetItem stored in the row. Nothing here removes an entry locally, so a
 * row stays until a refresh shows the list anew.
 */
#include "features/arena/team/TeamRequestsWindows.h"

#include "data/PlayerData.h"
#include "features/arena/team/TeamArena.h"
#include "features/arena/team/TeamHeads.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshArenas.h"

// ---- What both windows share
void UI_TeamRequestsPanel::OnAwake() {
    HOTFIX(OnAwake);
    UI_ArenaListPanel::OnAwake();
    // The handler is virtual, so this one subscription reaches the ClickDelAll of whichever window
    // is open.
    mDelBtn->onClick.Subscribe(this, &UI_TeamRequestsPanel::ClickDelAll);
    SetCaptions({{mReceiveDesc, 5447}, {mDelAllDesc, 5446}});
}

void UI_TeamRequestsPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    UI_ArenaListPanel::OnInitedData(data);
    // Blank instead of 0, because the number is unknown until ShowRequests runs. Without this a
    // window that is opened again would still show its previous count.
    mReceiveNum->text.clear();
}

void UI_TeamRequestsPanel::ShowRequests(std::size_t count) {
    HOTFIX(ShowRequests, count);
    // The list and the number get the same count, so they can't disagree. A count of 0 is shown as
    // "0", unlike the blank text before the first answer.
    ShowList(count);
    mReceiveNum->text = std::to_string(count);
}

// ---- Teams that invite the player
UI_Team3v3InvitePanel::UI_Team3v3InvitePanel() : UI_TeamRequestsPanel(5457) { HOTFIX_CTOR(); }

void UI_Team3v3InvitePanel::QuestList() {
    HOTFIX(QuestList);
    // Records which of the two request lists is being asked for. The window for applicants writes
    // its own value to the same field, so the last request wins.
    Player().mTeam3v3WinState = Team3v3_State::Team3v3_HallInvite;
    StartRoutine(SendWhenIdle(GAME_MSG_ID::ARENATEAMBEINVITE));
}

void UI_Team3v3InvitePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    using enum RefreshTeamInvitations;
    // A refresh without a reason falls back to the enum's zero value instead of failing.
    const auto reason = data.Get<RefreshTeamInvitations>(0).value_or(RefreshTeamInvitations{});
    if (reason == Over) CloseUIForm();
    // A range test, so it depends on the order in which the enum declares its values. A reason
    // added between Refused and List would also redraw the invitations.
    if (reason >= Refused && reason <= List) ShowRequests(Player().mReceiveQuestDatas.size());
}

void UI_Team3v3InvitePanel::OnUpdate() {  // a team may have accepted the player meanwhile
    HOTFIX(OnUpdate);
    // Agreeing to an invitation doesn't close the window by itself. This check does, as soon as
    // HasTeam reports a team, whichever side brought that about.
    if (HasTeam()) CloseUIForm();
}

Ref<Component> UI_Team3v3InvitePanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_Team3v3InviteItem>("Team3V3InviteItem");
    // The index is valid only while the data has at least as many entries as the last ShowRequests
    // announced; at() throws beyond that. Code that shortens the list must refresh the window too.
    row->SetItem(*Player().mReceiveQuestDatas.at(static_cast<std::size_t>(index)));
    return row;
}

void UI_Team3v3InvitePanel::ClickDelAll() {
    HOTFIX(ClickDelAll);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMDelAllINVITE);
}

void UI_Team3v3InviteItem::Awake() {
    HOTFIX(Awake);
    mHeadBtn->onClick.Subscribe(this, &UI_Team3v3InviteItem::OnClickHead);
    mAgreeBtn->onClick.Subscribe(this, &UI_Team3v3InviteItem::OnAgree);
    mDefuseBtn->onClick.Subscribe(this, &UI_Team3v3InviteItem::OnDefuse);
    SetCaptions({{mAgreeDesc, 5326}, {mDefuseDesc, 5325}, {mPowerLimitDesc, 5442}});
}

void UI_Team3v3InviteItem::SetItem(const ArenaTeamReceiveData& team) {
    HOTFIX(SetItem, team);
    // Kept for the three buttons, which have no other link to the team. SetItem must therefore run
    // before a click can send a meaningful id.
    mTeamGid = team.mTeamGid;
    mTeamName->text = team.mTeamName;
    mPower->text = std::to_string(team.mTeamPower);
    mPowerLimit->text = std::to_string(team.mTeamLimitPower);
    ShowHeads(mTeamHeads, team.mHeads, team.mLevels);
}

void UI_Team3v3InviteItem::OnClickHead() {
    HOTFIX(OnClickHead);
    // The head button asks for the line-ups of the whole team, whereas a row of the applicants'
    // window asks for the card of a single player.
    RequestLineUps(mTeamGid);
}

void UI_Team3v3InviteItem::OnAgree() {
    HOTFIX(OnAgree);
    // Only the request is sent. The row and the window stay as they are until the player's data
    // changes.
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMACPINVITE, {{"teamgid", mTeamGid}});
}

void UI_Team3v3InviteItem::OnDefuse() {
    HOTFIX(OnDefuse);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMDelINVITE, {{"teamgid", mTeamGid}});
}

// ---- Players who apply to the player's team
UI_Team3v3ReceiveQuestListPanel::UI_Team3v3ReceiveQuestListPanel() : UI_TeamRequestsPanel(5077) { HOTFIX_CTOR(); }

void UI_Team3v3ReceiveQuestListPanel::QuestList() {
    HOTFIX(QuestList);
    Player().mTeam3v3WinState = Team3v3_State::Team3v3_PlayerWantAddMyTeam;
    // The team's id is read when the call is made, not when the message finally goes out after
    // waiting, so the player's team data must already be filled in here.
    StartRoutine(SendWhenIdle(GAME_MSG_ID::ARENATEAMAPPLYLIST, {{"teamgid", Player().mArenaTeamBaseData.mTeamGid}}));
}

void UI_Team3v3ReceiveQuestListPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // Other refresh codes are ignored. Unlike the window with invitations, this one has no reason
    // that closes it.
    if (data.GetInteger(0) == kRefreshAll) ShowRequests(Player().mTeamReceiveQuestDatas.size());
}

Ref<Component> UI_Team3v3ReceiveQuestListPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_Team3v3ReceiveQuestListItem>("Team3V3ReceiveInviteItem2");
    row->SetItem(*Player().mTeamReceiveQuestDatas.at(static_cast<std::size_t>(index)));
    return row;
}

void UI_Team3v3ReceiveQuestListPanel::ClickDelAll() {
    HOTFIX(ClickDelAll);
    // Carries no team id, unlike the request for the list above.
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMDELAPPLY);
}

void UI_Team3v3ReceiveQuestListItem::Awake() {
    HOTFIX(Awake);
    mHeadBtn->onClick.Subscribe(this, &UI_Team3v3ReceiveQuestListItem::OnClickHead);
    mAgreeBtn->onClick.Subscribe(this, &UI_Team3v3ReceiveQuestListItem::OnAgree);
    mDefuseBtn->onClick.Subscribe(this, &UI_Team3v3ReceiveQuestListItem::OnDefuse);
    SetCaptions({{mAgreeBtnDesc, 5326}, {mDefuseBtnDesc, 5325}});
}

void UI_Team3v3ReceiveQuestListItem::SetItem(const ArenaTeamReceiveQuestData& player) {
    HOTFIX(SetItem, player);
    // The id of the applicant, not of a team; the answers below send it as "gid".
    mPlayerGid = player.mPlayerGid;
    mTeamName->text = player.mName;
    mPower->text = std::to_string(player.mPower);
    mTeamHead->SetItemUI(player.mHeadTabId, player.mLevel);
}

void UI_Team3v3ReceiveQuestListItem::OnClickHead() {
    HOTFIX(OnClickHead);
    // The second argument names this window as the place from which the card is requested.
    RequestArenaPlayerCard(mPlayerGid, UIFormConst::Team3v3ReceiveQuestList);
}

void UI_Team3v3ReceiveQuestListItem::OnAgree() {
    HOTFIX(OnAgree);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMACPAPPLY, {{"gid", mPlayerGid}});
}

void UI_Team3v3ReceiveQuestListItem::OnDefuse() {
    HOTFIX(OnDefuse);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMRJTAPPLY, {{"gid", mPlayerGid}});
}
