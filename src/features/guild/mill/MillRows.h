#pragma once
#include "ui/UIBaseItem.h"

struct GuildGiveMoneyRankData;
struct GuildMillTaskData;
class UI_GuildTaskPanel;

// An order for the mill. It can be upgraded until it is started. The rewards come automatically when its time is over.
class UI_GuildTaskItem : public UIBaseItem {
    FIELDS(UI_GuildTaskItem, UIBaseItem, mTaskIcon, mItems, mSlider, mTimerDesc, mUpTaskBtn, mGetTaskBtn, mBtnDesc, mPanel)
public:
    void SetItem(const GuildMillTaskData& task);

    void Awake() override;

private:
    void SetTime(std::int64_t seconds, std::int64_t id);
    void ShowState(bool running, float done, std::int64_t seconds);
    void ClickStartTask();
    void ClickUpTask();

    Ref<Image> mTaskIcon;
    std::array<Ref<UI_ItemCell>, 2> mItems;
    Ref<Slider> mSlider;
    Ref<Text> mTimerDesc, mBtnDesc;
    Ref<Button> mUpTaskBtn, mGetTaskBtn;
    Ref<UI_GuildTaskPanel> mPanel;
    std::int64_t mTaskGid = 0;
    std::int64_t mMaxSecond = 0;  // duration of the order
    int NeedDiamond = 0;  // price of an upgrade
    bool mHasLessMaxLevel = false;  // the order can be upgraded
};

// A member who has donated gold, in the ranking of the donors.
class UI_TaskGiveGoldRankItem : public UIBaseItem {
    FIELDS(UI_TaskGiveGoldRankItem, UIBaseItem, mHeadIcon, mFrameBk, mCamp, mLevel, mName, mRank, mRank1, mRank2, mRank3,
           mGiveMoneyNum, mType, mDesc)
public:
    void SetItemData(int rank, const GuildGiveMoneyRankData& giver);

    void Awake() override;

private:
    Ref<Image> mHeadIcon, mFrameBk, mCamp, mRank1, mRank2, mRank3;
    Ref<Text> mLevel, mName, mRank, mGiveMoneyNum, mType, mDesc;
};
