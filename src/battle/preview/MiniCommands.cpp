/*
 * Preview variants of script commands: animations start directly and events match from any sender.
 * Spawning reports itself finished only when the controller's routine is done.
 */
#include "battle/preview/MiniCommands.h"

#include "battle/Actor.h"
#include "battle/preview/MiniBattleController.h"

void MiniPlayAnimation::DoOnFirst() {
    HOTFIX(DoOnFirst);
    Play(*_actorAssistant.GetActor());
}

bool MiniCheckEvent::IsFrom(Ref<Actor> sender) {
    HOTFIX(IsFrom, sender);
    return true;
}

void MiniHandleDeath::DoOnFirst() {
    HOTFIX(DoOnFirst);
    Ref<Actor> actor = _actorAssistant.GetActor();
    // No handle is kept here, so LoadHandlingHits adds a WaitSecond after this command.
    actor->StartRoutine(actor->MiniHandleDeathWithIdleness());
}

void MiniInitActor::DoOnFirst() {
    HOTFIX(DoOnFirst);
    MiniBattleController& battle = *MiniBattleController::Active;
    m_spawning = battle.StartRoutine(battle.DynamicInitActor());
}

bool MiniInitActor::IsFinished(std::vector<SkillEvent>& events) {
    HOTFIX(IsFinished, events);
    return m_spawning.Done();
}
