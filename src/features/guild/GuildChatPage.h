#pragma once
#include "features/chat/ChatChannels.h"
#include "features/chat/ChatPage.h"

// What the members of the player's guild say to each other, in the chat window.
class UI_GuildChatWin : public ChatPage {
    FIELDS(UI_GuildChatWin, ChatPage)
public:
    UI_GuildChatWin() : ChatPage(ChatChannels::Guild, "GuildChatItem") {}
    void ClickSend(const std::string& text) override;
};
