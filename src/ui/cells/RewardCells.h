#pragma once
#include "ui/cells/UI_ItemCell.h"

// Things that can be won, with their amounts; a press describes one. What the item table does not know is left out.
void ShowReward(UI_ItemCell& cell, int item, std::int64_t amount);
// The other cells are hidden.
void ShowRewards(std::span<const Ref<UI_ItemCell>> cells, std::span<const int> ids, std::span<const int> amounts);
