#pragma once
#include "platform/scene/Component.h"

// On what moves although nobody needs it, such as smoke and birds. Where the processor draws, it rests: a picture in which
// nothing moves is not drawn again.
class SmallLife : public Component {
    FIELDS(SmallLife, Component)
public:
    void Start() override;
};
