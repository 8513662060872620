#pragma once
#include "features/chat/ChatForm.h"

// The window of the private chat with a friend, whose id is UI_MyFriendInfos::m_CurrentFgid.
class UI_FriendChat : public ChatForm {
    FIELDS(UI_FriendChat, ChatForm, mLoopListView, m_CloseBtn)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;
    void OnDisplay() override;
    void OnClose() override;

private:
    void Send(const std::string& text) override;
    void UpdateScrollData();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<LoopList> mLoopListView;
    Ref<Button> m_CloseBtn;
};
