#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_Team3V3CamptainHead;
class UI_Team3v3AddTeamItem;
struct ArenaTeamHeadData;

// The window of the player's own team. The captain can invite members, register the team for the season, and dissolve it. Closes
// when the player no longer has a team.
class UI_Team3v3AddTeamPanel : public UIBaseForm {
    FIELDS(UI_Team3v3AddTeamPanel, UIBaseForm, CloseBtn, mDismissBtn, mQuestBtn, mSubmissBtn, mTitle, mTeamName, mTeamId,
           mTeamPower, mDismissDesc, mQuestDesc, mSubmissionDesc, mItems, mLess3Obj, mMore3Obj)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnUpdate() override;

private:
    void SetWinUI();
    void ClickDismiss();
    void ClickQuest();
    void ClickSubmiss();

    Ref<Button> CloseBtn, mDismissBtn, mQuestBtn, mSubmissBtn;
    Ref<Text> mTitle, mTeamName, mTeamId, mTeamPower, mDismissDesc, mQuestDesc, mSubmissionDesc;
    std::array<Ref<UI_Team3v3AddTeamItem>, 3> mItems;
    Ref<Node> mLess3Obj;  // the captain's buttons
    Ref<Node> mMore3Obj;  // the captain's buttons that need a complete team
};

// A place in the team. A click on a member opens the player's card; for a free place the captain can invite a friend.
class UI_Team3v3AddTeamItem : public UIBaseItem {
    FIELDS(UI_Team3v3AddTeamItem, UIBaseItem, mWaitDesc, mTeamName, mPower, mAddBtn, mHeadBtn, mHead, mHasTeamObj, mNoTeamObj)
    OPTIONAL_FIELDS(UI_Team3v3AddTeamItem, mPlayerGid)
public:
    std::int64_t mPlayerGid = 0;  // 0: a free place

    void SetItem(const ArenaTeamHeadData& member, bool isCaptain);

    void Awake() override;

private:
    void OnClickAdd();
    void OnClickHead();

    Ref<Text> mWaitDesc, mTeamName, mPower;
    Ref<Button> mAddBtn, mHeadBtn;
    Ref<UI_Team3V3CamptainHead> mHead;
    Ref<Node> mHasTeamObj, mNoTeamObj;
};
