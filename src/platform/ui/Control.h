#pragma once
#include "platform/scene/Component.h"

// What a player presses, drags or types into.
struct Control : Component {
    FIELDS(Control, Component)
    OPTIONAL_FIELDS(Control, interactable)
public:
    bool interactable = true;
    bool Usable() const;  // switched on, interactable, and so is every group above
};
