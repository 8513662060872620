#include "ui/cells/UI_Team3v3AwardItem.h"

#include "data/TableWrapper.h"
#include "data/tables/RewardTables.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/cells/UI_Team3v3Item.h"

static const auto& Table() { return *TableWrapper<PvpEndDropData>::Instance; }

std::vector<int> SeasonAwards(int type) {
    std::vector<int> ids;
    for (const PvpEndDropData& band : Table().GetDictionary())
        if (band.Type == type) ids.push_back(band._id);
    std::ranges::sort(ids);
    return ids;
}

void UI_Team3v3AwardItem::SetItem(int _rankMin, int _rankMax, std::vector<int> _itemTabIds, std::vector<int> _itemNums) {
    HOTFIX(SetItem, _rankMin, _rankMax, _itemTabIds, _itemNums);
    ShowRanks(_rankMin, _rankMax, 3);
    ShowRewards(mItems, _itemTabIds, _itemNums);
}
void UI_Team3v3AwardItem::SetItem1(int _rankMin, int _rankMax, std::vector<int> _itemTabIds, std::vector<int> _itemNums) {
    HOTFIX(SetItem1, _rankMin, _rankMax, _itemTabIds, _itemNums);
    ShowRanks(_rankMin, _rankMax, 2);
    ShowRewards(mItems, _itemTabIds, _itemNums);
}
void UI_Team3v3AwardItem::ShowBand(int id, int medals) {
    HOTFIX(ShowBand, id, medals);
    auto band = Table().GetData(id);
    std::vector<int> ids, amounts;
    for (const auto& item : band->Item) ids.push_back(item.ItemId), amounts.push_back(item.Num);
    medals == 3 ? SetItem(band->RankMin, band->RankMax, ids, amounts) : SetItem1(band->RankMin, band->RankMax, ids, amounts);
}
void UI_Team3v3AwardItem::ShowRanks(int first, int last, int medals) {
    HOTFIX(ShowRanks, first, last, medals);
    mRank->SetActive(first > medals);
    mRank->text = std::to_string(first) + (first == last ? "" : "-" + std::to_string(last));
    mRank1->SetActive(first == 1);
    mRank2->SetActive(first == 2);
    if (mRank3) mRank3->SetActive(medals > 2 && first == 3);
}
