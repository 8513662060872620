#pragma once

// What the bag is to do: the first argument of UIManager::RefreshUIForms for Bag, before the item that it is about. Without
// one it begins anew. `NewCounts` is also for the other windows with the player's items: what was chosen there stays.
enum class RefreshBag { Sold = 2, Used, RedPoint = 99, NewCounts };
