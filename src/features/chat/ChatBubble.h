#pragma once
#include "data/records/ChatRecords.h"
#include "ui/UIBaseItem.h"

class UI_Btn_PressScale;

// Base of the rows with a chat message: the sender's head, and a bubble that fits the text. A click on the head opens the
// sender's card, a click on the bubble shows the hero that the message shares.
class ChatBubble : public UIBaseItem {
    FIELDS(ChatBubble, UIBaseItem, m_LevelInfo, m_TimeInfo, m_RoleNameInfo, m_ChatContentInfo, m_Vip, m_HeadIcon, m_HeadFrame,
           m_Group, m_ChatMsgBK, m_HeadBtn)
    OPTIONAL_FIELDS(ChatBubble, m_bSpecial)
public:
    void Awake() override;

protected:
    // The player who has written a message.
    struct Sender {
        std::int64_t gid;
        const std::string& name;
        int level, vip, headId;
    };

    template <class Chat>  // ChatOne or FriendChatOne
    static Sender SenderOf(const Chat& chat) {
        return {chat.m_gid, chat.m_name, chat.m_level, chat.m_vip, chat.m_headId};
    }

    static bool SharesHero(const ChatOne& chat);
    static std::string ContentOf(const ChatOne& chat);  // the text, or the name of the shared hero

    void ShowSender(const Sender& from);
    void SetText(const std::string& text);
    Vec2 TextSize() const;  // as wide as its longest line
    void SetBubbleSize(Vec2 size, float rowHeight);

    Ref<Text> m_LevelInfo, m_TimeInfo, m_RoleNameInfo, m_ChatContentInfo, m_Vip;
    Shared<ChatOne> m_Currentinfo;  // null for a private message

private:
    void ClickHeadIcon();
    void LookHeroInfoClick();

    Ref<::Image> m_HeadIcon, m_HeadFrame, m_Group, m_ChatMsgBK;
    Ref<UI_Btn_PressScale> m_HeadBtn;
    bool m_bSpecial = false;  // the bubble and its text are aligned to the right
    std::int64_t m_RoleGuid = 0;
};
