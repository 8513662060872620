#pragma once
#include "platform/scene/Component.h"

struct GroupAlpha;

// Hides its node from players below a level, so as not to confuse them, and shows it with an animation once they reach the level.
// Uses a GroupAlpha, because the node's active flag belongs to the window.
class UnlockAtLevel : public Component {
    FIELDS(UnlockAtLevel, Component, level)
    OPTIONAL_FIELDS(UnlockAtLevel, clickableWhileLocked)
public:
    int level = 1;
    bool clickableWhileLocked = false;  // a click then shows the required level

    void Awake() override;
    void Update() override;

private:
    void SetUnlocked(bool unlocked);
    void AnimateIn(Node& part);

    Ref<GroupAlpha> m_group;
    bool m_unlocked = false;
};
