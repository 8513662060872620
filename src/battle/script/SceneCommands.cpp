/*
 * Passes scene effects to the active controllers and round information to the parser. Where
 * BattleController or SoundManager has no active instance, the effect is skipped and the command
 * still finishes, so the script goes on.
 */
#include "battle/script/SceneCommands.h"

#include "battle/BattleController.h"
#include "core/SoundManager.h"

void BackgroundMask::DoOnFirst() {
    HOTFIX(DoOnFirst);
    if (BattleController::Active) BattleController::Active->BackgroundMaskFade(_targetAlpha, _duration);
}

void ShakeCamera::DoOnFirst() {
    HOTFIX(DoOnFirst);
    if (BattleController::Active) BattleController::Active->ShakeCamera(_time, _power);
}

void PlaySoundEffect::DoOnFirst() {
    HOTFIX(DoOnFirst);
    if (SoundManager::Active) SoundManager::Active->PlaySoundEffect(_name, false, false);
}

void SetWhoRound::DoOnFirst() {
    HOTFIX(DoOnFirst);
    _parser->WhoAttackRound = _who;
}

void ShowRound::DoOnFirst() {
    HOTFIX(DoOnFirst);
    _parser->SetNumberOfRounds(_round);
}

void ShowPetMp::DoOnFirst() {
    HOTFIX(DoOnFirst);
    _parser->SetPetMp(_mp);
}
