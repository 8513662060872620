/*
 * Start either sets a timer or collects the particles that Update then polls.
 */
#include "fx/DelayDestroy.h"

#include <algorithm>

#include "hotpatch/Hotfix.h"
#include "platform/render/Particles.h"
#include "platform/scene/Node.h"

void DelayDestroy::Start() {
    HOTFIX(Start);
    if (ManualDuration >= 0) node().DestroyAfter(ManualDuration);
    else _pses = node().Below<Particles>();
}

void DelayDestroy::Update() {
    HOTFIX(Update);
    if (ManualDuration >= 0) return;
    // Also true for an empty list, so an effect without particles is destroyed at its first
    // Update.
    if (std::all_of(_pses.begin(), _pses.end(),
                    [](const Ref<Particles>& particles) { return !particles || particles->Stopped(); }))
        node().Destroy();
}
