#pragma once

// What the bag is to do: the first argument of UIManager::RefreshUIForms for Bag, before the item that it is about. Without
// one it begins anew.
enum class RefreshBag { Sold = 2, Used };
