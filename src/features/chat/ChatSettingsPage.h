#pragma once
#include "platform/ui/Toggle.h"

struct Button;
struct Text;

// The page with the chat settings: whether others see the player's VIP level, and which channels are hidden. It covers the
// current channel.
class UI_ChatSettingWin : public Component {
    FIELDS(UI_ChatSettingWin, Component, mChildWinObj, mCloseBtn, mHideVipTog, mWorldChatTog, mGuildChatTog, mRecuritTog, mVip,
           mWorld, mGuild, mRecruit)
public:
    void OpenPanel();
    void HidePanel();
    void ShowVipSetting();

    void Awake() override;

private:
    void HideVip(bool hidden);

    Ref<Node> mChildWinObj;
    Ref<Button> mCloseBtn;
    Ref<Toggle> mHideVipTog, mWorldChatTog, mGuildChatTog, mRecuritTog;
    Ref<Text> mVip, mWorld, mGuild, mRecruit;
    bool m_updatingToggle = false;  // mHideVipTog is being set to the server's value, which is not sent back
};
