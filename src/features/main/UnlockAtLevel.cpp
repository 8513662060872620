/*
 * Compares the player's level with the required one on each update and acts when the result
 * changes. Awake sets the first state without an animation, so a player who already has the level
 * sees the node at once. If the level drops below the requirement, the node is hidden again.
 */
#include "features/main/UnlockAtLevel.h"

#include "data/PlayerData.h"
#include "platform/motion/Tween.h"
#include "platform/ui/Canvas.h"

void UnlockAtLevel::Awake() {
    HOTFIX(Awake);
    m_group = node().GetOrAdd<GroupAlpha>();
    SetUnlocked(Player().m_level >= level);
}

void UnlockAtLevel::Update() {
    HOTFIX(Update);
    const bool unlocked = Player().m_level >= level;
    if (unlocked == m_unlocked) return;
    SetUnlocked(unlocked);
    if (!unlocked) return;
    if (!clickableWhileLocked) return AnimateIn(node());
    for (Node* part : node().Children()) AnimateIn(*part);  // the node itself keeps its size, as a guide may already point at it
}

void UnlockAtLevel::SetUnlocked(bool unlocked) {
    HOTFIX(SetUnlocked, unlocked);
    m_unlocked = unlocked;
    m_group->Show(unlocked);
    if (clickableWhileLocked) m_group->interactable = m_group->blocksHits = true;
}

void UnlockAtLevel::AnimateIn(Node& part) {
    HOTFIX(AnimateIn, part);
    // The size must be read before the scale is set to zero, as it is the size the tween returns
    // to.
    const Vec3 size = part.LocalScale();
    part.SetLocalScale(Vec3(0));
    Tween::Scale(part, size, 0.6).Ease(Ease::OutBack).Delay(0.4);
}
