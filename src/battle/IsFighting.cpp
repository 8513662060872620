/*
 * Asks the active LoadScene, so without one the answer is false.
 */
#include "battle/IsFighting.h"

#include "loading/LoadScene.h"

bool IsFighting() {
    const Ref<LoadScene> scenes = LoadScene::Active;
    return scenes && (scenes->TargetScene() == "BattleFeild" || scenes->CurScene() == "BattleFeild");
}
