#pragma once
#include "ui/UIBaseForm.h"

class UI_Team3v3Item;

// The floors that bring something special, those already passed marked.
class UI_ClimbAwardPanel : public UIBaseForm {
    FIELDS(UI_ClimbAwardPanel, UIBaseForm, mLoopListView, CloseBtn, mTitle, mItemsRoot)
    OPTIONAL_FIELDS(UI_ClimbAwardPanel, AwardTableKeys)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void FindFloors();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void CloseWin();

    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn;
    Ref<Text> mTitle;
    Ref<Node> mItemsRoot;
    std::vector<int> AwardTableKeys;
};
class UI_ClimbAwardItem : public Component {
    FIELDS(UI_ClimbAwardItem, Component, mItems, mRank, mFinishBg, mBg)
public:
    void SetItem(int rank, std::vector<int> itemTabIds, std::vector<int> itemNums);

private:
    std::array<Ref<UI_Team3v3Item>, 3> mItems;
    Ref<Text> mRank;
    Ref<Image> mFinishBg, mBg;
};
