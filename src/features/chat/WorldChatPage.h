#pragma once
#include "features/chat/ChatChannels.h"
#include "features/chat/ChatPage.h"

// What everybody says to everybody. Whoever has paid a little may write there.
class UI_WorldChatWin : public ChatPage {
    FIELDS(UI_WorldChatWin, ChatPage)
public:
    UI_WorldChatWin() : ChatPage(ChatChannels::World, "ChatItem") {}
    void ClickSend(const std::string& text) override;
};
