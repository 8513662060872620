#include "features/chat/ChatBubble.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "features/friends/PlayerCard.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Text.h"
#include "ui/UIFormConst.h"
#include "ui/cells/PlayerRow.h"
#include "ui/input/UI_Btn_PressScale.h"
#include "ui/tips/Role1LevelInfoTip.h"

void ChatBubble::Awake() {
    HOTFIX(Awake);
    m_HeadBtn->mClickEvent = {this, &ChatBubble::ClickHeadIcon};
    if (auto bubble = m_ChatMsgBK->node().Get<Button>()) bubble->onClick.Subscribe(this, &ChatBubble::LookHeroInfoClick);
}

// ---- Content
static Ptr<const HeroData> HeroOf(const ChatOne& chat) {
    return TableWrapper<HeroData>::Instance->GetData(chat.m_heroinfo.m_tabId);
}

bool ChatBubble::SharesHero(const ChatOne& chat) {
    HOTFIX_STATIC(ChatBubble, SharesHero, chat);
    constexpr int kHero = 1;
    return chat.m_textType == kHero && HeroOf(chat);
}

std::string ChatBubble::ContentOf(const ChatOne& chat) {
    HOTFIX_STATIC(ChatBubble, ContentOf, chat);
    return SharesHero(chat) ? "[" + Global::GetString(HeroOf(chat)->Name) + "]" : Text::Plain(chat.m_chatText);
}

void ChatBubble::ShowSender(const Sender& from) {
    HOTFIX(ShowSender, from);
    m_RoleGuid = from.gid;
    m_RoleNameInfo->text = Text::Plain(from.name);
    m_LevelInfo->text = std::to_string(from.level);
    m_Vip->SetActive(from.vip > 0);
    ShowPlayerHead(*this, from.headId, {m_HeadIcon, m_HeadFrame, m_Group});
}

void ChatBubble::SetText(const std::string& text) {
    HOTFIX(SetText, text);
    m_ChatContentInfo->text = text;
    m_ChatContentInfo->FitHeight();
}

Vec2 ChatBubble::TextSize() const {
    HOTFIX(TextSize);
    const Vec2 box = m_ChatContentInfo->layout().Size();
    return {std::min(m_ChatContentInfo->PreferredWidth(), box.x), box.y};
}

void ChatBubble::SetBubbleSize(Vec2 size, float rowHeight) {
    HOTFIX(SetBubbleSize, size, rowHeight);
    constexpr float kTailWidth = 35;
    layout().SetHeight(rowHeight);
    Layout& bubble = m_ChatMsgBK->layout();
    Layout& text = m_ChatContentInfo->layout();
    bubble.SetWidth(size.x);
    bubble.SetHeight(size.y);
    const float unused = text.Width() - TextSize().x;
    if (m_bSpecial) text.SetPivotPosition({bubble.PivotPosition().x + unused - kTailWidth, text.PivotPosition().y});
}

// ---- Clicks
void ChatBubble::ClickHeadIcon() {
    HOTFIX(ClickHeadIcon);
    if (m_RoleGuid != Player().m_gid) RequestPlayerCard(m_RoleGuid, UIFormConst::FriendPanel);
}

void ChatBubble::LookHeroInfoClick() {
    HOTFIX(LookHeroInfoClick);
    if (!m_Currentinfo || !HeroOf(*m_Currentinfo)) return;
    Role1LevelInfoTip::SetTip(0, 0, false, std::make_shared<HeroInfo>(m_Currentinfo->m_heroinfo));
}
