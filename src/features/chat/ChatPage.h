#pragma once
#include "platform/scene/Node.h"

struct ChatOne;
struct LoopList;

// A channel's page in the chat window: its messages, the newest below.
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
    std::string m_rows;  // the player's own are called …_Self, the others …_Other
};
