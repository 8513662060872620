/*
 * Sends a hero's id and the chosen channel to the server. Both share buttons use the same method
 * and differ only in the channel they pass.
 */
#include "features/chat/ShareHeroWindow.h"

#include "features/chat/ChatChannels.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "ui/Captions.h"

void ChatShare::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    mCloseBtn->onClick.Subscribe(this, &ChatShare::CloseUIForm);
    mWorldBtn->onClick.Subscribe(this, [this] { Share(ChatChannels::World); });
    mGuildBtn->onClick.Subscribe(this, [this] { Share(ChatChannels::Guild); });
    SetCaptions({{m_Title, 5476}, {mWorldDesc, 5474}, {mGuildDesc, 5475}});
}

void ChatShare::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // Without an argument, the id from the last opening stays. An argument that is not an integer
    // gives 0.
    if (!data.empty()) mRoleGuid = data.GetInteger(0).value_or(0);
}

void ChatShare::Share(int channel) {
    HOTFIX(Share, channel);
    NetGameManager::sendmsg(GAME_MSG_ID::CHATSHAREHERO, {{"type", channel}, {"heroId", mRoleGuid}});
}
