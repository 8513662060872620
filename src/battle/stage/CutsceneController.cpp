/*
 * Times the removal of the effect by its cutscene and marks the cutscene's events with SteamCode.
 */
#include "battle/stage/CutsceneController.h"

#include "battle/Actor.h"
#include "battle/BattleStage.h"
#include "hotpatch/Hotfix.h"
#include "platform/motion/Clip.h"

void CutsceneController::Start() {
    HOTFIX(Start);
    _actor = node().Get<Actor>();
    if (!Cutscene) return;
    Cutscene->Play();
    // Length 3 at speed 2 gives 1.5; a speed of 0 sets no end.
    if (Cutscene->speed > 0) node().DestroyAfter(Cutscene->Length() / Cutscene->speed);
}

void CutsceneController::onDeal(std::string value) {
    HOTFIX(onDeal, value);
    // With SteamCode 5, "hit" becomes "5.hit".
    if (_actor && _actor->Stage) _actor->Stage->AddSkillEvent(_actor, std::to_string(SteamCode) + "." + value);
}
