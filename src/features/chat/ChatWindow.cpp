#include "features/chat/ChatWindow.h"

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/chat/ChatChannels.h"
#include "features/chat/ChatPage.h"
#include "features/chat/ChatSettingsPage.h"
#include "platform/ui/Button.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/input/Tabs.h"
#include "ui/refresh/RefreshMain.h"

using namespace ChatChannels;

static bool HasNewMessages(int channel) {
    return IsExplicitlyShown(channel) &&
           std::ranges::any_of(Player().m_ChatList, [channel](const auto& chat) { return chat->m_type == channel; });
}

// ---- Opening
void UI_ChatPanel::OnAwake() {
    HOTFIX(OnAwake);
    ChatForm::OnAwake();
    Instance = this;
    m_HideChatBtn->onClick.Subscribe(this, &UI_ChatPanel::SlideOut);
    mSettingBtn->onClick.Subscribe(this, &UI_ChatPanel::ClickSettingBtn);
    BindTabs(std::array{mWorldChatTog, mGuildChatTog, mRecuritTog}, {this, &UI_ChatPanel::ClickTogEvent});
    SetCaptions({{m_WorldText, 5010}, {mGuildText, 5011}, {m_RecruitText, 5012}});
    m_WorldRedPoint->SetActive(false);
    m_GuildRedPoint->SetActive(HasNewMessages(Guild));
    m_RecruitRedPoint->SetActive(HasNewMessages(Recruit));
}

void UI_ChatPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    ChatForm::OnInitedData(data);
    ShowTags();
    OpenPanel();
    MarkAsRead();
}

void UI_ChatPanel::ShowTags() {
    HOTFIX(ShowTags);
    const bool guildsUnlocked = Player().m_level >= GameConfigData::GuildOpenLevel;
    mRecuritTog->SetActive(guildsUnlocked);
    mGuildChatTog->SetActive(guildsUnlocked && Player().mPlayerGuildInfo.mGuildGid > 0);
}

void UI_ChatPanel::OpenPanel() {
    HOTFIX(OpenPanel);
    mWorldChatTog->SetOn(true);
    ClickTogEvent(World);
}

void UI_ChatPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    Refresh();  // keeps the channel, for which the player may be writing a message
}

void UI_ChatPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    Refresh();
    MarkAsRead();
}

void UI_ChatPanel::Refresh() {
    HOTFIX(Refresh);
    ShowTags();
    if (mCurTagIndex == Guild && Player().mPlayerGuildInfo.mGuildGid <= 0) return OpenPanel();
    Pages().at(static_cast<std::size_t>(mCurTagIndex))->UpdateScrollData();
    SetRedPoint(mCurTagIndex, false);
}

void UI_ChatPanel::MarkAsRead() {
    HOTFIX(MarkAsRead);
    GameConfigData::IsChatRed = false;
    UIManager::RefreshUIForms(UIFormConst::MainUIPanel, {RefreshMain::ChatRedPoint, false});
}

// ---- The channels
std::array<Ref<ChatPage>, 3> UI_ChatPanel::Pages() const {
    HOTFIX(Pages);
    return {m_WorldChatWin, m_GuildChatWin, m_RecruitChatWin};
}

void UI_ChatPanel::ClickTogEvent(int channel) {
    HOTFIX(ClickTogEvent, channel);
    mCurTagIndex = channel;
    m_InputRootObj->SetActive(channel != Recruit);
    m_WorldChatWin->ShowWin(channel == World);
    m_GuildChatWin->ShowWin(channel == Guild);
    m_RecruitChatWin->ShowWin(channel == Recruit);
    m_SettingWin->HidePanel();
    SetRedPoint(channel, false);
}

void UI_ChatPanel::ClickSettingBtn() {
    HOTFIX(ClickSettingBtn);
    m_SettingWin->OpenPanel();
}

void UI_ChatPanel::ShowVipSetting() {
    HOTFIX(ShowVipSetting);
    m_SettingWin->ShowVipSetting();
}

void UI_ChatPanel::Send(const std::string& text) {
    HOTFIX(Send, text);
    Pages().at(static_cast<std::size_t>(mCurTagIndex))->ClickSend(text);
}

// ---- Incoming messages
void UI_ChatPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    MarkAsRead();
    if (!data.empty()) OnMessageAccepted();
}

void UI_ChatPanel::OnNewMessage(int channel) {
    HOTFIX(OnNewMessage, channel);
    const Ref<ChatPage> page = Pages().at(static_cast<std::size_t>(channel));
    if (page->IsVisible()) page->UpdateScrollData();
    else SetRedPoint(channel, true);
}

void UI_ChatPanel::SetRedPoint(int channel, bool visible) {
    HOTFIX(SetRedPoint, channel, visible);
    const std::array redPoints{m_WorldRedPoint, m_GuildRedPoint, m_RecruitRedPoint};  // by channel
    redPoints.at(static_cast<std::size_t>(channel))->SetActive(visible);
}
