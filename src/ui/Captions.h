#pragma once
#include <initializer_list>

#include "platform/ui/Text.h"

// A caption of a window that never changes, given by its language id.
struct Caption {
    const Ref<Text>& text;
    int id;
};

void SetCaptions(std::initializer_list<Caption> captions);
