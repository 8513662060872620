#pragma once
#include "ui/cells/UI_ItemCell.h"

// Shows a reward with its amount. A click opens its description. The cell is hidden if the item table lacks the item.
void ShowReward(UI_ItemCell& cell, int item, std::int64_t amount);
// Shows one reward per cell and hides the remaining cells.
void ShowRewards(std::span<const Ref<UI_ItemCell>> cells, std::span<const int> ids, std::span<const int> amounts);
