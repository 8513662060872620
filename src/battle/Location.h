#pragma once
#include "battle/ActorAssistant.h"

struct JsonData;

enum class LocationType { PosIndex, PosOffset, PosBindPoint, ScenePoint };
enum class PosOffsetType { OriginalPosition, RemoteAttackPosition, CenterPosition, DamagePopupPosition };

// A position that a script refers to. GetPosition determines it once and then keeps it; only GetBindPoint updates it.
class Location {
    FIELDS(Location, void)
    OPTIONAL_FIELDS(Location, Type, BindToBindPoint)
public:
    // Reads a script's entry, e.g. {"Type": 2, "BindName": "Spine", "BindToBindPoint": true}. The other types use "PosIndex",
    // "PosOffset" with "X", "Y" and "Z", or "ScenePoint". Missing values are 0.
    Location(const JsonData& location, ActorAssistant actorAssistant);
    Location(ActorAssistant actorAssistant, std::string bindName, bool bindToPoint);
    explicit Location(Vec3 position);

    Vec3 GetPosition();
    Ref<Node> GetBindPoint();  // empty unless the type is PosBindPoint
    Ref<Actor> GetActor();

    LocationType Type = LocationType::PosIndex;
    bool BindToBindPoint = false;
    ScenePointType ScenePoint = ScenePointType::WorldZero;

private:
    std::optional<Vec3> FindPosition();
    std::optional<Vec3> FindPosIndex();

    ActorAssistant _actorAssistant;
    PosOffsetType _posIndex = PosOffsetType::OriginalPosition;
    Vec3 _posOffset{0};
    std::string _bindName;
    std::optional<Vec3> _position;
};
