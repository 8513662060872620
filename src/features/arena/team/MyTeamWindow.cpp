/*
 * Shows the player's own team from PlayerData::mArenaTeamBaseData and sends the captain's requests
 * to the server. The buttons don't change the team themselves: the message handlers store the new
 * state and then refresh or close this window. SetWinUI redraws everything from the stored state,
 * both on opening and on a full refresh, and hands each place in the team its member or an empty
 * record.
 */
#include "features/arena/team/MyTeamWindow.h"

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "features/arena/team/TeamArena.h"
#include "features/arena/team/TeamHeads.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/refresh/RefreshArenas.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void UI_Team3v3AddTeamPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    CloseBtn->onClick.Subscribe(this, &UI_Team3v3AddTeamPanel::CloseUIForm);
    mDismissBtn->onClick.Subscribe(this, &UI_Team3v3AddTeamPanel::ClickDismiss);
    mQuestBtn->onClick.Subscribe(this, &UI_Team3v3AddTeamPanel::ClickQuest);
    mSubmissBtn->onClick.Subscribe(this, &UI_Team3v3AddTeamPanel::ClickSubmiss);
    SetCaptions({{mDismissDesc, 5452}, {mQuestDesc, 5077}, {mSubmissionDesc, 5451}, {mTitle, 5448}});
}

void UI_Team3v3AddTeamPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    Player().mTeam3v3WinState = Team3v3_State::Team3v3_MyTeam;
    SetWinUI();
}

// ---- Refreshing
void UI_Team3v3AddTeamPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // Requests for a partial refresh are ignored, as the window can only be redrawn as a whole.
    if (data.GetInteger(0) == kRefreshAll) SetWinUI();
}

void UI_Team3v3AddTeamPanel::OnUpdate() {  // closes late if the team ended while another window was on top
    HOTFIX(OnUpdate);
    if (!HasTeam()) CloseUIForm();
}

void UI_Team3v3AddTeamPanel::SetWinUI() {
    HOTFIX(SetWinUI);
    // Comes before any field is read: after the player has left, the name, power and members of
    // the old team are still stored.
    if (!HasTeam()) return CloseUIForm();
    const ArenaTeamBaseData& team = Player().mArenaTeamBaseData;
    mTeamName->text = team.mTeamName;
    mTeamId->text = "ID " + std::to_string(team.mTeamGid);
    mTeamPower->text = std::to_string(team.mTeamPower);
    mLess3Obj->SetActive(IsCaptain());
    // Needs a member for each of the three places: with two members the captain sees only the
    // buttons of mLess3Obj.
    mMore3Obj->SetActive(IsCaptain() && team.mHeadDatas.size() >= mItems.size());
    for (std::size_t i = 0; i < mItems.size(); ++i) {
        const ArenaTeamHeadData member = RecordOrDefault(team.mHeadDatas, i);
        mItems[i]->SetItem(member, member.mPlayerGid == team.mCaptainGid);
    }
}

// ---- The captain's buttons
void UI_Team3v3AddTeamPanel::ClickDismiss() {
    HOTFIX(ClickDismiss);
    // The message is in the callback for the question, so the click alone dissolves nothing. The
    // window closes when the server confirms.
    Ask(5487, {this, [] { NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMDISMISS); }});
}

void UI_Team3v3AddTeamPanel::ClickQuest() {
    HOTFIX(ClickQuest);
    UIManager::ShowUIForms(UIFormConst::Team3v3ReceiveQuestList);
}

void UI_Team3v3AddTeamPanel::ClickSubmiss() {
    HOTFIX(ClickSubmiss);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMJOIN, {{"teamgid", Player().mArenaTeamBaseData.mTeamGid}});
}

// ---- A place in the team
void UI_Team3v3AddTeamItem::Awake() {
    HOTFIX(Awake);
    mAddBtn->onClick.Subscribe(this, &UI_Team3v3AddTeamItem::OnClickAdd);
    mHeadBtn->onClick.Subscribe(this, &UI_Team3v3AddTeamItem::OnClickHead);
    SetCaptions({{mWaitDesc, 5449}});
}

void UI_Team3v3AddTeamItem::SetItem(const ArenaTeamHeadData& member, bool isCaptain) {
    HOTFIX(SetItem, member, isCaptain);
    // Kept for the click on the head, which happens long after this call.
    mPlayerGid = member.mPlayerGid;
    mHasTeamObj->SetActive(mPlayerGid > 0);
    mNoTeamObj->SetActive(mPlayerGid <= 0);
    // Also set for a free place, so nothing of a former member remains in the cell.
    mTeamName->text = member.mPlayerName;
    mPower->text = std::to_string(member.mPlayerPower);
    mHead->SetItemUI(member.mPlayerHeadTabId, member.mPlayerLevel, isCaptain);
}

void UI_Team3v3AddTeamItem::OnClickHead() {
    HOTFIX(OnClickHead);
    RequestArenaPlayerCard(mPlayerGid, UIFormConst::Team3v3MyTeam);
}

void UI_Team3v3AddTeamItem::OnClickAdd() {
    HOTFIX(OnClickAdd);
    // Only the captain can invite, so the other members get a hint instead of the list of friends.
    if (IsCaptain()) UIManager::ShowUIForms(UIFormConst::Team3v3FriendInvite);
    else TopTips::ShowTopTips(5468);
}
