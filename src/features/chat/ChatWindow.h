#pragma once
#include "features/chat/ChatForm.h"

class ChatPage;
class UI_ChatSettingWin;

// The window of the public chat, with a page for each channel and one for the settings. While it is closed but still loaded, it
// keeps its red points up to date.
class UI_ChatPanel : public ChatForm {
    FIELDS(UI_ChatPanel, ChatForm, mWorldChatTog, mGuildChatTog, mRecuritTog, mSettingBtn, m_HideChatBtn, m_InputRootObj,
           m_WorldChatWin, m_GuildChatWin, m_RecruitChatWin, m_SettingWin, m_WorldRedPoint, m_GuildRedPoint, m_RecruitRedPoint,
           m_WorldText, mGuildText, m_RecruitText)
    OPTIONAL_FIELDS(UI_ChatPanel, mCurTagIndex)
public:
    static inline Ref<UI_ChatPanel> Instance;
    int mCurTagIndex = 0;  // the current channel

    void OnNewMessage(int channel);
    void SetRedPoint(int channel, bool visible);
    void Refresh();  // updates the messages and the tabs, of which the guild's is for members only

    void ShowVipSetting();  // as the server has stored it

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;
    void OnDisplay() override;

private:
    void Send(const std::string& text) override;
    void OpenPanel();
    void ShowTags();
    void ClickTogEvent(int channel);
    void ClickSettingBtn();
    void MarkAsRead();
    std::array<Ref<ChatPage>, 3> Pages() const;  // by channel

    Ref<Toggle> mWorldChatTog, mGuildChatTog, mRecuritTog;
    Ref<Button> mSettingBtn, m_HideChatBtn;
    Ref<Node> m_InputRootObj, m_WorldRedPoint, m_GuildRedPoint, m_RecruitRedPoint;
    Ref<ChatPage> m_WorldChatWin, m_GuildChatWin, m_RecruitChatWin;
    Ref<UI_ChatSettingWin> m_SettingWin;
    Ref<Text> m_WorldText, mGuildText, m_RecruitText;
};
