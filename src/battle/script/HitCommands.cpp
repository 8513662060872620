/*
 * Applies the outcome of a hit to an actor. Each command acts once, in DoOnFirst, and keeps the
 * inherited IsFinished, so several of them queued in one list run in the same frame, in the order
 * in which they were added. The actor is looked up through _actorAssistant when the command runs,
 * not when it is created, so a command can be queued for an actor that appears later.
 */
#include "battle/script/HitCommands.h"

#include "battle/Actor.h"
#include "battle/BattleController.h"
#include "battle/BattleReport.h"
#include "battle/actor/HealthController.h"
#include "battle/actor/HudController.h"
#include "battle/actor/RenderController.h"
#include "battle/hud/UI_PopupNumberManager.h"

void PopupNumbers::DoOnFirst() {
    HOTFIX(DoOnFirst);
    Ref<Actor> actor = _actorAssistant.GetActor();
    UI_PopupNumberManager& popups = *UI_PopupNumberManager::Active;
    switch (_type) {
        case EType::Block: return popups.AddPopupText(actor, {}, PopupNumberType::Block, 0);
        case EType::Miss: return popups.AddPopupText(actor, {}, PopupNumberType::Miss, 0);
        case EType::Cure: return popups.AddPopupNumber(actor, _value, PopupNumberType::Cure);
        case EType::Damage:
            // Damage is shown as a negative number, so 120 becomes -120, while Cure passes its
            // value unchanged. Widening before the negation keeps the smallest int from
            // overflowing.
            popups.AddPopupNumber(actor, -std::int64_t{_value},
                                  _critical ? PopupNumberType::CritDamage : PopupNumberType::Damage);
            if (_critical) BattleController::Active->DefaultShakeCamera();
    }
}

SetBuff::SetBuff(ActorAssistant actor, const JsonData& buffs) : ActorCommand(std::move(actor)) {
    // An entry without "val" gets BuffInfo::miss as its value.
    for (const JsonData& buff : buffs) _buffInfos.push_back({buff["id"], ValueOr(buff, "val", BuffInfo::miss)});
    HOTFIX_CTOR(buffs);
}

void SetBuff::DoOnFirst() {
    HOTFIX(DoOnFirst);
    _actorAssistant.GetActor()->BuffStateController->SetBuffStates(_buffInfos);
}

void SetHealth::DoOnFirst() {
    HOTFIX(DoOnFirst);
    // _value is the new level itself, not a difference to add to the old one.
    HealthController& health = *_actorAssistant.GetActor()->HealthController;
    (_type == EType::hp ? health.HP : health.MP).SetValue(_value);
}

void SetReliveValue::DoOnFirst() {
    HOTFIX(DoOnFirst);
    _actorAssistant.GetActor()->ReliveValue = _relive;
}

void SetMaterial::DoOnFirst() {
    HOTFIX(DoOnFirst);
    _actorAssistant.GetActor()->RenderController->ChangeMaterial(_materialName);
}

void SetAttackedFlash::DoOnFirst() {
    HOTFIX(DoOnFirst);
    _actorAssistant.GetActor()->RenderController->RestartAttackedFlash();
}

void PlayParticleSystem::DoOnFirst() {
    HOTFIX(DoOnFirst);
    _actorAssistant.GetActor()->RenderController->PlayParticleSystem();
}

void ShowActorHUD::DoOnFirst() {
    HOTFIX(DoOnFirst);
    _actorAssistant.GetActor()->HudController->SetVisible(true);
}
