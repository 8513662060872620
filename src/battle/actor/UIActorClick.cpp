#include "battle/actor/UIActorClick.h"

#include "battle/Actor.h"
#include "hotpatch/Hotfix.h"
#include "platform/ui/Pointer.h"

void UIActorClick::Start() {
    HOTFIX(Start);
    if (!actor) actor = node().Get<Actor>();
}

bool UIActorClick::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    return kind == Pointer::Click;
}

void UIActorClick::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    if (actor) actor->PlayRandomShowAnim();
}
