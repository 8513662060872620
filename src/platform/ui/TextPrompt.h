#pragma once
#include <string>

#include "platform/base/Event.h"

// A plain dialog in place of the phone's own, where a text is typed.
struct TextPrompt {
    static void Open(const std::string& text, Slot<std::string> done);
};
