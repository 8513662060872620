#include "features/chat/ChatSettingsPage.h"

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "features/chat/ChatChannels.h"
#include "features/chat/ChatWindow.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "ui/Captions.h"

void UI_ChatSettingWin::Awake() {
    HOTFIX(Awake);
    using namespace ChatChannels;
    mCloseBtn->onClick.Subscribe(this, &UI_ChatSettingWin::HidePanel);
    mHideVipTog->onChange.Subscribe(this, &UI_ChatSettingWin::HideVip);
    for (const auto& [toggle, channel] : {std::pair{mWorldChatTog, World}, {mGuildChatTog, Guild}, {mRecuritTog, Recruit}})
        toggle->onChange.Subscribe(this, [channel](bool shielded) {
            EventSystem::IgnoreSecondTap();  // a second tap would change it back
            SetShielded(channel, shielded);
            UI_ChatPanel::Instance->Refresh();
        });
    SetCaptions({{mVip, 5013}, {mWorld, 5014}, {mGuild, 5015}, {mRecruit, 5016}});
}

void UI_ChatSettingWin::OpenPanel() {
    HOTFIX(OpenPanel);
    using namespace ChatChannels;
    mChildWinObj->SetActive(true);
    ShowVipSetting();
    mWorldChatTog->SetOn(IsShielded(World));
    mGuildChatTog->SetOn(IsShielded(Guild));
    mRecuritTog->SetOn(IsShielded(Recruit));
}

void UI_ChatSettingWin::ShowVipSetting() {
    HOTFIX(ShowVipSetting);
    m_updatingToggle = true;
    mHideVipTog->SetOn(Player().chatVipShow == 1);
    m_updatingToggle = false;
}

void UI_ChatSettingWin::HidePanel() {
    HOTFIX(HidePanel);
    mChildWinObj->SetActive(false);
}

void UI_ChatSettingWin::HideVip(bool hidden) {  // sends only what the player has chosen
    HOTFIX(HideVip, hidden);
    if (!m_updatingToggle) NetGameManager::sendmsg(GAME_MSG_ID::CHATVIPSHOW, {{"chatVipShow", hidden ? 1 : 0}});
}
