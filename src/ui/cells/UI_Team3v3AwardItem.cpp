#include "ui/cells/UI_Team3v3AwardItem.h"

#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/cells/UI_Team3v3Item.h"

void UI_Team3v3AwardItem::SetItem(int _rankMin, int _rankMax, std::vector<int> _itemTabIds, std::vector<int> _itemNums) {
    HOTFIX(SetItem, _rankMin, _rankMax, _itemTabIds, _itemNums);
    ShowRanks({_rankMin, _rankMax, {}, {}}, 3);
    ShowRewards(mItems, _itemTabIds, _itemNums);
}

void UI_Team3v3AwardItem::SetItem1(int _rankMin, int _rankMax, std::vector<int> _itemTabIds, std::vector<int> _itemNums) {
    HOTFIX(SetItem1, _rankMin, _rankMax, _itemTabIds, _itemNums);
    ShowRanks({_rankMin, _rankMax, {}, {}}, 2);
    ShowRewards(mItems, _itemTabIds, _itemNums);
}

void UI_Team3v3AwardItem::ShowRankReward(const RankReward& band, int medals) {
    HOTFIX(ShowRankReward, band, medals);
    medals == 3 ? SetItem(band.first, band.last, band.ids, band.amounts)
                : SetItem1(band.first, band.last, band.ids, band.amounts);
}

void UI_Team3v3AwardItem::ShowRanks(const RankReward& band, int medals) {
    HOTFIX(ShowRanks, band, medals);
    mRank->SetActive(band.first > medals);
    mRank->text = band.Ranks();
    mRank1->SetActive(band.first == 1);
    mRank2->SetActive(band.first == 2);
    if (mRank3) mRank3->SetActive(medals > 2 && band.first == 3);
}
