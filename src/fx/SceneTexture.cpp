/*
 * Loads a picture, unloads the one before it and shows the new one through a fresh material.
 */
#include "fx/SceneTexture.h"

#include "hotpatch/Hotfix.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Node.h"

Routine SceneTexture::Show(Ref<Node> object, std::string path, std::string shader) {
    HOTFIX_ROUTINE(Show, object, path, shader);
    if (path.empty()) co_return;
    auto load = m_loads.Load<Texture>(path);
    co_await load;
    // Comes after the wait, so the previous picture stays loaded until the new load has ended.
    m_loads.Unload(std::exchange(mLastLoadPath, path));
    Ref<Renderer> renderer = object ? object->Get<Renderer>() : Ref<Renderer>();
    if (!load.Result() || !renderer) co_return;
    Ref<Material> material = Material::Make(Shader::Find(shader));
    material->mainTexture = load.Result();
    renderer->materials = {material};
}
