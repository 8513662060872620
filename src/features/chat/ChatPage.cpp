#include "features/chat/ChatPage.h"

#include "data/PlayerData.h"
#include "features/chat/ChatChannels.h"
#include "features/chat/ChatItem.h"
#include "features/chat/ChatList.h"
#include "net/NetGameManager.h"

bool ChatPage::IsVisible() const {
    HOTFIX(IsVisible);
    return mChildWinObj->ActiveInScene();
}

void ChatPage::ShowWin(bool chosen) {
    HOTFIX(ShowWin, chosen);
    mChildWinObj->SetActive(chosen);
    if (!chosen) return;
    UpdateScrollData();
    ScrollToNewest(*mLoopListView);
}

void ChatPage::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    m_ChatList.clear();
    if (!ChatChannels::IsShielded(m_channel))
        std::ranges::copy_if(Player().m_ChatList, std::back_inserter(m_ChatList),
                             [this](const auto& chat) { return chat->m_type == m_channel; });
    const bool own = !m_ChatList.empty() && m_ChatList.back()->m_gid == Player().m_gid;
    ShowMessages(*mLoopListView, static_cast<int>(m_ChatList.size()), {this, &ChatPage::OnGetItemByIndex}, own);
}

Ref<Component> ChatPage::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    if (index >= static_cast<int>(m_ChatList.size())) return {};
    const Shared<ChatOne>& chat = m_ChatList.at(static_cast<std::size_t>(index));
    return MakeRow(list, m_rowTemplate + (chat->m_gid == Player().m_gid ? "_Self" : "_Other"), chat, index);
}

Ref<Component> ChatPage::MakeRow(LoopList& list, const std::string& name, const Shared<ChatOne>& chat, int index) {
    HOTFIX(MakeRow, list, name, chat, index);
    auto row = list.NewRow<UI_ChatItem>(name);
    row->SetItemUI(chat, index);
    return row;
}

void ChatPage::SendChat(const std::string& text) {
    HOTFIX(SendChat, text);
    NetGameManager::sendmsg(GAME_MSG_ID::ADDCHAT, {{"type", m_channel}, {"chatText", text}});
}
