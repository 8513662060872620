/*
 * Implements the script commands that create, copy, remove, show and hide actors or give them a
 * ghost shadow. The work happens in DoOnFirst, where the actors concerned are looked up through an
 * ActorAssistant, so they need to exist only once the command runs. CreateActor and CopyActor give
 * the new node a name and register the actor with the stage under the same name. DestroyActor
 * relies on this, as it removes the entry by the name of the node.
 */
#include "battle/script/ActorCommands.h"

#include "battle/Actor.h"
#include "battle/BattleController.h"
#include "battle/BattleResourcesManager.h"
#include "battle/actor/PositionController.h"
#include "battle/actor/RenderController.h"
#include "battle/stage/CutsceneController.h"
#include "platform/assets/Template.h"
#include "platform/render/Camera.h"

// The template is fetched here and not in DoOnFirst, so a missing one is noticed when the command
// is built. The stage parameter serves only this lookup; the later steps use the member Stage.
CreateActor::CreateActor(const Ref<BattleStage>& stage, std::string name, std::string prefabPath, Location location,
                         ActorAssistant owner, int steamCode)
    : _name(std::move(name)),
      _prefab(stage->GetSkillTemplate(prefabPath)),
      _location(std::move(location)),
      _ownerAssistant(std::move(owner)),
      _steamCode(steamCode) {
    HOTFIX_CTOR(steamCode);
}

void CreateActor::DoOnFirst() {
    HOTFIX(DoOnFirst);
    Vec3 position = _location.GetPosition();
    Ref<Node> made = _prefab->Make();
    made->SetPos(position);
    made->name = _name;
    // A template without an Actor component gets one here, so that scripts can address plain
    // effects too.
    Place(made->GetOrAdd<Actor>());
    if (Ref<CutsceneController> cutscene = made->Get<CutsceneController>()) cutscene->SteamCode = _steamCode;
}

void CreateActor::Place(Ref<Actor> actor) {
    HOTFIX(Place, actor);
    Node& made = actor->node();
    Ref<Actor> owner = _ownerAssistant.GetActor();
    actor->Stage = Stage;
    actor->Owner = owner;

    // A bind point takes precedence over the owner as parent. Keep::World preserves the position
    // that DoOnFirst has set, whichever parent is chosen.
    const bool isAttached = _location.Type == LocationType::PosBindPoint && _location.BindToBindPoint;
    if (isAttached) made.SetParent(_location.GetBindPoint(), Keep::World);
    else if (owner) made.SetParent(owner->node(), Keep::World);

    Ref<Actor> target = _location.GetActor();
    const float targetScale = target && target->PositionController ? target->PositionController->ScalingFactor : 1;
    // Only targets scaled above normal size matter: with a factor of 1.5, a local scale of 2
    // becomes 3. A factor of 1 or less changes nothing.
    if (targetScale > 1.001F) made.SetLocalScale(made.LocalScale() * targetScale);  // effects on a boss are larger

    Stage->AddActorByCreated(_name, actor);

    const bool isOnScreen = _location.Type == LocationType::ScenePoint && _location.ScenePoint == ScenePointType::ScreenCamera;
    // Replaces the parent chosen above, and the reset drops the placement made so far, so the
    // effect sits directly at the camera.
    if (isOnScreen && Stage->HudCamera) {
        made.SetParent(Stage->HudCamera->node());
        made.ResetLocal();
    }
}

void CopyActor::DoOnFirst() {
    HOTFIX(DoOnFirst);
    Ref<Actor> original = _actorAssistant.GetActor();
    // The copy is made from the hero's template, not from the living node. Of the original, only
    // the id and the level are passed on.
    const std::string& path = BattleController::Active->ActorIdToPrefabDict.at(original->ActorId);
    Ref<Node> made = BattleResourcesManager::Active->HeroPrefabDict.at(path)->Make();
    made->name = _copyName;
    // Unlike in CreateActor no component is added, so the hero's template must already contain an
    // Actor.
    Ref<Actor> copy = made->Get<Actor>();
    copy->Stage = Stage;
    copy->IsCopy = true;
    copy->Owner = _ownerAssistant.GetActor();
    copy->Init(original->ActorId, -1, original->Level, -1, 1, 1, 1);  // without a position; its health is never shown
    Stage->AddActorByCreated(_copyName, copy);
}

void DestroyActor::DoOnFirst() {
    HOTFIX(DoOnFirst);
    Node& actor = _actorAssistant.GetActor()->node();
    // The name is read from the node, so the entry has to be removed before the node is destroyed.
    Stage->RemoveActorByCreated(actor.name);
    actor.Destroy();
}

void WaitDestroy::DoOnFirst() {
    HOTFIX(DoOnFirst);
    // The reference is taken once and kept. It becomes empty when the actor is destroyed, which is
    // what IsFinished waits for.
    _actor = _actorAssistant.GetActor();
}

bool WaitDestroy::IsFinished(std::vector<SkillEvent>& events) {
    HOTFIX(IsFinished, events);
    return !_actor;
}

void SetActorActive::DoOnFirst() {
    HOTFIX(DoOnFirst);
    _actorAssistant.GetActor()->SetActive(_active);
}

void SetStandPetActorActive::DoOnFirst() {
    HOTFIX(DoOnFirst);
    // A side without a pet is allowed; the command then does nothing.
    if (Ref<Actor> pet = BattleController::Active->GetPetActorByForceId(_senderAssistant.GetActor()->ForceId))
        pet->SetActive(_active);
}

void StartGhostShadow::DoOnFirst() {
    HOTFIX(DoOnFirst);
    // The constructor has divided the colour values by 255, so 51 arrives as 0.2, and the alpha of
    // _color is 1.
    _actorAssistant.GetActor()->RenderController->StartGhostShadow(_color, _initAlpha, _duration, _deltaTime);
}

void StopGhostShadow::DoOnFirst() {
    HOTFIX(DoOnFirst);
    _actorAssistant.GetActor()->RenderController->StopGhostShadow();
}
