/*
 * Fills a row of a rank reward list with the rank, as a picture or as text, and up to five item
 * cells. ShowRankReward chooses a setter by the number of medals, and both setters go through
 * ShowRanks and ShowRewards.
 */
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

void UI_Team3v3AwardItem::ShowRankReward(const RankReward& reward, int medals) {
    HOTFIX(ShowRankReward, reward, medals);
    if (medals == 3) SetItem(reward.first, reward.last, reward.ids, reward.amounts);
    else SetItem1(reward.first, reward.last, reward.ids, reward.amounts);
}

void UI_Team3v3AwardItem::ShowRanks(const RankReward& reward, int medals) {
    HOTFIX(ShowRanks, reward, medals);
    // The first rank of the range decides. With three medals, rank 3 gets a picture and rank 4
    // gets the text; with two, rank 3 already gets the text.
    mRank->SetActive(reward.first > medals);
    mRank->text = reward.Ranks();
    mRank1->SetActive(reward.first == 1);
    mRank2->SetActive(reward.first == 2);
    if (mRank3) mRank3->SetActive(medals > 2 && reward.first == 3);
}
