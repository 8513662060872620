/*
 * Counts frames and real time, and writes the average rate once more than fpsMeasuringDelta has
 * passed. The labels Tris and Verts serve two purposes: RenderStat puts the scene's totals there,
 * and the next measurement overwrites them with the screen size. Other code reaches the component
 * through Active, which Awake sets.
 */
#include "features/devtools/DebugInfo.h"

#include "platform/base/Format.h"
#include "platform/device/Screen.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Text.h"

void DebugInfo::Awake() {
    HOTFIX(Awake);
    Active = this;
}

void DebugInfo::Start() {
    HOTFIX(Start);
    timePassed = 0;
}

void DebugInfo::Update() {
    HOTFIX(Update);
    ++m_FrameCount;
    timePassed += Clock::realDelta;
    if (timePassed <= fpsMeasuringDelta) return;
    // An average over the whole interval: 61 frames in 1.02 seconds show as 59.8.
    m_fps->text = Fixed(static_cast<float>(m_FrameCount) / timePassed, 1);
    m_FrameCount = 0;
    timePassed = 0;
    Tris->text = std::to_string(Screen::width);  // replaces what RenderStat has shown there
    Verts->text = std::to_string(Screen::height);
}

void DebugInfo::SetVisible(bool visible) {
    HOTFIX(SetVisible, visible);
    SetActive(visible);
}

void DebugInfo::RenderStat() {
    HOTFIX(RenderStat);
    std::size_t triangles = 0;
    std::size_t vertices = 0;
    for (const Ref<Renderer>& renderer : Scenes::All<Renderer>()) {
        if (!renderer->mesh || renderer->mesh->triangles.empty()) continue;
        // Three indices form a triangle, so 36 indices count as 12. A mesh used by several
        // renderers counts once for each of them.
        triangles += renderer->mesh->triangles.size() / 3;
        vertices += renderer->mesh->vertices.size();
    }
    Tris->text = std::to_string(triangles);
    Verts->text = std::to_string(vertices);
}
