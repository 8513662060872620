/*
 * Stores materials in nested maps, by part, then kind, then renderer, with one entry for each slot
 * at the end. Lookups that return a pointer leave the maps unchanged, while those that return a
 * reference create what is absent. References to an entry stay valid when others are added, as
 * std::map does not move its elements.
 */
#include "battle/rendering/RenderCache.h"

#include "hotpatch/Hotfix.h"

MaterialGroup& MaterialCache::GetOrCreateMaterialGroup(Ref<Renderer> renderer) {
    HOTFIX(GetOrCreateMaterialGroup, renderer);
    return m_groups[renderer];
}

MaterialGroup* MaterialCache::GetMaterialGroup(Ref<Renderer> renderer) {
    HOTFIX(GetMaterialGroup, renderer);
    auto found = m_groups.find(renderer);
    return found == m_groups.end() ? nullptr : &found->second;
}

MaterialGroup& MaterialCache::CreateMaterialGroup(Ref<Renderer> renderer) {
    HOTFIX(CreateMaterialGroup, renderer);
    // Destroys the materials that the group owned, so references to them must be given up before.
    m_groups[renderer].clear();
    return m_groups[renderer];
}

MaterialCache& RenderCache::CreateMaterialCache(std::string materialName) {
    HOTFIX(CreateMaterialCache, materialName);
    return _partNameToMaterialCache[materialName] = {};
}

MaterialCache* RenderCache::GetMaterialCache(std::string materialName) {
    HOTFIX(GetMaterialCache, materialName);
    auto found = _partNameToMaterialCache.find(materialName);
    return found == _partNameToMaterialCache.end() ? nullptr : &found->second;
}

MaterialCache& RenderCache::GetOrCreateMaterialCache(std::string materialName) {
    HOTFIX(GetOrCreateMaterialCache, materialName);
    return _partNameToMaterialCache[materialName];
}

bool RenderCacheManager::Add(RenderCache&& renderCache) {
    HOTFIX(Add, renderCache);
    std::string name = renderCache.Name;
    // If the name is taken, try_emplace does not move from the argument.
    return _partNameToRenderCaches.try_emplace(name, std::move(renderCache)).second;
}

RenderCache* RenderCacheManager::Get(std::string name) {
    HOTFIX(Get, name);
    auto found = _partNameToRenderCaches.find(name);
    return found == _partNameToRenderCaches.end() ? nullptr : &found->second;
}

bool RenderCacheManager::Remove(std::string name) {
    HOTFIX(Remove, name);
    // Destroys all materials of the part, and pointers from Get() become invalid.
    return _partNameToRenderCaches.erase(name) > 0;
}

void RenderCacheManager::Clear() {
    HOTFIX(Clear);
    _partNameToRenderCaches.clear();
}
