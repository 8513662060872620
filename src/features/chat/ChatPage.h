#pragma once
#include "platform/scene/Node.h"

struct ChatOne;
struct LoopList;

// Base of the chat window's pages. Shows the messages of one channel, the newest at the bottom.
class ChatPage : public Component {
    FIELDS(ChatPage, Component, mChildWinObj, mLoopListView)
public:
    bool InSight() const;
    void ShowWin(bool chosen);
    void UpdateScrollData();
    virtual void ClickSend(const std::string&) {}

protected:
    ChatPage(int channel, std::string rows) : m_channel(channel), m_rows(std::move(rows)) {}
    void SendChat(const std::string& text);
    virtual Ref<Component> MakeRow(LoopList& list, const std::string& name, const Shared<ChatOne>& chat, int index);

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<Node> mChildWinObj;
    Ref<LoopList> mLoopListView;
    std::vector<Shared<ChatOne>> m_ChatList;
    int m_channel;
    std::string m_rows;  // the rows' template without its ending: _Self for the player's messages, _Other for the rest
};
