#pragma once
#include <initializer_list>

#include "platform/ui/Text.h"

// Texts of a window that never change, by their language ids.
struct Caption {
    const Ref<Text>& text;
    int id;
};
void SetCaptions(std::initializer_list<Caption> captions);
