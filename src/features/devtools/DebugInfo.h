#pragma once
#include "platform/scene/Component.h"

struct Text;

// Shows the frame rate and the screen size in a corner, above all windows. Visible only if GameManager::OpenDebug allows it.
class DebugInfo : public Component {
    FIELDS(DebugInfo, Component, m_fps, Tris, Verts)
    OPTIONAL_FIELDS(DebugInfo, fpsMeasuringDelta, timePassed, m_FrameCount)
public:
    static inline Ref<DebugInfo> Active;

    float fpsMeasuringDelta = 1;  // real seconds between two measurements

    void SetVisible(bool visible);
    void RenderStat();  // shows the scene's number of triangles and vertices until the next measurement

    void Awake() override;
    void Start() override;
    void Update() override;

private:
    Ref<Text> m_fps, Tris, Verts;
    float timePassed = 0;
    int m_FrameCount = 0;
};
