#pragma once
#include "platform/scene/Component.h"

struct Renderer;
struct Texture;

// The area of a template's lightmaps that belongs to one of its renderers.
struct RendererInfo {
    FIELDS(RendererInfo, void)
    OPTIONAL_FIELDS(RendererInfo, renderer, lightmapIndex, lightmapOffsetScale)
public:
    Ref<Renderer> renderer;
    int lightmapIndex = 0;  // index in m_Lightmaps
    Vec4 lightmapOffsetScale{1, 1, 0, 0};
};

// Adds the lightmaps of a template to the scene. Each instance adds them again.
class PrefabLightmapData : public Component {
    FIELDS(PrefabLightmapData, Component, m_Update)
    OPTIONAL_FIELDS(PrefabLightmapData, m_RendererInfo, m_Lightmaps)
public:
    std::vector<RendererInfo> m_RendererInfo;
    std::vector<Ref<Texture>> m_Lightmaps;
    bool m_Update = false;  // applies changes of lightmapOffsetScale at runtime

    void Awake() override;
    void Update() override;

private:
    std::vector<Vec4> cache;
};
