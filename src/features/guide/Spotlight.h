#pragma once
#include "platform/ui/Graphic.h"

// Cuts a round hole into the picture on the same node, which dims the screen. The picture's material sets the hole's centre
// ("_Center") and radius ("_Silder"), in units of the guide's canvas. Without a material the hole is at the parent's position.
class Spotlight : public MeshEffect {
    FIELDS(Spotlight, MeshEffect)
public:
    void Change(Vertices& vertices) override;

private:
    void CutHoleAtParent(Vertices& vertices, Color color);
};
