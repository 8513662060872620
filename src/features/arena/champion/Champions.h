#pragma once
#include <cstdint>

// What can be done about another champion, from the lists that name one.
void AttackChampion(std::int64_t gid);  // with three teams; offers tickets when they are too few
void AskForDefence(std::int64_t gid);  // shows his teams
