#pragma once
#include "platform/scene/Node.h"

// The named places of a model: "Head", "UnderFoot", "Spine", "LeftHand" …
struct BindBoxAndPoint {
    FIELDS(BindBoxAndPoint, void, Name, Type, Go)
    enum TypeEnum { Point, Box };
    std::string Name;
    TypeEnum Type = Point;
    Ref<Node> Go;
};
// Only points are ever found. "A|B" is any of these, and "Root" the model itself.
struct BindBoxAndPointList {
    FIELDS(BindBoxAndPointList, void, BNBPList, gameObject)
    std::vector<BindBoxAndPoint> BNBPList;
    Ref<Node> gameObject;

    Ref<Node> FindFirstBindPointByName(std::string_view name) const;
    std::vector<Ref<Node>> FindBindPointsByName(std::string_view name) const;
};
