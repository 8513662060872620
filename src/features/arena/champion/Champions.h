#pragma once
#include <cstdint>

enum class WinType_Champion;

// What can be done about another champion, from the lists that name one.
void AttackChampion(std::int64_t gid);  // with three teams; offers tickets when they are too few
void AskForDefence(std::int64_t gid);  // shows his teams

// For a window that opens: whether a click has opened it. Otherwise it comes back after a fight, and is refreshed with 99 once
// it is its turn: these windows ask for their data one after the other.
bool IsOpenedByClick(WinType_Champion window);
