// Separate from PlayerData.cpp, because this description alone takes the compiler half a minute.
#include "data/PlayerData.h"

DESCRIBED_HERE(PlayerData)
