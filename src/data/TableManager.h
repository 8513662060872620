#pragma once
#include <string>
#include <vector>

#include "platform/base/Routine.h"

// The sets of tables that the start of the game loads.
class TableManager {
public:
    static inline bool s_bFinish = false;  // all tables are there: the game server may be entered
    static inline std::vector<std::string> s_failed;  // of the last set: each table that did not come, and why

    static Routine FirstLoadTables();  // what the login window needs, once
    static Routine LoadLangTables();  // after a change of language
    static Routine LoadTables();  // all; leaves s_bFinish false when one fails, and may be run again then
    static void LoadHotPatchTable();  // lets a patch add its own
};
