#pragma once
#include <array>
#include <string>

#include "platform/base/Object.h"

struct S_Role;
struct Text;

// A hero's attributes, as windows show them.
std::array<int, 4> MainAttrs(const S_Role& hero);  // health, attack, armour and speed as whole numbers
void ListAttrs(const S_Role& hero, const Ref<Text>& names, const Ref<Text>& values);  // all attributes, one per line
std::string AttrLine(int type, float value);  // "+5% Attack" and a line break
