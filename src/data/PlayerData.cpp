#include "data/PlayerData.h"

#include "hotpatch/Hotfix.h"

PlayerData::PlayerData() { HOTFIX_CTOR(); }
void PlayerData::tick() {
    HOTFIX(tick);
    m_TimerManager.tick();
}
