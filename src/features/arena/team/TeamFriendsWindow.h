#pragma once
#include "features/arena/ArenaListWindow.h"
#include "ui/UIBaseItem.h"

class UI_Team3v3TeamHead;
struct ArenaTeamFriendData;

// The friends that the captain can invite to the team. Each can be invited once while the window is open.
class UI_Team3v3FriendInvitePanel : public UI_ArenaListPanel {
    FIELDS(UI_Team3v3FriendInvitePanel, UI_ArenaListPanel)
public:
    UI_Team3v3FriendInvitePanel();
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;

private:
    void QuestList() override;
    Ref<Component> OnGetItemByIndex(LoopList& list, int index) override;
};

// A friend, with a button that sends the invitation.
class UI_Team3v3FriendInviteItem : public UIBaseItem {
    FIELDS(UI_Team3v3FriendInviteItem, UIBaseItem, mTeamHead, mTeamName, mTime, mBtnDesc, mBtnDescGray, mHeadBtn, mInviteBtn,
           mRedObj, mGrayObj)
    OPTIONAL_FIELDS(UI_Team3v3FriendInviteItem, mPlayerGid)
public:
    std::int64_t mPlayerGid = 0;

    void SetItem(const ArenaTeamFriendData& player);

    void Awake() override;

private:
    void OnInvite();
    void OnClickHead();

    Ref<UI_Team3v3TeamHead> mTeamHead;
    Ref<Text> mTeamName, mTime, mBtnDesc, mBtnDescGray;
    Ref<Button> mHeadBtn, mInviteBtn;
    Ref<Node> mRedObj;  // the button before an invitation
    Ref<Node> mGrayObj;  // the button after an invitation
};
