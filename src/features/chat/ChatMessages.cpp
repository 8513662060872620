// Messages of the public chat. The server sends all chat messages to the client, including the player's own.
#include "core/GameManager.h"
#include "core/Utility.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/chat/ChatChannels.h"
#include "features/chat/ChatWindow.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/TopTips.h"

using namespace ChatChannels;

static bool IsBlocked(const Shared<ChatOne>& chat) { return Player().isShieldGid(chat->m_gid); }

// ---- Receiving chat messages
// Removes the messages that a new list replaces: all of them, or those of the guild.
static void RemoveReplaced(int channel) {
    constexpr int kAll = -1;
    if (channel == kAll) Player().m_ChatList.clear();
    if (channel == Guild) std::erase_if(Player().m_ChatList, [](const auto& chat) { return chat->m_type == Guild; });
}

ON_MESSAGE(ChatList) {
    const int channel = msg["type"];
    auto chats = ReadList(msg["chatList"], Utility::JsonChatInfoInfo);
    std::erase_if(chats, IsBlocked);
    RemoveReplaced(channel);
    std::ranges::move(chats, std::back_inserter(Player().m_ChatList));
    if (const Ref<UI_ChatPanel> window = UI_ChatPanel::Instance; window && window->IsActive()) window->Refresh();
}

// Adds a new message and shows it, or marks its channel with a red point.
static void Store(const Shared<ChatOne>& chat) {
    const bool known = chat->m_type >= World && chat->m_type <= Recruit;
    if (known) Player().m_ChatList.push_back(chat);
    if (chat->m_type == World) UIManager::RefreshUIForms(UIFormConst::ChatPanel);
    if (known && UI_ChatPanel::Instance) UI_ChatPanel::Instance->OnNewMessage(chat->m_type);
}

ON_MESSAGE(ChatOneMsg) {  // also passed to the closed window, which keeps its red points
    const auto chat = Utility::JsonChatInfoInfo(msg["chatInfo"]);
    const Ref<UI_ChatPanel> window = UI_ChatPanel::Instance;
    if (IsShielded(chat->m_type)) return;
    if (IsBlocked(chat)) {
        if (window && (chat->m_type == Guild || chat->m_type == Recruit)) window->SetRedPoint(chat->m_type, false);
        return;
    }
    Store(chat);
    const bool unread = !window || !window->IsActive();
    if (unread) GameConfigData::IsChatRed = true;
    UIManager::RefreshUIForms(UIFormConst::MainUIPanel, {RefreshMain::ChatRedPoint, unread});
}

// ---- Responses to the player's actions
ON_MESSAGE(AddChat) {
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::ChatPanel, {ChatForm::MessageAccepted});
}

ON_MESSAGE(ChatVipShow) {  // the new setting arrives with the player's data
    if (ShowError(msg) && UI_ChatPanel::Instance) UI_ChatPanel::Instance->ShowVipSetting();
}

ON_MESSAGE(RoleChatShare) {
    if (ShowError(msg)) return;
    TopTips::ShowTopTips(5477);  // "You have shown your hero"
    UIManager::CloseUIForms(UIFormConst::ChatShare);
}

ON_MESSAGE(Translate) {
    const int code = msg["code"];
    if (code == 0) GameManager::Manager()->FinishTranslate(msg["id"], msg["ret"]);
}
