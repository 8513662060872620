#pragma once
#include "platform/ui/Graphic.h"

// Beside the picture that dims the screen: leaves out a round hole where its material says. "_Center" counts in the units of the
// guide's canvas, "_Silder" is the radius. Without a material the hole is where its parent lies.
class Spotlight : public MeshEffect {
    FIELDS(Spotlight, MeshEffect)
public:
    void Change(Vertices& vertices) override;

private:
    void AroundParent(Vertices& vertices, Color color);
};
