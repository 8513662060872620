#pragma once
#include <string>
#include <vector>

#include "platform/base/Math.h"

struct ClassInfo;
class Node;

// These functions generate the text of a template for a class that has none. They arrange its FIELDS by their types and names,
// with the parts that the package defines for this (see DraftParts.h). A developer can save the text as a file and continue by
// hand. The text is empty if the package defines no such parts.
//
// `above`: the node that will contain the result. Fields for objects that exist from there upwards are left out.
// `classes`: the class of the window, then those of pages that are not among its fields.
std::string DraftWindow(const std::vector<const ClassInfo*>& classes);
std::string DraftPart(const ClassInfo& type, Vec2 size, Node* above);
// A row of a list: one object of the class or, if `cells` is not 0, that many side by side.
std::string DraftRow(const ClassInfo& type, int cells, float width, Node* above);
