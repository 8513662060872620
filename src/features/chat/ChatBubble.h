#pragma once
#include "data/records/ChatRecords.h"
#include "ui/UIBaseItem.h"

class UI_Btn_PressScale;

// A message beside its sender's head, in a bubble as large as its text. A tap on the head shows who it is, one on the bubble
// the hero that the message is about.
class ChatBubble : public UIBaseItem {
    FIELDS(ChatBubble, UIBaseItem, m_LevelInfo, m_TimeInfo, m_RoleNameInfo, m_ChatContentInfo, m_Vip, m_HeadIcon, m_HeadFrame,
           m_Group, m_ChatMsgBK, m_HeadBtn)
    OPTIONAL_FIELDS(ChatBubble, m_bSpecial)
public:
    void Awake() override;

protected:
    struct Sender {
        std::int64_t gid;
        const std::string& name;
        int level, vip, headId;
    };
    template <class Chat>  // public or private
    static Sender SenderOf(const Chat& chat) {
        return {chat.m_gid, chat.m_name, chat.m_level, chat.m_vip, chat.m_headId};
    }
    static bool ShowsHero(const ChatOne& chat);
    static std::string ContentOf(const ChatOne& chat);

    void ShowSender(const Sender& from);
    void PutText(const std::string& text);
    Vec2 TextSize() const;  // as wide as its longest line
    void SetBubble(Vec2 size, float rowHeight);

    Ref<Text> m_LevelInfo, m_TimeInfo, m_RoleNameInfo, m_ChatContentInfo, m_Vip;
    Shared<ChatOne> m_Currentinfo;  // none: it shows a private message

private:
    void ClickHeadIcon();
    void LookHeroInfoClick();

    Ref<::Image> m_HeadIcon, m_HeadFrame, m_Group, m_ChatMsgBK;
    Ref<UI_Btn_PressScale> m_HeadBtn;
    bool m_bSpecial = false;  // the bubble stands at the right, and its text with it
    std::int64_t m_RoleGuid = 0;
};
