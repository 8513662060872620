#pragma once
#include "ui/UIBaseItem.h"
#include "ui/cells/RankReward.h"

class UI_Team3v3Item;

// The season rewards for a range of ranks, in the lists of arenas and guild wars.
class UI_Team3v3AwardItem : public UIBaseItem {
    FIELDS(UI_Team3v3AwardItem, UIBaseItem, mItems, mRank, mRank1, mRank2)
    OPTIONAL_FIELDS(UI_Team3v3AwardItem, mRank3)
public:
    void SetItem(int _rankMin, int _rankMax, std::vector<int> _itemTabIds, std::vector<int> _itemNums);
    void SetItem1(int _rankMin, int _rankMax, std::vector<int> _itemTabIds, std::vector<int> _itemNums);  // only two medals

    void ShowRankReward(const RankReward& reward, int medals = 3);

private:
    void ShowRanks(const RankReward& reward, int medals);

    std::array<Ref<UI_Team3v3Item>, 5> mItems;
    Ref<Text> mRank;
    Ref<Image> mRank1, mRank2, mRank3;
};
