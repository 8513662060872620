#include "features/guild/GuildChatPage.h"

void UI_GuildChatWin::ClickSend(const std::string& text) {
    HOTFIX(ClickSend, text);
    SendChat(text);
}
