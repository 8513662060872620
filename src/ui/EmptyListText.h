#pragma once
#include "platform/scene/Component.h"

struct LoopList;

// Beside a Text: it is there for as long as that list has no rows.
struct EmptyListText : Component {
    FIELDS(EmptyListText, Component, list)
public:
    Ref<LoopList> list;

    void OnEnable() override;
    void LateUpdate() override;

private:
    float m_emptyFor = 0;  // seconds, without an answer that may bring rows; others arrive a little later by themselves
};
