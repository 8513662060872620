#pragma once
#include "platform/scene/Node.h"

// A field by its path from a component: "mGold[1].mIcon". Lists grow as far as the path reaches.
std::optional<Field> FindPath(Component& component, std::string_view path);
// Puts the node, or its component of the wanted class, into a field that refers to such. False: the node has none.
bool PutNode(const Field& field, Node& node, bool add = false);

inline bool IsNode(const ClassInfo& info) { return &info == &Registered<Node>::info; }
inline bool IsComponent(const ClassInfo& info) { return info.Is(Registered<Component>::info); }
// The nearest at or above a node: of that name (empty: any) and with that component.
Node* FindAbove(Node* from, std::string_view name, const ClassInfo& wanted);
