#pragma once

// What the crystal window is to do: the first argument of UIManager::RefreshUIForms for Crystal. It always shows anew what the
// player has.
enum class RefreshCrystal {
    LevelUp = 1,
    Conversion,  // the crystal offered, the type and value of its random attribute
    Saved,  // the offer, or a guild's bonus has changed
    Record,  // heroes' values have come anew
    GoldTaken = 9
};
