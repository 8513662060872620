// Messages of the private chat between friends. Only the conversation that was opened last is kept.
#include "core/Utility.h"
#include "core/json/JsonLists.h"
#include "data/PlayerData.h"
#include "features/chat/ChatForm.h"
#include "features/friends/FriendList.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

static auto& Chats() { return Player().m_FriendChatList; }

static bool IsInCurrentChat(const Shared<FriendChatOne>& chat) {
    const std::int64_t other = UI_MyFriendInfos::m_CurrentFgid;
    return chat->m_gid == other || chat->m_fgid == other;
}

ON_MESSAGE(FriendChatList) {
    const int code = msg["code"];
    if (code != 0) return;  // no tip: the conversation just stays empty
    auto chats = ReadList(msg["chatList"], Utility::JsonFriendChatOneInfo);
    std::erase_if(chats, [](const auto& chat) { return !IsInCurrentChat(chat); });
    if (chats.empty()) return;  // no messages yet, or a late response for another friend
    Chats() = std::move(chats);
    UIManager::RefreshUIForms(UIFormConst::FriendChatPanel);
}

ON_MESSAGE(FriendChatOneMsg) {
    const auto chat = Utility::JsonFriendChatOneInfo(msg["chatInfo"]);
    if (!IsInCurrentChat(chat)) return;  // the friend's row shows a red point instead
    Chats().push_back(chat);
    UIManager::RefreshUIForms(UIFormConst::FriendChatPanel);
}

ON_MESSAGE(AddFriendChat) {
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::FriendChatPanel, {ChatForm::MessageAccepted});
}

ON_MESSAGE(FriendChatTime) {}  // the server sends the friend's new state separately
