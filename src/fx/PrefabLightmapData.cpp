/*
 * Awake appends the lightmaps to the scene's list and points the renderers at them; Update passes
 * on later changes of their areas.
 */
#include "fx/PrefabLightmapData.h"

#include "hotpatch/Hotfix.h"
#include "platform/render/Lightmaps.h"
#include "platform/render/Renderer.h"

void PrefabLightmapData::Awake() {
    HOTFIX(Awake);
    if (m_RendererInfo.empty()) return;
    std::vector<Ref<Texture>>& all = Lightmaps::OfScene();
    for (const RendererInfo& info : m_RendererInfo) {
        if (!info.renderer) continue;
        // Needs the size of the list before the new lightmaps are added: with 4 in the scene,
        // index 1 becomes 5.
        info.renderer->lightmap = static_cast<int>(all.size()) + info.lightmapIndex;
        info.renderer->lightmapArea = info.lightmapOffsetScale;
    }
    all.insert(all.end(), m_Lightmaps.begin(), m_Lightmaps.end());
}

void PrefabLightmapData::Update() {
    HOTFIX(Update);
    if (!m_Update) return;
    std::vector<Vec4> offsets;
    for (const RendererInfo& info : m_RendererInfo) offsets.push_back(info.lightmapOffsetScale);
    // The first pass only records the areas, so it finds no change.
    if (cache.empty()) cache = offsets;
    if (std::exchange(cache, offsets) == offsets) return;
    for (const RendererInfo& info : m_RendererInfo)
        if (info.renderer) info.renderer->lightmapArea = info.lightmapOffsetScale;
}
