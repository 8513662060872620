#pragma once
#include "platform/scene/Component.h"

struct Renderer;
struct Texture;

// Where on a template's lightmaps the light of one of its parts is.
struct RendererInfo {
    FIELDS(RendererInfo, void)
    OPTIONAL_FIELDS(RendererInfo, renderer, lightmapIndex, lightmapOffsetScale)
public:
    Ref<Renderer> renderer;
    int lightmapIndex = 0;  // in the template's own list
    Vec4 lightmapOffsetScale{1, 1, 0, 0};
};

// Brings the baked light of a template into the scene. Each copy adds the pictures once more.
class PrefabLightmapData : public Component {
    FIELDS(PrefabLightmapData, Component, m_Update)
    OPTIONAL_FIELDS(PrefabLightmapData, m_RendererInfo, m_Lightmaps)
public:
    std::vector<RendererInfo> m_RendererInfo;
    std::vector<Ref<Texture>> m_Lightmaps;
    bool m_Update = false;  // follows offsets that are changed while it runs

    void Awake() override;
    void Update() override;

private:
    std::vector<Vec4> cache;
};
