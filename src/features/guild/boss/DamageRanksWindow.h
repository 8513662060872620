/*
 * Declares the window with a boss's damage ranking and the row for one member. The window requests
 * the ranking when it is opened and again after a reconnect, and GetRank builds the rows once the
 * data is there.
 */
#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

struct GuildBossAtkRankData;

// The damage ranking of a boss that has been beaten, with each member's rewards.
class UI_GuildBossCardAtkAwardPanel : public UIBaseForm {
    FIELDS(UI_GuildBossCardAtkAwardPanel, UIBaseForm, mItemsRootObj, mMemberLoopListView, mCloseBtn, mTitleDesc, mDesc1, mDesc2,
           mDesc3)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    Ref<Component> GetRank(LoopList& list, int index);

    Ref<Node> mItemsRootObj;
    Ref<LoopList> mMemberLoopListView;
    Ref<Button> mCloseBtn;
    Ref<Text> mTitleDesc, mDesc1, mDesc2, mDesc3;
};

// One member's place in the ranking. It doesn't look up the other members: the highest damage,
// which scales its bar, is passed in with the record.
class UI_GuildBossCardAtkAwardRank : public UIBaseItem {
    FIELDS(UI_GuildBossCardAtkAwardRank, UIBaseItem, mHeadIcon, mFrameBk, mCamp, AtkSlider, AtkValDesc, mName, mRankIcon1,
           mRankIcon2, mRankIcon3, mRank, mItems)
public:
    void SetItem(int rank, const GuildBossAtkRankData& member, std::int64_t highest);

private:
    Ref<Image> mHeadIcon, mFrameBk, mCamp, mRankIcon1, mRankIcon2, mRankIcon3;
    Ref<Slider> AtkSlider;
    Ref<Text> AtkValDesc, mName, mRank;
    std::array<Ref<UI_ItemCell>, 2> mItems;
};
