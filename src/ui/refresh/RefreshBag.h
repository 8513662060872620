#pragma once

// What the bag has to update: the first argument of UIManager::RefreshUIForms for Bag, followed by the item. Without arguments
// everything is updated.
enum class RefreshBag { ItemsRemoved = 2, Used };
