#include "fx/DecorativeAnimation.h"

#include "hotpatch/Hotfix.h"
#include "platform/device/Screen.h"
#include "platform/motion/Clip.h"
#include "platform/render/Particles.h"

void DecorativeAnimation::Start() {
    HOTFIX(Start);
    if (Screen::hasGpu) return;
    for (const Ref<ClipPlayer>& clip : node().Below<ClipPlayer>()) clip->SetEnabled(false);
    for (const Ref<Particles>& particles : node().Below<Particles>()) particles->Stop();
}
