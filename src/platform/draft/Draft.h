#pragma once
#include <string>
#include <vector>

#include "platform/base/Math.h"

struct ClassInfo;
class Node;

// Templates for classes that nobody has laid out yet, in the package's look (see Look.h), by what their fields and the names of
// these tell. They are texts like any other template, so that one can begin a file, to be changed by hand. Empty: there is no
// look.
std::string DraftWindow(const std::vector<const ClassInfo*>& classes);  // its own, and those of pages that are no fields of it
std::string DraftPart(const ClassInfo& type, Vec2 size, Node* above);
std::string DraftRow(const ClassInfo& type, int cells, float width, Node* above);  // of a list: itself, or so many side by side
