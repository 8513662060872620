#include "platform/render/Lightmaps.h"

#include "platform/scene/Scenes.h"

std::vector<Ref<Texture>>& Lightmaps::OfScene() {
    static Ref<Scene> scene;
    static std::vector<Ref<Texture>> lightmaps;
    if (!scene) {  // a new scene begins without lightmaps
        lightmaps.clear();
        scene = Scenes::Active();
    }
    return lightmaps;
}
