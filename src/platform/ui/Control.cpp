/*
 * A control counts as usable while it runs, is interactable itself and no enabled GroupAlpha above
 * switches interaction off.
 */
#include "platform/ui/Control.h"

#include "platform/scene/Node.h"
#include "platform/ui/Canvas.h"

template struct Registered<Control>;

bool Control::Usable() const {
    if (!interactable || !Running()) return false;
    for (const Ref<GroupAlpha>& group : node().AllAbove<GroupAlpha>())
        if (group->Enabled() && !group->interactable) return false;
    return true;
}
