#pragma once
#include "platform/ui/Toggle.h"
#include "ui/UIBaseForm.h"

class UI_ApplyAddFriendInfos;
class UI_MyFriendInfos;
class UI_ReceivedFriendQuestInfos;

// The player's friends, players to become friends with, and those who have applied: a page for each.
class UI_FriendPanel : public UIBaseForm {
    FIELDS(UI_FriendPanel, UIBaseForm, mTitleDesc, mMyFriendsTog, mAddFriendTog, mApplyListTog, mHelpBattleTog, m_CloseBtn, m_RedPoint,
           m_FriendListRedPoint, m_AddFriendRedPoint, m_MyFriends, m_Recommended, m_Applications)
    OPTIONAL_FIELDS(UI_FriendPanel, IsInit, currentSelectIndex)
public:
    bool IsInit = false;  // since it was last closed
    int currentSelectIndex = 0;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;
    void OnClose() override;

private:
    enum Tab { Friends, Recommended, Applications, HelpBattle };
    void OpenPanel();
    void ClickTogEvent(int tab);
    void RefuseHelpBattle();
    void RedPoint();
    void Friendpoint();
    void AddFriendRedPoint();

    Ref<Text> mTitleDesc;
    Ref<Toggle> mMyFriendsTog, mAddFriendTog, mApplyListTog, mHelpBattleTog;
    Ref<Button> m_CloseBtn;
    Ref<Node> m_RedPoint, m_FriendListRedPoint, m_AddFriendRedPoint;
    Ref<UI_MyFriendInfos> m_MyFriends;
    Ref<UI_ApplyAddFriendInfos> m_Recommended;
    Ref<UI_ReceivedFriendQuestInfos> m_Applications;
};
