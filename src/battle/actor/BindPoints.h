#pragma once
#include "platform/scene/Node.h"

// A named point of a model: "Head", "UnderFoot", "Spine", "LeftHand" …
struct BindBoxAndPoint {
    FIELDS(BindBoxAndPoint, void, Name, Type, Go)
    enum TypeEnum { Point, Box };
    std::string Name;
    TypeEnum Type = Point;
    Ref<Node> Go;
};

// The named points of a model. Searches skip boxes. "A|B" matches either name, and "Root" is the model itself.
struct BindBoxAndPointList {
    FIELDS(BindBoxAndPointList, void, BNBPList, gameObject)
    std::vector<BindBoxAndPoint> BNBPList;
    Ref<Node> gameObject;

    Ref<Node> FindFirstBindPointByName(std::string_view name) const;
    std::vector<Ref<Node>> FindBindPointsByName(std::string_view name) const;
};
