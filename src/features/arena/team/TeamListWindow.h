#pragma once
#include "features/arena/team/TeamHeads.h"
#include "ui/UIBaseForm.h"

struct ArenaTeam3V3TeamData;

// The teams of the arena, ten a page, for a player without one: to apply to, or to found another.
class UI_Team3v3HallTeamListPanel : public UIBaseForm {
    FIELDS(UI_Team3v3HallTeamListPanel, UIBaseForm, mLoopListView, CloseBtn, mCreateBtn, mInviteBtn, mPrePageBtn, mNextPageBtn, mCreateBtnDesc,
           mInviteBtnDesc, mPreBtnDesc, mNextBtnDesc, mTitle, mPageNum, mItemsRoot)
    OPTIONAL_FIELDS(UI_Team3v3HallTeamListPanel, mCurPage)
public:
    int mCurPage = 1;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    static constexpr int ItemsPrePageCount = 10;
    int MaxPage() const;
    void QuestTeams();
    void TurnTo(int page);
    void UpdateScrollData();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void ClickCreateBtn();
    void ClickInviteBtn();
    void ClickPrePage();
    void ClickNetPage();

    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn, mCreateBtn, mInviteBtn, mPrePageBtn, mNextPageBtn;
    Ref<Text> mCreateBtnDesc, mInviteBtnDesc, mPreBtnDesc, mNextBtnDesc, mTitle, mPageNum;
    Ref<Node> mItemsRoot;
};

class UI_Team3v3HallTeamListItem : public UIBaseItem {
    FIELDS(UI_Team3v3HallTeamListItem, UIBaseItem, mTeamHeads, mPowerLimit, mTeamName, mPower, mQuestDesc, mQuestDesc2, mPowerLimitDesc, mHeadBtn,
           mQuestBtn, mGrayObj, mRedObj)
    OPTIONAL_FIELDS(UI_Team3v3HallTeamListItem, mTeamGid)
public:
    std::int64_t mTeamGid = 0;

    void SetItem(const ArenaTeam3V3TeamData& team);

    void Awake() override;

private:
    void OnQuest();
    void OnClickHead();

    std::array<Ref<UI_Team3V3CamptainHead>, 3> mTeamHeads;
    Ref<Text> mPowerLimit, mTeamName, mPower, mQuestDesc, mQuestDesc2, mPowerLimitDesc;
    Ref<Button> mHeadBtn, mQuestBtn;
    Ref<Node> mGrayObj, mRedObj;  // the button after an application and before it
};
