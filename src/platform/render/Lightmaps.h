#pragma once
#include "platform/assets/Asset.h"

// The pictures of baked light that belong to the present scene and what was added to it: Renderer::lightmap counts them.
struct Lightmaps {
    static std::vector<Ref<Texture>>& OfScene();
};
