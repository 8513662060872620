#pragma once
#include "platform/scene/Node.h"

struct Template;

// What many windows, handlers and the start of the game call.
class Global {
public:
    // Replaces the file, whole or not at all, and makes its folder. A failure is told to the player.
    static bool SaveFile(const std::string& path, std::string_view bytes);
    static Ref<Node> AddChildUI(const Ref<Node>& parent, const Ref<Template>& what);
};
