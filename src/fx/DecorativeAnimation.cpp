#include "fx/DecorativeAnimation.h"

#include "hotpatch/Hotfix.h"
#include "platform/device/Screen.h"
#include "platform/motion/Clip.h"
#include "platform/render/Particles.h"

void DecorativeAnimation::Start() {
    HOTFIX(Start);
    if (Screen::hasGpu) return;
    for (const Ref<ClipPlayer>& clip : node().Below<ClipPlayer>()) clip->SetEnabled(false);
    // Not Particles::Stop, as they would start again when the city reappears after a battle.
    for (const Ref<Particles>& particles : node().Below<Particles>()) particles->SetEnabled(false);
}
