/*
 * Gives the chat tests their vocabulary: opening the window, typing, receiving and looking at
 * single messages. Sending goes through the real input field and button, while incoming messages
 * are pushed by the server script. What is stored is counted in the player's m_ChatList, and what
 * is shown is looked up through the list's rows. The window has to be open before the helpers that
 * search in it are used.
 */
#pragma once
#include "features/chat/ChatChannels.h"
#include "features/chat/ChatWindow.h"
#include "platform/base/Format.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Toggle.h"
#include "support/CityTest.h"

// Reads and writes messages in the window of the public chat.
struct ChatTest : CityTest {
    void OpenChat() { Open(UIFormConst::ChatPanel); }

    void JoinGuild() {  // a guild with earlier messages
        NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"guildgid", std::int64_t{301}}});
        t.Run(0.5);
    }

    void Tab(const char* field) {
        t.Click(t.Find<Node>("UI_ChatPanel", field));
        t.Run(0.5);
    }

    bool IsVisible(const char* field, const char* className = "UI_ChatPanel") {
        return t.Find<Node>(className, field)->ActiveInScene();
    }

    std::string InputText() { return t.Find<InputField>("UI_ChatPanel", "m_InputUI")->Value(); }

    void Write(const std::string& text) {
        t.Find<InputField>("UI_ChatPanel", "m_InputUI")->SetValue(text);
        Press("UI_ChatPanel", "m_SendBtn");
    }

    // Makes the server send another player's message.
    void ReceiveMessage(int channel, std::int64_t gid, const std::string& text, const std::string& otherFields = "textType = 0") {
        // The text ends up between single quotes in Lua, so it must not contain an apostrophe.
        // otherFields is inserted as source and can also set a field anew, such as headId.
        const std::string script = R"(
            push('CHATONE', { chatInfo = {
                gid = {0}, type = {1}, chatText = '{2}', time = '09:00',
                name = 'Nobody', level = 9, vip = 0, headId = 1001, guildid = 0,
                {3}
            } })
        )";
        Run(Format(script, gid, channel, text, otherFields));
    }

    Ref<LoopList> WorldList() { return t.Find<LoopList>("UI_WorldChatWin", "mLoopListView"); }

    Ref<Node> MessageElement(const std::string& field, int fromTheEnd = 0) {  // of a message in the world chat
        Ref<ListRow> row = WorldList()->Row(WorldList()->Count() - 1 - fromTheEnd);
        // Elements of the same name exist in several rows, so they are tried in turn until one
        // lies below the wanted row. The search also ends when there are no more, and then returns
        // an empty reference.
        for (int i = 0;; ++i)
            if (auto element = t.Find<Node>("UI_ChatItem", field, i); !element || element->IsBelow(row->node())) return element;
    }

    void PressElement(const std::string& field, int fromTheEnd = 0) {
        t.Click(MessageElement(field, fromTheEnd));
        t.Run(0.5);
    }

    std::size_t MessageCount(int channel) {
        return static_cast<std::size_t>(
            std::ranges::count(Player().m_ChatList, channel, [](const auto& chat) { return chat->m_type; }));
    }
};
