#pragma once
#include "battle/looks/EffectMaterials.h"
#include "platform/render/Renderer.h"

using MaterialGroup = std::vector<Owned<IMaterial>>;  // one for each slot of a renderer; none for an empty slot

// The materials of one kind, by renderer.
class MaterialCache {
    FIELDS(MaterialCache, void)
public:
    MaterialGroup& GetOrCreateMaterialGroup(Ref<Renderer> renderer);
    MaterialGroup* GetMaterialGroup(Ref<Renderer> renderer);  // may be null
    MaterialGroup& CreateMaterialGroup(Ref<Renderer> renderer);  // empty, also when there was one

private:
    std::map<Ref<Renderer>, MaterialGroup> m_groups;
};

// What belongs to one part of a model, and the materials that it has worn.
class RenderCache {
    FIELDS(RenderCache, void)
public:
    std::string Name;
    std::vector<Ref<Node>> PartObjects;
    std::vector<Ref<Renderer>> Renderers;

    MaterialCache& CreateMaterialCache(std::string materialName);  // empty, also when there was one
    MaterialCache* GetMaterialCache(std::string materialName);  // may be null
    MaterialCache& GetOrCreateMaterialCache(std::string materialName);

private:
    std::map<std::string, MaterialCache> _partNameToMaterialCache;
};

class RenderCacheManager {
    FIELDS(RenderCacheManager, void)
public:
    bool Add(RenderCache&& renderCache);  // false when there is one of that name, which stays
    RenderCache* Get(std::string name);  // may be null
    bool Remove(std::string name);
    void Clear();

private:
    std::map<std::string, RenderCache> _partNameToRenderCaches;
};
