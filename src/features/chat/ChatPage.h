#pragma once
#include "platform/scene/Node.h"

struct ChatOne;
struct LoopList;

// Base of the chat window's pages. Shows the messages of one channel, the newest at the bottom.
class ChatPage : public Component {
    FIELDS(ChatPage, Component, mChildWinObj, mLoopListView)
public:
    bool IsVisible() const;
    void ShowWin(bool chosen);
    void UpdateScrollData();
    virtual void ClickSend(const std::string&) {}

protected:
    ChatPage(int channel, std::string rowTemplate) : m_channel(channel), m_rowTemplate(std::move(rowTemplate)) {}
    void SendChat(const std::string& text);
    virtual Ref<Component> MakeRow(LoopList& list, const std::string& name, const Shared<ChatOne>& chat, int index);

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<Node> mChildWinObj;
    Ref<LoopList> mLoopListView;
    std::vector<Shared<ChatOne>> m_ChatList;
    int m_channel;
    std::string m_rowTemplate;  // without its ending: _Self for the player's messages, _Other for the rest
};
