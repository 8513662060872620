#pragma once
#include "platform/ui/Toggle.h"
#include "ui/UIBaseForm.h"

// What the friends window has to update: the first argument of UIManager::RefreshUIForms for FriendPanel.
enum class RefreshFriend {
    FriendInfo,  // the friends' page, after a change of the list
    FriendInfoUpdate,  // the friends' page, after a change of a friend's values
    AddFriend,  // the recommended players
    RecivedQuestOpen,  // the friend requests
    RecivedQuestUpdate,  // the same
    BossFight,  // the player's own boss
    MopupAward,  // shows the rewards for sweeping a boss
    RefreshTopInfo,  // after a boss fight: closes the boss's panel, and updates the player's points and stamina
    FriendGetBoss,  // shows a boss to fight. Further arguments: the boss, its health in percent (used for friends' bosses only)
    FriendListRedPoint,
    AddFriendRedPoint,
    Stamina,
    PointRanks  // shows the ranking of the boss hunt
};

class UI_ApplyAddFriendInfos;
class UI_ChallengeWin;
class UI_FriendHelpBattleWin;
class UI_MopupAwardWin;
class UI_MyFriendInfos;
class UI_PointAwardWin;
class UI_PointRankWin;
class UI_ReceivedFriendQuestInfos;

// The friends' window, with a page each for the player's friends, recommended players, friend requests and the boss hunt. The
// panels of the boss hunt open on top of the pages.
class UI_FriendPanel : public UIBaseForm {
    FIELDS(UI_FriendPanel, UIBaseForm, mTitleDesc, mMyFriendsTog, mAddFriendTog, mApplyListTog, mHelpBattleTog, m_CloseBtn,
           m_RedPoint, m_FriendListRedPoint, m_AddFriendRedPoint, m_MyFriends, m_Recommended, m_Applications, m_HelpBattle,
           mPointRankBtn, mPointAwardBtn, m_Text1, m_Text2, m_Challenge, m_MopupAward, m_PointRanks, m_PointAwards)
    OPTIONAL_FIELDS(UI_FriendPanel, IsInit, currentSelectIndex)
public:
    bool IsInit = false;  // the window has been opened and not closed since
    int currentSelectIndex = 0;  // the selected tab

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;
    void OnDisplay() override;
    void OnClose() override;
    void OnUpdate() override;

private:
    enum Tab { Friends, Recommended, Applications, HelpBattle };

    void OpenPanel();
    void ClickTogEvent(int tab);
    void ShowHelpBattleLocked();
    void HidePanels();
    void ClickPointRank();
    void ClickPointAward();
    void Refresh();
    void ShowPointRank();
    void ShowBoss(const Args& data);
    void RedPoint();
    void Friendpoint();
    void AddFriendRedPoint();

    Ref<Text> mTitleDesc, m_Text1, m_Text2;
    Ref<Toggle> mMyFriendsTog, mAddFriendTog, mApplyListTog, mHelpBattleTog;
    Ref<Button> m_CloseBtn, mPointRankBtn, mPointAwardBtn;
    Ref<Node> m_RedPoint, m_FriendListRedPoint, m_AddFriendRedPoint;
    Ref<UI_MyFriendInfos> m_MyFriends;
    Ref<UI_ApplyAddFriendInfos> m_Recommended;
    Ref<UI_ReceivedFriendQuestInfos> m_Applications;
    Ref<UI_FriendHelpBattleWin> m_HelpBattle;
    Ref<UI_ChallengeWin> m_Challenge;
    Ref<UI_MopupAwardWin> m_MopupAward;
    Ref<UI_PointRankWin> m_PointRanks;
    Ref<UI_PointAwardWin> m_PointAwards;
    bool m_staminaCountdownRunning = false;
};
