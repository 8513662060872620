/*
 * Runs two pages: one sends friend requests to recommended players or to a typed id, the other
 * answers the requests received. Both draw their rows from lists in the player's data and keep
 * only a player's id in each row. Buttons send a message and leave the lists alone; handlers for
 * the server's messages replace or clear them, and the friends' window then calls
 * UpdateScrollData.
 */
#include "features/friends/FriendRequests.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/ParseInt.h"
#include "data/PlayerData.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/cells/PlayerRow.h"
#include "ui/tips/TopTips.h"

static const auto& Recommended() { return Player().m_RecommendList; }
static const auto& Applications() { return Player().m_ApplyList; }
// The common way out for the typed id and for the button of a recommended player.
static void QuestAddFriendWithGuid(std::int64_t player) { NetGameManager::sendmsg(GAME_MSG_ID::FRIENDAPPLY, {{"gid", player}}); }

// ---- Adding friends
void UI_ApplyAddFriendInfos::Awake() {
    HOTFIX(Awake);
    constexpr int kMaxDigits = 16;  // longer than any id
    // The largest id accepted below, 9007199254740991, has exactly 16 digits. Such input always
    // fits into 64 bits, but 9999999999999999 can still be typed, so the limit doesn't replace the
    // range check.
    mInput->limit = kMaxDigits;
    mQuestBtnWithInputIdBtn->onClick.Subscribe(this, &UI_ApplyAddFriendInfos::QuestAddFriendWithInputId);
    SetCaptions({{m_ApplyText, 5022}, {m_Placeholder, 5083}});
}

void UI_ApplyAddFriendInfos::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    mLoopListView->Init(static_cast<int>(Recommended().size()), {this, &UI_ApplyAddFriendInfos::OnGetItemByIndex});
}

Ref<Component> UI_ApplyAddFriendInfos::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    // The recommendations may have been replaced by a shorter list since Init; an index past the
    // end gives no row.
    if (index >= static_cast<int>(Recommended().size())) return {};
    auto row = list.NewRow<UI_ApplyAddFriendItem>("QuestAddFriendItem");
    row->SetItemData(*Recommended().at(static_cast<std::size_t>(index)));
    return row;
}

void UI_ApplyAddFriendInfos::QuestAddFriendWithInputId() {
    HOTFIX(QuestAddFriendWithInputId);
    // Above this, a double can't hold every integer: 2^53 + 1 would become 2^53, which is the id
    // of another player.
    constexpr std::int64_t kMaxSafeInteger = (std::int64_t{1} << 53) - 1;  // of a number in a message
    const std::string& typed = mInput->Value();
    // Empty input ends here with a hint and sends nothing, whereas text that isn't a number goes
    // on as 0.
    if (typed.empty()) return TopTips::ShowTopTips(1081);  // "Enter a player's ID first"
    const std::int64_t player = ParseInt<std::int64_t>(typed).value_or(0);
    QuestAddFriendWithGuid(player > kMaxSafeInteger ? 0 : player);  // 0 for invalid input: the server responds with an error
}

void UI_ApplyAddFriendItem::Awake() {
    HOTFIX(Awake);
    mRequestBtn->onClick.Subscribe(this, &UI_ApplyAddFriendItem::ClickRequest);
    SetCaptions({{m_ApplyText, 5022}});
}

void UI_ApplyAddFriendItem::SetItemData(const S_OneFriendData& player) {
    HOTFIX(SetItemData, player);
    mPlayerGuid = player.m_guild;
    ShowPlayerHead(*this, player.m_headId, {mHeadIcon, m_Frame, m_Group});
    m_PlayerName->text = player.m_name;
    m_PlayerLv->text = "Lv " + std::to_string(player.m_level);
}

void UI_ApplyAddFriendItem::ClickRequest() {
    HOTFIX(ClickRequest);
    // The row stays as it is after the click. The FriendApply handler reports success with a tip.
    QuestAddFriendWithGuid(mPlayerGuid);
}

// ---- Friend requests
void UI_ReceivedFriendQuestInfos::Awake() {
    HOTFIX(Awake);
    mDeleteAllBtn->onClick.Subscribe(this, &UI_ReceivedFriendQuestInfos::ClickDeleteAll);
    SetCaptions({{m_DeleteAllText, 5079}});
}

void UI_ReceivedFriendQuestInfos::OpenWin() {
    HOTFIX(OpenWin);
    // The known list is drawn at once, and again when the response arrives. That second time goes
    // through UpdateScrollData; if it went through OpenWin, each response would cause another
    // request.
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDAPPLYINFO);
    UpdateScrollData();
}

void UI_ReceivedFriendQuestInfos::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    // The number and the rows come from the same list, so they have to be updated together.
    m_RecivedNumberDesc->text = Global::GetString(5078) + "  " + std::to_string(Applications().size());
    mLoopListView->Init(static_cast<int>(Applications().size()), {this, &UI_ReceivedFriendQuestInfos::OnGetItemByIndex});
}

Ref<Component> UI_ReceivedFriendQuestInfos::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    // Requests can be cleared or replaced between Init and this call, so the index is checked
    // against the present size.
    if (index >= static_cast<int>(Applications().size())) return {};
    auto row = list.NewRow<UI_ReceivedFriendQuestItem>("QuestFriendListItem");
    row->SetItemData(*Applications().at(static_cast<std::size_t>(index)));
    return row;
}

void UI_ReceivedFriendQuestInfos::ClickDeleteAll() {
    HOTFIX(ClickDeleteAll);
    // Leaves the rows in place. They go when the FriendDelAll handler has emptied the list.
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDDELALL);
}

void UI_ReceivedFriendQuestItem::Awake() {
    HOTFIX(Awake);
    mAcceptBtn->onClick.Subscribe(this, &UI_ReceivedFriendQuestItem::ClickAccept);
    mIgnoreBtn->onClick.Subscribe(this, &UI_ReceivedFriendQuestItem::ClickIgnore);
    SetCaptions({{mIgnoreBtnText, 5034}, {mAcceptBtnText, 5033}});
}

void UI_ReceivedFriendQuestItem::SetItemData(const S_OneFriendData& player) {
    HOTFIX(SetItemData, player);
    // Both buttons send this id, so it must be set before the row can be used.
    mPlayerGuid = player.m_guild;
    ShowPlayerHead(*this, player.m_headId, {mHeadIcon, m_Frame, m_Group});
    m_PlayerName->text = player.m_name;
    m_PlayerLv->text = "Lv" + std::to_string(player.m_level);
}

void UI_ReceivedFriendQuestItem::ClickAccept() {
    HOTFIX(ClickAccept);
    // The row doesn't remove itself. It is gone once the server's new list has been drawn.
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDACCEPT, {{"gid", mPlayerGuid}});
}

void UI_ReceivedFriendQuestItem::ClickIgnore() {
    HOTFIX(ClickIgnore);
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDREFUSE, {{"gid", mPlayerGuid}});
}
