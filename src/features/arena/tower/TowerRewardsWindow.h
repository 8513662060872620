#pragma once
#include "features/arena/ArenaListWindow.h"

class UI_Team3v3Item;

// The list of floors with special rewards. The floors already passed are marked.
class UI_ClimbAwardPanel : public UI_ArenaListPanel {
    FIELDS(UI_ClimbAwardPanel, UI_ArenaListPanel)
    OPTIONAL_FIELDS(UI_ClimbAwardPanel, AwardTableKeys)
public:
    UI_ClimbAwardPanel();
    void OnInitedData(const Args& data) override;

private:
    void FindFloors();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index) override;

    std::vector<int> AwardTableKeys;  // the listed floors
};

// A floor with its rewards.
class UI_ClimbAwardItem : public Component {
    FIELDS(UI_ClimbAwardItem, Component, mItems, mRank, mFinishBg, mBg)
public:
    void SetItem(int floor, std::vector<int> itemTabIds, std::vector<int> itemNums);

private:
    std::array<Ref<UI_Team3v3Item>, 3> mItems;
    Ref<Text> mRank;
    Ref<Image> mFinishBg, mBg;
};
