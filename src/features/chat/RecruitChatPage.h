#pragma once
#include "features/chat/ChatBubble.h"
#include "features/chat/ChatChannels.h"
#include "features/chat/ChatPage.h"

// The page where guilds look for members.
class UI_ChatRecuritWin : public ChatPage {
    FIELDS(UI_ChatRecuritWin, ChatPage)
public:
    UI_ChatRecuritWin() : ChatPage(ChatChannels::Recruit, "RecuritChatItem") {}

protected:
    Ref<Component> MakeRow(LoopList& list, const std::string& name, const Shared<ChatOne>& chat, int index) override;
};

// A guild's message, with a button to join the guild.
class UI_ChatRecuritItem : public ChatBubble {
    FIELDS(UI_ChatRecuritItem, ChatBubble, m_AddGuildBtn, m_BtnText)
    OPTIONAL_FIELDS(UI_ChatRecuritItem, m_CurGuidId)
public:
    std::int64_t m_CurGuidId = 0;  // the guild's id

    void SetItemUI(Shared<ChatOne> chat);

    void Awake() override;

private:
    void QuestAddGuild();

    Ref<Button> m_AddGuildBtn;
    Ref<Text> m_BtnText;
};
