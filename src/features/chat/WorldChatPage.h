#pragma once
#include "features/chat/ChatChannels.h"
#include "features/chat/ChatPage.h"

// The page of the world channel. Only players who have paid a minimum amount can write in it.
class UI_WorldChatWin : public ChatPage {
    FIELDS(UI_WorldChatWin, ChatPage)
public:
    UI_WorldChatWin() : ChatPage(ChatChannels::World, "ChatItem") {}
    void ClickSend(const std::string& text) override;
};
