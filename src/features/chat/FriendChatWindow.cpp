/*
 * Shows the conversation held in Player().m_FriendChatList and sends requests and new text to the
 * server. The window keeps no copy of the messages: a message handler changes the list and then
 * refreshes the form, which passes on the new count and builds each row from its index. Requests
 * read UI_MyFriendInfos::m_CurrentFgid at the moment they are sent, so it must still be the friend
 * of this conversation when the window reconnects or closes.
 */
#include "features/chat/FriendChatWindow.h"

#include "data/PlayerData.h"
#include "features/chat/ChatItem.h"
#include "features/chat/ChatList.h"
#include "features/friends/FriendList.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"

static void SendToFriend(GAME_MSG_ID request) { NetGameManager::sendmsg(request, {{"fgid", UI_MyFriendInfos::m_CurrentFgid}}); }

// ---- Opening and closing
void UI_FriendChat::OnAwake() {
    HOTFIX(OnAwake);
    ChatForm::OnAwake();
    m_CloseBtn->onClick.Subscribe(this, &UI_FriendChat::SlideOut);
}

void UI_FriendChat::OnInitedData(const Args& data) {  // clears the previous conversation and any unsent text
    HOTFIX(OnInitedData, data);
    ChatForm::OnInitedData(data);
    ClearInput();
    UpdateScrollData();
    ScrollToNewest(*mLoopListView);
}

void UI_FriendChat::OnReconnect() {  // messages may have been missed
    HOTFIX(OnReconnect);
    SendToFriend(GAME_MSG_ID::FRIENDCHATLIST);
}

void UI_FriendChat::OnDisplay() {  // hidden windows receive no refreshes
    HOTFIX(OnDisplay);
    UpdateScrollData();
}

void UI_FriendChat::OnClose() {  // marks all messages as read
    HOTFIX(OnClose);
    SendToFriend(GAME_MSG_ID::FRIENDCHATTIME);
}

// ---- The messages
void UI_FriendChat::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    UpdateScrollData();
    // The handler of AddFriendChat passes an argument once the server has taken the text. The
    // handlers of incoming messages pass none, so they don't count as an acceptance.
    if (!data.empty()) OnMessageAccepted();
}

void UI_FriendChat::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    const auto& chats = Player().m_FriendChatList;
    // Only the newest message decides. The check for an empty list must come first, because back()
    // needs an element.
    const bool own = !chats.empty() && chats.back()->m_gid == Player().m_gid;
    ShowMessages(*mLoopListView, static_cast<int>(chats.size()), {this, &UI_FriendChat::OnGetItemByIndex}, own);
}

Ref<Component> UI_FriendChat::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    const auto& chats = Player().m_FriendChatList;
    // The list may have been replaced by a shorter one since its count was passed on. With 5
    // messages, index 5 gets no row.
    if (index >= static_cast<int>(chats.size())) return {};
    const Shared<FriendChatOne>& chat = chats.at(static_cast<std::size_t>(index));
    auto row = list.NewRow<UI_ChatItem>(chat->m_gid == Player().m_gid ? "ChatItem_Self" : "ChatItem_Other");
    row->SetFriendChatItemUI(chat, index);
    return row;
}

void UI_FriendChat::Send(const std::string& text) {
    HOTFIX(Send, text);
    NetGameManager::sendmsg(GAME_MSG_ID::ADDFRIENDCHAT, {{"fgid", UI_MyFriendInfos::m_CurrentFgid}, {"chatText", text}});
}
