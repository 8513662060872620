#pragma once

// What the VIP window has to update: the first argument of UIManager::RefreshUIForms for VIP.
enum class RefreshVip { Level = 1, Goods };
