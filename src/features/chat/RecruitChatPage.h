#pragma once
#include "features/chat/ChatBubble.h"
#include "features/chat/ChatChannels.h"
#include "features/chat/ChatPage.h"

// The guilds that look for members.
class UI_ChatRecuritWin : public ChatPage {
    FIELDS(UI_ChatRecuritWin, ChatPage)
public:
    UI_ChatRecuritWin() : ChatPage(ChatChannels::Recruit, "RecuritChatItem") {}

protected:
    Ref<Component> MakeRow(LoopList& list, const std::string& name, const Shared<ChatOne>& chat, int index) override;
};

// One of them, and the way in.
class UI_ChatRecuritItem : public ChatBubble {
    FIELDS(UI_ChatRecuritItem, ChatBubble, m_AddGuildBtn, m_BtnText)
    OPTIONAL_FIELDS(UI_ChatRecuritItem, m_CurGuidId)
public:
    std::int64_t m_CurGuidId = 0;  // the guild

    void SetItemUI(Shared<ChatOne> chat);

    void Awake() override;

private:
    void QuestAddGuild();

    Ref<Button> m_AddGuildBtn;
    Ref<Text> m_BtnText;
};
