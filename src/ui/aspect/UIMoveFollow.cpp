/*
 * Two components that move nodes in LateUpdate, after the frame's Update calls have moved what
 * they depend on. One projects a scene object's position into the UI, and the other shifts
 * background layers in proportion to its own node's movement. Both remember the last position they
 * handled and skip the work while nothing relevant has changed.
 */
#include "ui/aspect/UIMoveFollow.h"

#include "core/Utility.h"
#include "platform/render/Camera.h"
#include "platform/ui/Layout.h"
#include "ui/UIManager.h"

void UIMoveFollow::Start() {
    HOTFIX(Start);
    if (Ref<Node> city = UIManager::mainRoot) {
        if (Ref<Node> camera = city->Child("NormalCamera")) m_UICamera = camera->Get<Camera>();
        m_FollowTarget = city->Child(m_FollowTargetPath);
    }
    Follow();
}

void UIMoveFollow::LateUpdate() {
    HOTFIX(LateUpdate);
    Follow();
}

// Compares squared lengths, so positions less than 0.00001 apart count as equal.
static bool IsSame(Vec3 a, Vec3 b) { return glm::dot(a - b, a - b) < 1e-10F; }

void UIMoveFollow::Follow() {
    HOTFIX(Follow);
    if (!m_SceneCamera) m_SceneCamera = Camera::Main();
    if (!m_FollowTarget || !m_SceneCamera) return;
    const Vec3 position = m_FollowTarget->Pos();
    // Without m_FollowCamera this yields m_eye itself, so the camera never triggers an update.
    const Vec3 eye = m_FollowCamera ? m_SceneCamera->node().Pos() : m_eye;
    if (IsSame(position, m_LastFollowTargetPos) && IsSame(eye, m_eye)) return;
    node().SetPos(Utility::ScenePosToUIRectPos(m_SceneCamera, m_UICamera, layout(), position));
    m_LastFollowTargetPos = position;
    m_eye = eye;
}

void UI_BackgroundParrallax::Awake() {
    HOTFIX(Awake);
    previousPos = node().LocalPos();
    for (const Ref<Node>& background : backgrounds)
        if (background && background->Parent() != node().Parent())
            return Log::Error("UI_BackgroundParrallax backgrounds 必须是同一个父节点");  // "must have the same parent"
}

void UI_BackgroundParrallax::LateUpdate() {
    HOTFIX(LateUpdate);
    int axis = mVertical ? 1 : 0;
    float moved = node().LocalPos()[axis] - previousPos[axis];
    if (std::abs(moved) < 1) return;  // wait until small moves add up to one unit
    for (std::size_t i = 0; i < backgrounds.size(); ++i) {
        if (!backgrounds[i]) continue;
        Vec3 position = backgrounds[i]->LocalPos();
        // With a scale of 1, a reduction of 0.2 and a move of 10, the first two backgrounds move
        // by 8 and 6. Empty entries still use up their step.
        position[axis] += moved * (parallaxScale - parallaxReductionFactor * static_cast<float>(i + 1));
        backgrounds[i]->SetLocalPos(position);
    }
    previousPos = node().LocalPos();
}
