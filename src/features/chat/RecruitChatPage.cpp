/*
 * Builds the rows of the recruitment channel and sends the request to join a guild. The page
 * creates a row and hands it the message; the row fills itself in and keeps the guild's id for its
 * button.
 */
#include "features/chat/RecruitChatPage.h"

#include "core/TextOrDefault.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"

Ref<Component> UI_ChatRecuritWin::MakeRow(LoopList& list, const std::string& name, const Shared<ChatOne>& chat, int index) {
    HOTFIX(MakeRow, list, name, chat, index);
    auto row = list.NewRow<UI_ChatRecuritItem>(name);
    row->SetItemUI(chat);
    return row;
}

// ---- A guild
void UI_ChatRecuritItem::Awake() {
    HOTFIX(Awake);
    ChatBubble::Awake();
    m_AddGuildBtn->onClick.Subscribe(this, &UI_ChatRecuritItem::QuestAddGuild);
    SetCaptions({{m_BtnText, 5085}});
}

void UI_ChatRecuritItem::SetItemUI(Shared<ChatOne> chat) {
    HOTFIX(SetItemUI, chat);
    m_Currentinfo = chat;
    // The button reads this id when it is clicked, so it must change together with the text shown.
    m_CurGuidId = chat->m_guildid;
    ShowSender(SenderOf(*chat));
    m_Vip->text = TextOrDefault(2099010, "至尊") + std::to_string(chat->m_vip);  // "VIP 3"
    m_TimeInfo->text = chat->m_time;
    SetText(ContentOf(*chat));
    constexpr Vec2 kPadding(52, 100);  // leaves room for the button below the text
    constexpr float kSpaceAround = 80;  // the row's height above and below the bubble
    constexpr float kMinRowHeight = 223;
    // Measured after SetText, so that the size is that of the new text. A text of 200 x 60 gives a
    // bubble of 252 x 160 and a row height of 240; with a text height of 30, the sum is 210 and
    // the minimum of 223 applies.
    const Vec2 bubble = TextSize() + kPadding;
    SetBubbleSize(bubble, std::max(bubble.y + kSpaceAround, kMinRowHeight));
}

void UI_ChatRecuritItem::QuestAddGuild() {
    HOTFIX(QuestAddGuild);
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"guildgid", m_CurGuidId}});
}
