// Apart from PlayerData.cpp, because the compiler needs half a minute for the description of all that it leads to.
#include "data/PlayerData.h"

DESCRIBED_HERE(PlayerData)
