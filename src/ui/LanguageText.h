#pragma once
#include "platform/scene/Component.h"

// Shows the text with this language id in the Text on its node. For captions that the window's class does not refer to.
struct LanguageText : Component {
    FIELDS(LanguageText, Component, id)
public:
    int id = 0;

    void Awake() override;
};
