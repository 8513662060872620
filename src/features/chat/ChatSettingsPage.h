#pragma once
#include "platform/ui/Toggle.h"

struct Button;
struct Text;

// What others see of the player in the chat, and what the player wants to see of them. It lies over the channel that is shown.
class UI_ChatSettingWin : public Component {
    FIELDS(UI_ChatSettingWin, Component, mChildWinObj, mCloseBtn, mHideVipTog, mWorldChatTog, mGuildChatTog, mRecuritTog, mVip,
           mWorld, mGuild, mRecruit)
public:
    void OpenPanel();
    void HidePanel();
    void ShowVipChoice();

    void Awake() override;

private:
    void HideVip(bool hidden);

    Ref<Node> mChildWinObj;
    Ref<Button> mCloseBtn;
    Ref<Toggle> mHideVipTog, mWorldChatTog, mGuildChatTog, mRecuritTog;
    Ref<Text> mVip, mWorld, mGuild, mRecruit;
    bool m_follows = false;  // the switch, the server: not the player's choice
};
