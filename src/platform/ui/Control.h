#pragma once
#include "platform/scene/Component.h"

// Base class of the elements that a player presses, drags or types into.
struct Control : Component {
    FIELDS(Control, Component)
    OPTIONAL_FIELDS(Control, interactable)
public:
    bool interactable = true;
    bool Usable() const;  // enabled, interactable, and not blocked by a GroupAlpha above
};
