#pragma once

// What the crystal window has to update: the first argument of UIManager::RefreshUIForms for Crystal.
enum class RefreshCrystal {
    LevelUp = 1,
    Conversion,  // followed by the offered crystal, and the type and value of its random attribute
    Saved,  // the offered crystal was saved, or a guild bonus has changed
    Record,  // heroes' attributes have changed
    GoldTaken = 9
};
