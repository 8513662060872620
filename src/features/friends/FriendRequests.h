#pragma once
#include "data/records/FriendRecords.h"
#include "ui/UIBaseItem.h"

// The page to add friends. It recommends some players; all others can be added by their id.
class UI_ApplyAddFriendInfos : public UIBaseItem {
    FIELDS(UI_ApplyAddFriendInfos, UIBaseItem, mLoopListView, mQuestBtnWithInputIdBtn, mInput, m_ApplyText, m_Placeholder)
public:
    void UpdateScrollData();

    void Awake() override;

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void QuestAddFriendWithInputId();

    Ref<LoopList> mLoopListView;
    Ref<Button> mQuestBtnWithInputIdBtn;
    Ref<InputField> mInput;
    Ref<Text> m_ApplyText, m_Placeholder;
};

// A recommended player, with a button that sends a friend request.
class UI_ApplyAddFriendItem : public UIBaseItem {
    FIELDS(UI_ApplyAddFriendItem, UIBaseItem, mRequestBtn, mHeadIcon, m_Frame, m_Group, m_PlayerName, m_PlayerLv, m_ApplyText)
public:
    void SetItemData(const S_OneFriendData& player);

    void Awake() override;

private:
    void ClickRequest();

    Ref<Button> mRequestBtn;
    Ref<Image> mHeadIcon, m_Frame, m_Group;
    Ref<Text> m_PlayerName, m_PlayerLv, m_ApplyText;
    std::int64_t mPlayerGuid = 0;
};

// The page with the friend requests from other players.
class UI_ReceivedFriendQuestInfos : public UIBaseItem {
    FIELDS(UI_ReceivedFriendQuestInfos, UIBaseItem, mLoopListView, m_RecivedNumberDesc, m_DeleteAllText, mDeleteAllBtn)
public:
    void OpenWin();  // requests the latest list
    void UpdateScrollData();

    void Awake() override;

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void ClickDeleteAll();

    Ref<LoopList> mLoopListView;
    Ref<Text> m_RecivedNumberDesc, m_DeleteAllText;
    Ref<Button> mDeleteAllBtn;
};

// A player who has sent a friend request.
class UI_ReceivedFriendQuestItem : public UIBaseItem {
    FIELDS(UI_ReceivedFriendQuestItem, UIBaseItem, mIgnoreBtn, mAcceptBtn, mHeadIcon, m_Group, m_Frame, m_PlayerName, m_PlayerLv,
           mIgnoreBtnText, mAcceptBtnText)
public:
    void SetItemData(const S_OneFriendData& player);

    void Awake() override;

private:
    void ClickAccept();
    void ClickIgnore();

    Ref<Button> mIgnoreBtn, mAcceptBtn;
    Ref<Image> mHeadIcon, m_Group, m_Frame;
    Ref<Text> m_PlayerName, m_PlayerLv, mIgnoreBtnText, mAcceptBtnText;
    std::int64_t mPlayerGuid = 0;
};
