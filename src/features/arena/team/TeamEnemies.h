#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_Team3v3TeamHead;
struct ArenaTeam3v3RandomEnemyData;

enum class SkipBattle_State { None, Play, Skip };

// The window with opponents for the player's team. The server sends them in batches, of which each page shows three. After a
// fight the window turns to the next page.
class UI_Team3v3EnemyTeamsPanel : public UIBaseForm {
    FIELDS(UI_Team3v3EnemyTeamsPanel, UIBaseForm, mLoopListView, CloseBtn, mRefreshBtn, mSkipBattleBtn, mSkipBattleDesc,
           mPhysicResetDesc, mRefreshBtnDesc, mTitle, mPower, mPhysic, mTime, mItemsRoot, mSelectedIcon)
    OPTIONAL_FIELDS(UI_Team3v3EnemyTeamsPanel, mBattleState)
public:
    SkipBattle_State mBattleState = SkipBattle_State::None;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    void ShowNextPage();
    void UpdateScrollData();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void SetTime();
    void SetPowerPhysic();
    void UpdateSkipUI();
    void ClickRefreshBtn();
    void ClickSkipBtn();
    void QuestData();
    void QuestRankData();
    void CloseWin();

    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn, mRefreshBtn, mSkipBattleBtn;
    Ref<Text> mSkipBattleDesc, mPhysicResetDesc, mRefreshBtnDesc, mTitle, mPower, mPhysic, mTime;
    Ref<Node> mItemsRoot;
    Ref<Image> mSelectedIcon;
};

// An opposing team. A click on its heads shows the line-ups.
class UI_Team3v3EnemyTeamsItem : public UIBaseItem {
    FIELDS(UI_Team3v3EnemyTeamsItem, UIBaseItem, mTeamHeads, mPoint, mTeamName, mPower, mServerName, mBattleDesc, mPointDesc,
           mHeadBtn, mBattleBtn)
public:
    void SetItem(const ArenaTeam3v3RandomEnemyData& enemy);

    void Awake() override;

private:
    void OnClickHead();
    void OnClickBattle();

    std::array<Ref<UI_Team3v3TeamHead>, 3> mTeamHeads;
    Ref<Text> mPoint, mTeamName, mPower, mServerName, mBattleDesc, mPointDesc;
    Ref<Button> mHeadBtn, mBattleBtn;
    std::int64_t mTeamGid = 0;
};
