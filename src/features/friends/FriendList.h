#pragma once
#include "data/records/FriendRecords.h"
#include "ui/UIBaseItem.h"

// The page with the player's friends. Also shows the stamina for boss fights.
class UI_MyFriendInfos : public UIBaseItem {
    FIELDS(UI_MyFriendInfos, UIBaseItem, mLoopListView, mOnekeyGetSend, m_oneButton, m_TiliBtn, m_TiObj, m_TiliText, m_TimeText,
           m_TiliTime, m_HasFriendRoot, m_NohasFrendRoot, m_friendPoint, m_Tili, m_FriendCount)
public:
    static inline std::int64_t m_CurrentFgid = 0;  // the friend in the private chat
    static void ShowFriendChatInfo(std::int64_t gid);

    void OpenWin();
    void UpdateScrollData();
    void SetTopInfo();

    void Awake() override;

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void OnekeyClick();
    void OnClickDown();
    void OnClickUp();

    Ref<LoopList> mLoopListView;
    Ref<Button> mOnekeyGetSend, m_TiliBtn;
    Ref<Text> m_oneButton, m_TiliText, m_TimeText, m_TiliTime, m_friendPoint, m_Tili, m_FriendCount;
    Ref<Node> m_TiObj, m_HasFriendRoot, m_NohasFrendRoot;
};

// A row of the friends' list. Its buttons exchange hearts, start a fight or a chat, and open the friend's card or boss.
class UI_MyFriendItem : public UIBaseItem {
    FIELDS(UI_MyFriendItem, UIBaseItem, mVSBtn, mGetGiftBtn, m_SendGiftBtn, m_FriendChatBtn, m_HeadBtn, m_HaveBossBtn, mGetUI,
           mSendUI, mHeadUI, m_Frame, m_Group, m_ChatRedPoint, m_PlayerName, m_PlayerLv, m_TimeDesc)
    OPTIONAL_FIELDS(UI_MyFriendItem, mAbleGet, mAbleSend, mCurrentGuild)
public:
    std::int16_t mAbleGet = 0;  // a heart from the friend. 0: none, 1: can be collected, above 1: collected
    std::int16_t mAbleSend = 0;  // a heart for the friend. 0: can be sent, otherwise already sent today
    std::int64_t mCurrentGuild = 0;  // the friend's id

    void SetItemData(const S_FriendListData& player);
    void SetHeartInfo(const S_FriendListData& player);

    void Awake() override;

private:
    void SendGetMsg();
    void SendGiveMsg();
    void ClickHead();
    void ClickFight();
    void ClickBoss();

    Ref<Button> mVSBtn, mGetGiftBtn, m_SendGiftBtn, m_FriendChatBtn, m_HeadBtn, m_HaveBossBtn;
    Ref<Image> mGetUI, mSendUI, mHeadUI, m_Frame, m_Group;
    Ref<Node> m_ChatRedPoint;
    Ref<Text> m_PlayerName, m_PlayerLv, m_TimeDesc;
};
