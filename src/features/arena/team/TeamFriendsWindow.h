#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_Team3v3TeamHead;
struct ArenaTeamFriendData;

// Friends whom the captain can invite, each once while the window is open.
class UI_Team3v3FriendInvitePanel : public UIBaseForm {
    FIELDS(UI_Team3v3FriendInvitePanel, UIBaseForm, mLoopListView, CloseBtn, mTitle, mItemsRoot)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    void QuestFriends();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn;
    Ref<Text> mTitle;
    Ref<Node> mItemsRoot;
};

class UI_Team3v3FriendInviteItem : public UIBaseItem {
    FIELDS(UI_Team3v3FriendInviteItem, UIBaseItem, mTeamHead, mTeamName, mTime, mBtnDesc, mBtnDescGray, mHeadBtn, mInviteBtn, mRedObj, mGrayObj)
    OPTIONAL_FIELDS(UI_Team3v3FriendInviteItem, mPlayerGid)
public:
    std::int64_t mPlayerGid = 0;

    void SetItem(const ArenaTeamFriendData& one);

    void Awake() override;

private:
    void OnInvite();
    void OnClickHead();

    Ref<UI_Team3v3TeamHead> mTeamHead;
    Ref<Text> mTeamName, mTime, mBtnDesc, mBtnDescGray;
    Ref<Button> mHeadBtn, mInviteBtn;
    Ref<Node> mRedObj, mGrayObj;  // the button before an invitation and after it
};
