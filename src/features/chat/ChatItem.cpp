#include "features/chat/ChatItem.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/TextOrDefault.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

void UI_ChatItem::Awake() {
    HOTFIX(Awake);
    ChatBubble::Awake();
    if (m_TeamBtn) m_TeamBtn->onClick.Subscribe(this, &UI_ChatItem::TeamClick);
    if (m_TranslateBtn) m_TranslateBtn->onClick.Subscribe(this, &UI_ChatItem::TranslateBtn);
}

// ---- Content
void UI_ChatItem::SetItemUI(Shared<ChatOne> chat, int index) {
    HOTFIX(SetItemUI, chat, index);
    constexpr int kVipNames = 2003003;  // text for VIP level 0; those for the other levels follow
    m_Currentinfo = chat;
    ShowSender(SenderOf(*chat));
    m_Vip->text = Global::GetString(kVipNames + chat->m_vip);
    m_TimeInfo->text = "[" + chat->m_time + "]";
    ShowText(ContentOf(*chat), index);
    ShowButtons(!SharesHero(*chat), false);
    FitBubble(false);
}

void UI_ChatItem::SetFriendChatItemUI(Shared<FriendChatOne> chat, int index) {
    HOTFIX(SetFriendChatItemUI, chat, index);
    const bool isInvitation = chat->m_teamgid > 0 && m_TeamBtn;
    m_Currentinfo = nullptr;
    ShowSender(SenderOf(*chat));
    m_Vip->text = TextOrDefault(2099010, "至尊") + std::to_string(chat->m_vip);  // "VIP 3"
    m_TimeInfo->text = "[" + chat->m_time + "]";
    ShowText(Text::Plain(chat->m_chatText), index);
    ShowButtons(!isInvitation, isInvitation);
    FitBubble(isInvitation);
}

void UI_ChatItem::ShowText(const std::string& text, int index) {
    HOTFIX(ShowText, text, index);
    if (text != m_CurrentText) Index = -1;  // a pending translation belongs to another message
    m_CurrentText = text;
    m_tran_str.clear();
    m_index = index;
    SetText(text);
}

void UI_ChatItem::ShowButtons(bool canTranslate, bool isInvitation) {
    HOTFIX(ShowButtons, canTranslate, isInvitation);
    if (m_TranslateBtn) m_TranslateBtn->SetActive(canTranslate && GameManager::OpenLanguage());
    if (m_TeamBtn) m_TeamBtn->SetActive(isInvitation);
    if (m_TeamBtnTxt) m_TeamBtnTxt->text = Global::GetString(1189);
}

void UI_ChatItem::FitBubble(bool isInvitation) {
    HOTFIX(FitBubble, isInvitation);
    constexpr Vec2 kPadding(52, 25);
    constexpr float kTeamButtonHeight = 75;
    constexpr float kMinInvitationWidth = 238, kMaxInvitationWidth = 800;
    constexpr float kSpaceAround = 100;  // the row's height above and below the bubble
    constexpr float kMinRowHeight = 195;
    Vec2 bubble = TextSize() + kPadding;
    if (isInvitation) {
        bubble.x = std::clamp(bubble.x, kMinInvitationWidth, kMaxInvitationWidth);
        bubble.y += kTeamButtonHeight;
    }
    SetBubbleSize(bubble, std::max(bubble.y + kSpaceAround, kMinRowHeight));
}

void UI_ChatItem::SetContentText(const std::string& text) {
    HOTFIX(SetContentText, text);
    SetText(text);
    FitBubble(false);
}

// ---- Team invitations
void UI_ChatItem::TeamClick() {
    HOTFIX(TeamClick);
    PlayerData& player = Player();
    const int level = GameConfigData::Team3v3OpenLevel;
    if (player.m_level < level) return TopTips::ShowTopTipsWithParam(5211, {level});  // "Opens at level {0}"
    if (player.mArenaTeamBaseData.mCurState < 1) return TopTips::ShowTopTips(5417);  // "This is not available yet"
    player.mTeam3v3WinState = Team3v3_State::None;
    UIManager::CloseUIForms(UIFormConst::FriendChatPanel);
    UIManager::CloseUIForms(UIFormConst::FriendPanel);
    UIManager::ShowUIForms(UIFormConst::Team3v3MainWin, {1});
}

// ---- Translation. The button switches between the translation and the original text.
void UI_ChatItem::TranslateBtn() {
    HOTFIX(TranslateBtn);
    EventSystem::IgnoreSecondTap();  // a second tap would switch back as soon as the translation has arrived
    const bool showsTranslation = m_ChatContentInfo->text == m_tran_str;
    if (!m_tran_str.empty()) return SetContentText(showsTranslation ? m_CurrentText : m_tran_str);
    Index = m_index;
    GameManager::Manager()->SendTranslate(Index, m_CurrentText, {this, &UI_ChatItem::Translate});
}

void UI_ChatItem::Translate(int id, const std::string& text) {  // ignored if the row shows another message by now
    HOTFIX(Translate, id, text);
    if (id != m_index || id != Index) return;
    m_tran_str = Text::Plain(text);
    SetContentText(m_tran_str);
}
