#pragma once
#include <string>
#include <vector>

#include "platform/base/Routine.h"

// Loads the tables, in the sets that the start of the game needs one after the other.
class TableManager {
public:
    static inline bool s_bFinish = false;  // all tables are loaded, so the player may enter the game
    static inline std::vector<std::string> s_failed;  // errors of the last set, one for each table that failed

    static Routine FirstLoadTables();  // the tables for the login window, unless they are loaded already
    static Routine LoadLangTables();  // after a change of language
    static Routine LoadTables();  // the tables for the game; if one fails, s_bFinish stays false and the call can be repeated
    static void LoadHotPatchTable();  // lets a patch load its own tables
};
