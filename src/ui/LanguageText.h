#pragma once
#include "platform/scene/Component.h"

// Beside a Text that only its template knows: shows the text of that id, in the player's language.
struct LanguageText : Component {
    FIELDS(LanguageText, Component, id)
public:
    int id = 0;

    void Awake() override;
};
