/*
 * Resolves a script's description of a place to coordinates. GetPosition fills _position through
 * FindPosition on first use, and the type decides whether stage, actor or bind point supplies it.
 * GetBindPoint writes the same field, so a later GetPosition returns the place where the point was
 * last looked up.
 */
#include "battle/Location.h"

#include "battle/Actor.h"
#include "battle/actor/PositionController.h"
#include "core/json/JsonLists.h"

Location::Location(const JsonData& location, ActorAssistant actorAssistant)
    : Type(static_cast<LocationType>(ValueOr<int>(location, "Type"))),
      BindToBindPoint(ValueOr<bool>(location, "BindToBindPoint")),
      ScenePoint(static_cast<ScenePointType>(ValueOr<int>(location, "ScenePoint"))),
      _actorAssistant(std::move(actorAssistant)),
      _posIndex(static_cast<PosOffsetType>(ValueOr<int>(location, "PosIndex"))),
      _bindName(ValueOr<std::string>(location, "BindName")) {
    if (const JsonData* offset = location.TryGetValue("PosOffset"))
        _posOffset = {ValueOr<float>(*offset, "X"), ValueOr<float>(*offset, "Y"), ValueOr<float>(*offset, "Z")};
    HOTFIX_CTOR(location);
}

Location::Location(ActorAssistant actorAssistant, std::string bindName, bool bindToPoint)
    : Type(LocationType::PosBindPoint),
      BindToBindPoint(bindToPoint),
      _actorAssistant(std::move(actorAssistant)),
      _bindName(std::move(bindName)) {
    HOTFIX_CTOR(bindToPoint);
}

// _position is filled at once, so GetPosition returns it without a search, and the default Type
// makes GetBindPoint return nothing.
Location::Location(Vec3 position) : _position(position) { HOTFIX_CTOR(position); }

Ref<Actor> Location::GetActor() {
    HOTFIX(GetActor);
    return _actorAssistant.GetActor();
}

Ref<Node> Location::GetBindPoint() {
    HOTFIX(GetBindPoint);
    if (Type != LocationType::PosBindPoint) return {};
    Ref<Actor> actor = GetActor();
    Ref<Node> point = actor ? actor->BindBoxAndPointList.FindFirstBindPointByName(_bindName) : Ref<Node>();
    // If the point is not found, the last known position stays.
    if (point) _position = point->Pos();
    return point;
}

Vec3 Location::GetPosition() {
    HOTFIX(GetPosition);
    // An empty result is not kept: the caller gets 0 now and the next call searches again.
    if (!_position) _position = FindPosition();
    return _position.value_or(Vec3(0));
}

std::optional<Vec3> Location::FindPosition() {
    HOTFIX(FindPosition);
    if (Type == LocationType::PosIndex) return FindPosIndex();
    // Handled before GetActor because a scene point needs only the stage.
    if (Type == LocationType::ScenePoint) return _actorAssistant.GetStage()->GetScenePoint(ScenePoint);
    Ref<Actor> actor = GetActor();
    // An actor at (2, 0, 1) with offset (0, 1, 0) gives (2, 1, 1). Without an actor the offset
    // itself becomes the position and is kept.
    if (Type == LocationType::PosOffset) return actor ? actor->node().Pos() + _posOffset : _posOffset;
    Ref<Node> point = GetBindPoint();
    return point ? point->Pos() : Vec3(0);
}

std::optional<Vec3> Location::FindPosIndex() {
    HOTFIX(FindPosIndex);
    Ref<Actor> actor = GetActor();
    if (!actor) return {};  // the actor may be created later
    switch (_posIndex) {
        case PosOffsetType::OriginalPosition: return actor->PositionController->OriginalTransform->Pos();
        case PosOffsetType::CenterPosition: return actor->PositionController->CenterPosition();
        case PosOffsetType::DamagePopupPosition: return actor->PositionController->PopupTextPosition();
        default: return Vec3(0);  // RemoteAttackPosition is not supported
    }
}
