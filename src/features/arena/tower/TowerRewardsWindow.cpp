/*
 * Lists the tower floors that are flagged for display, each with up to three rewards. FindFloors
 * collects the floor numbers once, and each row then looks up its floor in the table by way of
 * that list. Opening the window scrolls to the reward that the player is heading for, and SetItem
 * compares each floor with the player's own to mark what has been passed.
 */
#include "features/arena/tower/TowerRewardsWindow.h"

#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/StageTables.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "ui/cells/UI_Team3v3Item.h"

static int Floor() { return Player().mTowerFloor; }

// ---- The list
UI_ClimbAwardPanel::UI_ClimbAwardPanel() : UI_ArenaListPanel(5017) {
    m_needAnimation = true;
    HOTFIX_CTOR();
}

void UI_ClimbAwardPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    constexpr int kFloorsPerReward = 5;
    // The table is scanned only the first time; later openings reuse the floors already found.
    if (AwardTableKeys.empty()) FindFloors();
    ShowList(AwardTableKeys.size());
    // Assumes one listed floor in every five. On floor 13, (13 - 1) / 5 gives row 2, which is
    // floor 15 if the list runs 5, 10, 15. Floor 5 still gives row 0, because its reward has yet
    // to be won.
    mLoopListView->MoveTo(std::max(0, (Floor() - 1) / kFloorsPerReward));
}

void UI_ClimbAwardPanel::FindFloors() {
    HOTFIX(FindFloors);
    for (const TowerData& row : TableWrapper<TowerData>::Instance->GetDictionary())
        if (row.IsShowAward == 1) AwardTableKeys.push_back(row.ID);
    // Rows are scrolled to by position, so the floors have to ascend, whatever order the
    // dictionary yields.
    std::ranges::sort(AwardTableKeys);
}

Ref<Component> UI_ClimbAwardPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    constexpr int kGold = 1;  // an item id, like the next one
    constexpr int kStone = 7;
    auto floor = TableWrapper<TowerData>::Instance->GetData(AwardTableKeys.at(static_cast<std::size_t>(index)));
    if (!floor) return {};
    std::vector<int> ids, amounts;
    for (auto [id, amount] :
         {std::pair(kGold, floor->Gold), std::pair(kStone, floor->Stone), std::pair(floor->ItemId, floor->Number)}) {
        // Skips both values together, so ids and amounts stay in step. With 500 gold, no stone and
        // no item, the row gets ids {1} and amounts {500}.
        if (id < 1 || amount < 1) continue;
        ids.push_back(id);
        amounts.push_back(amount);
    }
    auto row = list.NewRow<UI_ClimbAwardItem>("ClimbAwardItem");
    row->SetItem(floor->ID, ids, amounts);
    return row;
}

// ---- A floor
void UI_ClimbAwardItem::SetItem(int floor, std::vector<int> itemTabIds, std::vector<int> itemNums) {
    HOTFIX(SetItem, floor, itemTabIds, itemNums);
    // The player's floor is the next one to fight, so floor 10 counts as passed only from 11 on.
    const bool passed = Floor() > floor;
    mRank->text = std::to_string(floor);
    mFinishBg->SetActive(passed);
    mBg->SetActive(passed);
    ShowRewards(mItems, itemTabIds, itemNums);
}
