#pragma once
#include "platform/scene/Component.h"

// Stops decorative movement such as smoke and birds on devices without a graphics card: there a frame in which nothing moves does
// not have to be drawn again.
class DecorativeAnimation : public Component {
    FIELDS(DecorativeAnimation, Component)
public:
    void Start() override;
};
