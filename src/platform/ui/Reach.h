#pragma once
#include "platform/scene/Node.h"

std::string PathOf(const Node& node);  // the names from the root down
// Where a finger touches the element; none when it lies on no canvas.
std::optional<Vec2> MiddleOf(const Node& node);
// What keeps a finger in the element's middle from it; empty when nothing does.
std::string WhatBlocks(const Node& node);

// An active component of that class, or what a field of it refers to: ("UI_MailPanel", "m_Close"), "mTogs[1]",
// "mGold.mIcon". `which`: of several, in the order of the scene. Empty, and `missing` tells why, when there is none.
Ref<Component> FindComponent(std::string_view ofClass, int which = 0, std::string* missing = nullptr);
Ref<Object> FindElement(std::string_view ofClass, std::string_view field, int which = 0, std::string* missing = nullptr);
