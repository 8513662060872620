#pragma once
#include "platform/assets/Asset.h"

// The textures with the baked light of the active scene and of the prefabs in it. Renderer::lightmap is an index into this list.
struct Lightmaps {
    static std::vector<Ref<Texture>>& OfScene();
};
