#pragma once

// What the VIP window is to show anew: the first argument of UIManager::RefreshUIForms for VIP.
enum class RefreshVip { Level = 1, Goods };
