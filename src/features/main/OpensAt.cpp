/*
 * Awake shows or hides the node by the player's level without animation. Update then compares the
 * level at every call and acts only on a change, springing up the node, or its children if
 * takesTaps is set.
 */
#include "features/main/OpensAt.h"

#include "data/PlayerData.h"
#include "platform/motion/Tween.h"
#include "platform/ui/Canvas.h"

void OpensAt::Awake() {
    HOTFIX(Awake);
    m_group = node().GetOrAdd<GroupAlpha>();
    Show(Player().m_level >= level);
}
void OpensAt::Update() {
    HOTFIX(Update);
    const bool open = Player().m_level >= level;
    if (open == m_open) return;
    Show(open);
    if (!open) return;
    if (!takesTaps) return SpringUp(node());
    for (Node* part : node().Children()) SpringUp(*part);  // the node itself keeps its size, as a guide may already point at it
}
void OpensAt::Show(bool open) {
    HOTFIX(Show, open);
    m_open = open;
    m_group->Show(open);
    if (takesTaps) m_group->interactable = m_group->blocksHits = true;
}
void OpensAt::SpringUp(Node& part) {
    HOTFIX(SpringUp, part);
    // Read before the scale becomes zero, as it is the tween's target.
    const Vec3 size = part.LocalScale();
    part.SetLocalScale(Vec3(0));
    Tween::Scale(part, size, 0.6).Ease(Ease::OutBack).Delay(0.4);
}
