#pragma once
#include "platform/ui/Graphic.h"

// Beside a Text that shows a name: it is never wrapped, but smaller where it is too long. Put it before an outline.
struct OneLine : MeshEffect {
    FIELDS(OneLine, MeshEffect)
public:
    void Change(Vertices& vertices) override;
};
