#pragma once
#include "platform/scene/Component.h"

struct GroupAlpha;

// Hides its node from players below a level, so as not to confuse them, and shows it with an animation once they reach the level.
// Uses a GroupAlpha, because the node's active flag belongs to the window.
class OpensAt : public Component {
    FIELDS(OpensAt, Component, level)
    OPTIONAL_FIELDS(OpensAt, takesTaps)
public:
    int level = 1;
    bool takesTaps = false;  // also while hidden: the window then names the required level

    void Awake() override;
    void Update() override;

private:
    void Show(bool open);
    void SpringUp(Node& part);

    Ref<GroupAlpha> m_group;
    bool m_open = false;
};
