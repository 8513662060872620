#pragma once
#include "platform/scene/Component.h"

struct LoopList;

// Shows the Text on its node while `list` is empty.
struct EmptyListText : Component {
    FIELDS(EmptyListText, Component, list)
public:
    Ref<LoopList> list;

    void OnEnable() override;
    void LateUpdate() override;

private:
    float m_emptySeconds = 0;  // seconds for which the list has been empty; rows may still arrive shortly after the response
};
