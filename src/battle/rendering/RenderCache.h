#pragma once
#include "battle/rendering/EffectMaterials.h"
#include "platform/render/Renderer.h"

using MaterialGroup = std::vector<Owned<IMaterial>>;  // one per slot of a renderer; null for an empty slot

// The materials of one kind, by renderer.
class MaterialCache {
    FIELDS(MaterialCache, void)
public:
    MaterialGroup& GetOrCreateMaterialGroup(Ref<Renderer> renderer);
    MaterialGroup* GetMaterialGroup(Ref<Renderer> renderer);  // null if there is none
    MaterialGroup& CreateMaterialGroup(Ref<Renderer> renderer);  // replaces an existing one

private:
    std::map<Ref<Renderer>, MaterialGroup> m_groups;
};

// The objects of one part of a model, and all materials that were created for them.
class RenderCache {
    FIELDS(RenderCache, void)
public:
    std::string Name;
    std::vector<Ref<Node>> PartObjects;
    std::vector<Ref<Renderer>> Renderers;

    MaterialCache& CreateMaterialCache(std::string materialName);  // replaces an existing one
    MaterialCache* GetMaterialCache(std::string materialName);  // null if there is none
    MaterialCache& GetOrCreateMaterialCache(std::string materialName);

private:
    std::map<std::string, MaterialCache> _partNameToMaterialCache;
};

class RenderCacheManager {
    FIELDS(RenderCacheManager, void)
public:
    bool Add(RenderCache&& renderCache);  // false if the name is taken; the existing cache stays
    RenderCache* Get(std::string name);  // null if there is none
    bool Remove(std::string name);
    void Clear();

private:
    std::map<std::string, RenderCache> _partNameToRenderCaches;
};
