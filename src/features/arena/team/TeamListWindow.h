#pragma once
#include "features/arena/ArenaListWindow.h"
#include "features/arena/team/TeamHeads.h"

struct ArenaTeam3V3TeamData;

// The teams of the arena, ten per page, for players without a team. They can apply to several teams, or create their own. Once
// the player belongs to a team, its window replaces this one.
class UI_Team3v3HallTeamListPanel : public UI_ArenaListPanel {
    FIELDS(UI_Team3v3HallTeamListPanel, UI_ArenaListPanel, mCreateBtn, mInviteBtn, mPrePageBtn, mNextPageBtn, mCreateBtnDesc,
           mInviteBtnDesc, mPreBtnDesc, mNextBtnDesc, mPageNum)
    OPTIONAL_FIELDS(UI_Team3v3HallTeamListPanel, mCurPage)
public:
    int mCurPage = 1;

    UI_Team3v3HallTeamListPanel();
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnUpdate() override;

private:
    static constexpr int ItemsPrePageCount = 10;

    int MaxPage() const;
    void QuestList() override;
    void ShowPage(int page);
    Ref<Component> OnGetItemByIndex(LoopList& list, int index) override;
    void ClickCreateBtn();
    void ClickInviteBtn();
    void ClickPrePage();
    void ClickNetPage();

    Ref<Button> mCreateBtn, mInviteBtn, mPrePageBtn, mNextPageBtn;
    Ref<Text> mCreateBtnDesc, mInviteBtnDesc, mPreBtnDesc, mNextBtnDesc, mPageNum;
};

// A team in the list, with a button to apply to it.
class UI_Team3v3HallTeamListItem : public UIBaseItem {
    FIELDS(UI_Team3v3HallTeamListItem, UIBaseItem, mTeamHeads, mPowerLimit, mTeamName, mPower, mQuestDesc, mQuestDesc2,
           mPowerLimitDesc, mHeadBtn, mQuestBtn, mGrayObj, mRedObj)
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
    Ref<Node> mRedObj;  // the button before an application
    Ref<Node> mGrayObj;  // the button after an application
};
