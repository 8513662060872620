#pragma once
#include "platform/scene/Node.h"

// Finds a field of a component by a path such as "mGold[1].mIcon". A list is enlarged if the index lies beyond its end.
std::optional<Field> FindFieldByPath(Component& component, std::string_view path);
// Sets a field that refers to a node or a component: to the node itself, or to its component of the field's class. If the node
// has no such component, `add` adds it; otherwise false is returned.
bool SetReference(const Field& field, Node& node, bool add = false);

inline bool IsNode(const ClassInfo& info) { return &info == &Registered<Node>::info; }
inline bool IsComponent(const ClassInfo& info) { return info.Is(Registered<Component>::info); }
// Returns the nearest node, from `from` upwards, that has the name (empty: any) and a component of the wanted class.
Node* FindAbove(Node* from, std::string_view name, const ClassInfo& wanted);
