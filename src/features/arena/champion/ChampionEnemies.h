#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_ChampionArenaEnemyItem;
struct ChampionArenaRandomEnemyData;

// The window with opponents in the champions' arena. The server sends them in batches, of which each page shows three.
class UI_ChampionArenaEnemyPanel : public UIBaseForm {
    FIELDS(UI_ChampionArenaEnemyPanel, UIBaseForm, CloseBtn, mRefreshBtn, mRefreshBtnDesc, mTitle, mPower, mItemsObj, mEnemyItems)
    OPTIONAL_FIELDS(UI_ChampionArenaEnemyPanel, mAfterFightDealing)
public:
    bool mAfterFightDealing = false;  // the window is being refreshed after a fight

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;
    void OnClose() override;

private:
    void SetPower();
    void UpdateUIData();
    void FinishDealing();
    void ClickRefreshBtn();
    void QuestData();

    Ref<Button> CloseBtn, mRefreshBtn;
    Ref<Text> mRefreshBtnDesc, mTitle, mPower;
    Ref<Node> mItemsObj;
    std::array<Ref<UI_ChampionArenaEnemyItem>, 3> mEnemyItems;
};

// An opponent. A click on the head shows the defending teams.
class UI_ChampionArenaEnemyItem : public UIBaseItem {
    FIELDS(UI_ChampionArenaEnemyItem, UIBaseItem, mHeadIcon, mFrameBK, mCampIcon, mLevel, mName, mPower, mPoint, mCostNum,
           mPointDesc, mBattleBtnDesc, mServerName, mBattleBtn, mHeadBtn, mRoot)
public:
    void SetItem(Shared<ChampionArenaRandomEnemyData> enemy);  // null hides the cell

    void Awake() override;

private:
    void ClickBattleBtn();
    void ClickHeadBtn();

    Ref<Image> mHeadIcon, mFrameBK, mCampIcon;
    Ref<Text> mLevel, mName, mPower, mPoint, mCostNum, mPointDesc, mBattleBtnDesc, mServerName;
    Ref<Button> mBattleBtn, mHeadBtn;
    Ref<Node> mRoot;
    std::int64_t PlayerGuid = 0;
};
