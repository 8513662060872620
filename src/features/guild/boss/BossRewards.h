#pragma once
#include "ui/cells/UI_ItemCell.h"

// Two things that a fight with the boss brings; a press describes them. Without a row in the item table a cell stays hidden.
using TwoItems = std::array<std::pair<int, int>, 2>;  // ids and amounts
void ShowRewards(const std::array<Ref<UI_ItemCell>, 2>& cells, const TwoItems& items);
