#pragma once
#include "core/json/JsonData.h"
#include "data/records/BattleRecords.h"
#include "platform/scene/Component.h"

// Plays the report of a fight in the battle scene. Whoever starts a fight says here what is to be played, before the scene is
// there; the result window reads it after the fight.
class BattleController : public Component {
    FIELDS(BattleController, Component)
public:
    static inline Ref<BattleController> Active;  // while the battle scene is open
    static inline JsonDoc BattleReportJsonData;
    static inline int MapId = -1;  // MapDesData
    static inline ::FightType FightType{};
};
