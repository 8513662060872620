#pragma once
#include "platform/scene/Node.h"

std::string PathOf(const Node& node);  // the names of its parents and its own, separated by slashes
// The screen point at the element's centre; empty if the element is not on a canvas.
std::optional<Vec2> ScreenCenterOf(const Node& node);
// Returns the reason why a tap on the element's centre would not reach it; empty if it would.
std::string ClickObstacle(const Node& node);

// FindComponent returns an active component of a class, FindElement the object that a field of it refers to, such as "m_Close",
// "mTogs[1]" or "mGold.mIcon". `which` selects one of several components, in scene order. If nothing is found, the result is
// empty and `missing` receives the reason.
Ref<Component> FindComponent(std::string_view ofClass, int which = 0, std::string* missing = nullptr);
Ref<Object> FindElement(std::string_view ofClass, std::string_view field, int which = 0, std::string* missing = nullptr);
