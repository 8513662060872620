#pragma once
#include "platform/ui/Graphic.h"

// Keeps the Text on the same node, such as a player's name, on one line: if it is too long, it is drawn smaller instead of being
// wrapped. An Outline must come after this component.
struct OneLine : MeshEffect {
    FIELDS(OneLine, MeshEffect)
public:
    void Change(Vertices& vertices) override;
};
