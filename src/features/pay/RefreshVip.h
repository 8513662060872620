#pragma once

// What the VIP window is to refresh: the first argument of UIManager::RefreshUIForms for VIP.
enum class RefreshVip { Level = 1, Goods };
