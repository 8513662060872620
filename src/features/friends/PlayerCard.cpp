/*
 * Requests another player's details and shows them on a card with the team, the pet and buttons
 * for what can be done with that player. The window that asks is sent along and returned by the
 * server, and ShowActions picks the buttons by it. The response handler turns the message into a
 * list of arguments, which opens the card or refreshes an open one. The card remembers the
 * player's id and the asking window, because its buttons and later refreshes without arguments
 * depend on them.
 */
#include "features/friends/PlayerCard.h"

#include "battle/IsFighting.h"
#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/PlayerData.h"
#include "features/guild/GuildIdentity.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/UI_PlayerFormationCell.h"
#include "ui/tips/TopTips.h"

// ---- Request and response
void RequestPlayerCard(std::int64_t gid, UIFormConst from) {
    // "type" isn't used on the way: the response returns it, and it reaches ShowActions as the
    // window the card was requested from.
    NetGameManager::sendmsg(GAME_MSG_ID::InquirePlayer, {{"gid", gid}, {"fcttype", 0}, {"type", static_cast<int>(from)}});
}

// The positions of the card's arguments.
enum Argument { kName, kHead, kLevel, kId, kPower, kGuild, kRequestedBy, kTeam, kPet };

// Builds one hero of the team. The result has no role if the hero can't be created, and the caller
// has to sort such members out.
static Shared<PlayerFormationInfoData> ReadTeamMember(const JsonData& from) {
    auto member = NewRecord<PlayerFormationInfoData>();
    member->mPos = from["pos"];
    member->mRole = Player().CreateRole(from["tabId"], from["level"], from["gradeLevel"], false);
    // Everything below writes into the role, so it must exist.
    if (!member->mRole) return member;  // a hero unknown to this client
    member->mRole->m_power = from["power"];
    member->mRole->m_guid = from["heroId"];
    int type = 0;
    // The place in the array is the attribute's number: the first value goes to HeroAttrType{0},
    // the third to HeroAttrType{2}. The order of the enum therefore has to match the server's.
    for (float value : ReadList<float>(from["attr"])) member->mRole->m_attrVals[HeroAttrType{type++}] = value;
    return member;
}

ON_MESSAGE(InquirePlayer) {
    if (ShowError(msg) || IsFighting()) return;  // a late response would open the card after the fight
    const JsonData& info = msg["info"];
    auto team = ReadList(info["formation"], ReadTeamMember);
    // ShowTeam reads the role of each member without a check, so members without one must not get
    // into the arguments. Their places on the card stay empty.
    std::erase_if(team, [](const auto& member) { return !member->mRole; });
    Player().mPlayerFormationInfos = team;
    const std::string name = Text::Plain(info["name"]);
    const int head = info["headId"];
    const int level = info["level"];
    const std::int64_t gid = info["gid"];
    const int power = info["power"];
    const std::string guild = Text::Plain(info["guildname"]);
    const int requestedBy = info["type"];
    const int pet = info["petTabId"];
    // The order is that of the enum Argument: gid is at 3 as kId, team at 7 as kTeam, pet at 8 as
    // kPet. A new value has to be added to both at the same place.
    const Args card{name, head, level, gid, power, guild, requestedBy, team, pet};
    // An open card is reused for the new player. Both ways end in OnInitedData.
    if (UIManager::isUIActive(UIFormConst::PlayerFormationTip)) UIManager::RefreshUIForms(UIFormConst::PlayerFormationTip, card);
    else UIManager::ShowUIForms(UIFormConst::PlayerFormationTip, card);
}

// ---- Opening
void PlayerFormationTip::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_CloseBtn->onClick.Subscribe(this, &PlayerFormationTip::CloseUIForm);
    m_DelBtn->onClick.Subscribe(this, &PlayerFormationTip::DelBtnOnClick);
    m_AddBtn->onClick.Subscribe(this, &PlayerFormationTip::AddBtnOnClick);
    m_ShieldBtn->onClick.Subscribe(this, &PlayerFormationTip::ShieldBtn);
    mSetMemberBtn->onClick.Subscribe(this, &PlayerFormationTip::SetMemberMsg);
    mSetChairBtn->onClick.Subscribe(this, &PlayerFormationTip::SetChairMsg);
    mLetItGoBtn->onClick.Subscribe(this, &PlayerFormationTip::SetLetItGoMsg);
    mTickOutBtn->onClick.Subscribe(this, &PlayerFormationTip::ClickTickOut);
    mSetTeamLeaderBtn->onClick.Subscribe(this, &PlayerFormationTip::ClickSetTeamLeader);
    mQuitTeamBtn->onClick.Subscribe(this, &PlayerFormationTip::ClickQuitTeam);
    SetCaptions({{mDesc1, 5024},
                 {mBtnDesc2, 5385},
                 {mBtnDesc3, 5386},
                 {mTickOutTeamDesc, 5466},
                 {mSetTeamLeaderDesc, 5464},
                 {mQuitTeamDesc, 5465}});
}

void PlayerFormationTip::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // Without arguments the card keeps what it shows.
    if (data.empty()) return;
    // A missing team becomes an empty one, which hides all hero cells.
    const auto team = data.Get<Records<PlayerFormationInfoData>>(kTeam).value_or(Records<PlayerFormationInfoData>());
    const int pet = static_cast<int>(data.GetInteger(kPet).value_or(0));
    // Has to come before ShowActions, which compares the id stored here with the friends and with
    // the player's own id.
    ShowPlayer(data);
    ShowTeam(team, pet);
    ShowActions(static_cast<UIFormConst>(data.GetInteger(kRequestedBy).value_or(0)));
}

// With arguments: shows another player. Without arguments: updates the buttons, as the list of friends has changed.
void PlayerFormationTip::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.empty()) ShowActions(m_requestedBy);
    else OnInitedData(data);
}

// ---- The player
void PlayerFormationTip::ShowPlayer(const Args& data) {
    HOTFIX(ShowPlayer, data);
    const auto guild = data.Get<std::string>(kGuild).value_or("");
    const int head = static_cast<int>(data.GetInteger(kHead).value_or(0));
    // The buttons send this id, so it changes together with the name and head on display.
    m_CurrentGuid = data.GetInteger(kId).value_or(0);
    mName->text = data.Get<std::string>(kName).value_or("");
    mLevel->text = std::to_string(data.GetInteger(kLevel).value_or(0));
    mId->text = "ID " + std::to_string(m_CurrentGuid);
    mPower->text = std::to_string(data.GetInteger(kPower).value_or(0));
    // A player without a guild gets no guild line, not even its label.
    mGuildName->SetActive(!guild.empty());
    mGuildName->text = Global::GetString(5320) + guild;
    ShowPlayerHeadWithMaxStars(*this, head, {mHedIcon, mHeadFrame, mCampyIcon});
}

void PlayerFormationTip::ShowTeam(const Records<PlayerFormationInfoData>& team, int petTabId) {
    HOTFIX(ShowTeam, team, petTabId);
    // Goes through the cells and not the team, so gaps are kept and the members' order doesn't
    // matter. With heroes at the positions 0 and 3, the first and the fourth cell show them and
    // the others are hidden. Positions count from 0.
    for (int position = 0; const Ref<UI_PlayerFormationCell>& cell : mHeads) {
        auto member = std::ranges::find(team, position, [](const auto& hero) { return hero->mPos; });
        if (member == team.end()) cell->SetHide();
        else cell->SetHead((*member)->mRole->m_tabId, (*member)->mRole->m_roleLevel);
        ++position;
    }
    // Ids start at 1; anything lower means that there is no pet to show.
    if (petTabId < 1) mPetHead->SetHide();
    else mPetHead->SetPetHead(petTabId);
}

// ---- Which buttons are shown
void PlayerFormationTip::ShowActions(UIFormConst from) {
    HOTFIX(ShowActions, from);
    using enum UIFormConst;
    // Kept for OnRefreshData, which calls this again without knowing the window when the friends
    // have changed.
    m_requestedBy = from;
    const bool isFriend = Player().GetFriendData(m_CurrentGuid) != nullptr;
    const bool self = m_CurrentGuid == Player().m_gid;
    // The windows of the guild's members and of the player's arena team have buttons of their own on the card.
    const bool friendButtons = from == FriendPanel || from == CrystalArena || from == GuildMainPanel || from == Team3v3MainWin;
    // Any window not named above. There the card offers only blocking, and nothing on the player's
    // own card.
    const bool otherWindow = !friendButtons && from != GuildMemberManager && from != Team3v3MyTeam;
    // From FriendPanel, a friend gets the button to remove and a stranger those to add and to
    // block. From CrystalArena, a stranger gets only the one to add.
    m_DelBtn->SetActive(friendButtons && isFriend);
    m_AddBtn->SetActive(friendButtons && !isFriend && !self);
    m_ShieldBtn->SetActive(!self && ((from == FriendPanel && !isFriend) || otherWindow));
    // Both groups are hidden first, as the card may have been open for another window before. At
    // most one is shown again below.
    mBtnsObj->SetActive(false);
    mTeam3v3Btns->SetActive(false);
    if (from == GuildMemberManager) ShowGuildActions();
    if (from == Team3v3MyTeam) ShowTeamActions();
}

void PlayerFormationTip::ShowGuildActions() {
    HOTFIX(ShowGuildActions);
    // The rank comes from the player's data and not from the card's arguments, so it must belong
    // to the member on the card.
    const int identity = Player().m_CurSlectedGuildMemberType;
    // The leader has the lowest value of the ranks, so the buttons appear only for those below the
    // leader.
    mBtnsObj->SetActive(identity > kGuildLeader);
    // The caption follows the same rank that SetMemberMsg turns into a promotion or a demotion.
    // Change the two together.
    if (identity == kGuildMember) mBtnDesc1->text = Global::GetString(5383);
    if (identity == kGuildOfficer) mBtnDesc1->text = Global::GetString(5384);
}

void PlayerFormationTip::ShowTeamActions() {  // for the captain on the others' cards, for members on their own card
    HOTFIX(ShowTeamActions);
    const bool captain = Player().mArenaTeamBaseData.mCaptainGid == Player().m_gid;
    const bool self = m_CurrentGuid == Player().m_gid;
    // True in two cases: the captain looks at someone else (true, false), or a member looks at
    // their own card (false, true). The captain's own card and a member's view of others have no
    // team buttons.
    mTeam3v3Btns->SetActive(captain != self);
    mTeamLeaderObj->SetActive(captain);
    mTeamMemberObj->SetActive(!captain);
}

// ---- Buttons. Questions remember the player's id: the card may show another player by the time they are answered.
void PlayerFormationTip::DelBtnOnClick() {
    HOTFIX(DelBtnOnClick);
    // The id is copied now; reading m_CurrentGuid in the answer could remove a different friend.
    auto remove = [gid = m_CurrentGuid] { NetGameManager::sendmsg(GAME_MSG_ID::FRIENDDELETE, {{"gid", gid}}); };
    Ask(Global::GetString(1076), {this, remove});  // "Remove this friend?"
}

void PlayerFormationTip::ShieldBtn() {
    HOTFIX(ShieldBtn);
    // Stores the id with the player's data when the question is answered, and sends no message
    // from here.
    auto block = [gid = m_CurrentGuid] { Player().addShieldGid(gid); };
    Ask(Global::GetString(1170), {this, block});  // "You will no longer read what this player writes. Go on?"
}

void PlayerFormationTip::AddBtnOnClick() {
    HOTFIX(AddBtnOnClick);
    // Leaves the card open. The button gives way to the one for removing when the player turns up
    // in the list of friends and the card is refreshed.
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDAPPLY, {{"gid", m_CurrentGuid}});
}

void PlayerFormationTip::SetMemberMsg() {
    HOTFIX(SetMemberMsg);
    enum { kNone, kPromote, kDemote };  // values of the request's "type"
    const int identity = Player().m_CurSlectedGuildMemberType;
    int change = kNone;
    // A member sends 1 and an officer sends 2. Any other rank leaves 0.
    if (identity == kGuildMember) change = kPromote;
    if (identity == kGuildOfficer) change = kDemote;
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDMANAGER, {{"type", change}, {"gid", m_CurrentGuid}});
    // Doesn't wait for the response, unlike the removal of a friend, where the FriendDelete
    // handler closes the card.
    CloseUIForm();
}

void PlayerFormationTip::SetChairMsg() {  // makes the member the guild's leader
    HOTFIX(SetChairMsg);
    SendAndClose(GAME_MSG_ID::GUILDABDICATION);
}

void PlayerFormationTip::SetLetItGoMsg() {  // expels the member
    HOTFIX(SetLetItGoMsg);
    SendAndClose(GAME_MSG_ID::GUILDEXPEL);
}

void PlayerFormationTip::ClickTickOut() {  // removes the member from the team
    HOTFIX(ClickTickOut);
    SendAndClose(GAME_MSG_ID::ARENATEAMKICKOUT);
}

void PlayerFormationTip::ClickSetTeamLeader() {
    HOTFIX(ClickSetTeamLeader);
    SendAndClose(GAME_MSG_ID::ARENATEAMCAPTAIN);
}

void PlayerFormationTip::ClickQuitTeam() {
    HOTFIX(ClickQuitTeam);
    // Needs no id, as it is the player who leaves. That is why it doesn't use SendAndClose.
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMOUT);
    CloseUIForm();
}

// For requests whose only value is the id of the player on the card. The message is sent before
// the card closes, while that id is still current.
void PlayerFormationTip::SendAndClose(GAME_MSG_ID request) {
    HOTFIX(SendAndClose, request);
    NetGameManager::sendmsg(request, {{"gid", m_CurrentGuid}});
    CloseUIForm();
}
