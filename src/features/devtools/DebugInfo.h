#pragma once
#include "platform/scene/Component.h"

struct Text;

// Frame rate and screen size in a corner, above all windows. Only where GameManager::OpenDebug says so.
class DebugInfo : public Component {
    FIELDS(DebugInfo, Component, m_fps, Tris, Verts)
    OPTIONAL_FIELDS(DebugInfo, fpsMeasuringDelta, timePassed, m_FrameCount)
public:
    static inline Ref<DebugInfo> Active;

    float fpsMeasuringDelta = 1;  // real seconds from one count to the next

    void SetVisible(bool visible);
    void RenderStat();  // shows how much there is to draw in the scene

    void Awake() override;
    void Start() override;
    void Update() override;

private:
    Ref<Text> m_fps, Tris, Verts;
    float timePassed = 0;
    int m_FrameCount = 0;
};
