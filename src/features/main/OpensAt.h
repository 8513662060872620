#pragma once
#include "platform/scene/Component.h"

struct GroupAlpha;

// On what would only confuse a new player: it is there from a level on, and springs up before whoever gets there. Apart from the
// node's own flag, which belongs to the window.
class OpensAt : public Component {
    FIELDS(OpensAt, Component, level)
    OPTIONAL_FIELDS(OpensAt, takesTaps)
public:
    int level = 1;
    bool takesTaps = false;  // also before: then its window tells when it opens

    void Awake() override;
    void Update() override;

private:
    void Show(bool open);
    void SpringUp(Node& part);

    Ref<GroupAlpha> m_group;
    bool m_open = false;
};
