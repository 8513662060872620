/*
 * Fills two reward cells, pairing each cell with the id and amount at the same index.
 */
#include "features/guild/boss/BossRewards.h"

#include "ui/cells/RewardCells.h"

void ShowRewards(const std::array<Ref<UI_ItemCell>, 2>& cells, const TwoItems& items) {
    for (std::size_t i = 0; i < cells.size(); ++i) ShowReward(*cells[i], items[i].first, items[i].second);
}
