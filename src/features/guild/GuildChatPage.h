#pragma once
#include "features/chat/ChatChannels.h"
#include "features/chat/ChatPage.h"

// The page of the guild's channel in the chat window.
class UI_GuildChatWin : public ChatPage {
    FIELDS(UI_GuildChatWin, ChatPage)
public:
    UI_GuildChatWin() : ChatPage(ChatChannels::Guild, "GuildChatItem") {}
    void ClickSend(const std::string& text) override;
};
