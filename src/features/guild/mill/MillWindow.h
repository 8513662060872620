#pragma once
#include "ui/UIBaseForm.h"

struct GuildMillUpData;
class UI_GuildTabs;

// The guild's mill, in three tabs: the player's orders (UI_GuildTaskItem), the mill itself, which levels up with the gold that
// members donate, and the ranking of the donors.
class UI_GuildTaskPanel : public UIBaseForm {
    FIELDS(UI_GuildTaskPanel, UIBaseForm, mTaskObj, mLevelUpObj, mRankObj, mTitleDesc, mTaskLoopListView, mTaskItemsRoot,
           mTaskNumDesc, mTaskRefrshTime, mGetNewTaskBtn, mRefreshBtnIcon, mCurLevel, mNextLevel, mCurAttr, mNextAttr, mCurIcon,
           mNextIcon, mMillCur, mMillNext, mArrowRT, mGiveGoldSlider, mGiveGoldNumDesc, mOwnerGold, mGiveOne, mGiveTen, mOnceNum,
           mTenNum, mRankLoopListView, mRankItemsRoot, mAwardObj, m_ItemCellList, mAwardTitleDesc, mCloseAwardDesc,
           mAwardCloseBtn, mCloseBtn, mCloseBtn2, mDesc1, mDesc2, mDesc3, mTagController)
public:
    enum Tab { Orders, Mill, Ranking };
    void ClickToggle(int tab);
    void OnOrderTimer(std::int64_t task, bool done);  // requests the new orders once when one is done

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnReconnect() override;

private:
    void RequestOrders();
    void ShowOrders();
    Ref<Component> GetOrder(LoopList& list, int index);
    void ShowTime(std::int64_t seconds);  // until new orders can be requested
    void ShowRewards();  // of finished orders, once
    void SetMillUpInfo();
    void ShowNextLevel(const GuildMillUpData& level, int number);
    void ShowRanks();
    Ref<Component> GetRank(LoopList& list, int index);
    void ClickGetNewTask();
    void Donate(int type, std::int64_t gold);
    void ClosePanel();

    Ref<Node> mTaskObj, mLevelUpObj, mRankObj, mTaskItemsRoot, mRankItemsRoot, mAwardObj, mMillCur, mMillNext, mArrowRT;
    Ref<LoopList> mTaskLoopListView, mRankLoopListView;
    Ref<Text> mTitleDesc, mTaskNumDesc, mTaskRefrshTime, mCurLevel, mNextLevel, mCurAttr, mNextAttr, mGiveGoldNumDesc, mOwnerGold,
        mOnceNum, mTenNum, mAwardTitleDesc, mCloseAwardDesc, mDesc1, mDesc2, mDesc3;
    Ref<Image> mRefreshBtnIcon, mCurIcon, mNextIcon;
    Ref<Button> mGetNewTaskBtn, mGiveOne, mGiveTen, mAwardCloseBtn, mCloseBtn, mCloseBtn2;
    Ref<Slider> mGiveGoldSlider;
    std::vector<Ref<UI_ItemCell>> m_ItemCellList;
    Ref<UI_GuildTabs> mTagController;
    std::set<std::int64_t> m_requestedOrders;  // finished orders, for which new ones have been requested
};
