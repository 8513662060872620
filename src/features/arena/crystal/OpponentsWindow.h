#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_CrystalArenaEnemyWin;
struct CrystalArenaRandomEnemyData;

// The window with the opponents that the server has chosen for the player.
class UI_CrystalArenaEnemyPanel : public UIBaseForm {
    FIELDS(UI_CrystalArenaEnemyPanel, UIBaseForm, mTitleDesc, mRuleDesc, mRefreshBtnDesc, mPointDeSC, mMainWin)
public:
    void QuestData();

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    Ref<Text> mTitleDesc, mRuleDesc, mRefreshBtnDesc, mPointDeSC;
    Ref<UI_CrystalArenaEnemyWin> mMainWin;
};

// The content of the opponents' window.
class UI_CrystalArenaEnemyWin : public Component {
    FIELDS(UI_CrystalArenaEnemyWin, Component, mLoopListView, CloseBtn, mRefreshBtn, mMyPower, mMyPoint, mItemsRoot, mPanel)
public:
    void OpenWin();
    void HideItems();
    void UpdatePower();
    void UpdateStanding();

    void Awake() override;

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void CloseWin();

    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn, mRefreshBtn;
    Ref<Text> mMyPower, mMyPoint;
    Ref<Node> mItemsRoot;
    Ref<UI_CrystalArenaEnemyPanel> mPanel;
};

// An opponent, with the price of a fight.
class UI_CrystalArenaEnemyItem : public UIBaseItem {
    FIELDS(UI_CrystalArenaEnemyItem, UIBaseItem, mHeadIcon, mFrameBK, mCampIcon, mLevel, mName, mPower, mPoint, mCostNum,
           mPointDesc, mBattleBtnDesc, mBattleBtn, mHeadBtn)
    OPTIONAL_FIELDS(UI_CrystalArenaEnemyItem, PlayerGuid, NeedTicketNum)
public:
    void SetItem(const CrystalArenaRandomEnemyData& enemy);

    void Awake() override;

private:
    void ClickBattleBtn();
    void ClickHeadBtn();

    Ref<Image> mHeadIcon, mFrameBK, mCampIcon;
    Ref<Text> mLevel, mName, mPower, mPoint, mCostNum, mPointDesc, mBattleBtnDesc;
    Ref<Button> mBattleBtn, mHeadBtn;
    std::int64_t PlayerGuid = 0;
    std::int64_t NeedTicketNum = 0;  // the price in tickets; 0: free
};
