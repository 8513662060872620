#pragma once
#include "ui/UIBaseElement.h"

// The elements that show a boss. A boss is the first enemy of its group.
struct BossPortrait {
    const Ref<Image>& head;
    const Ref<Image>& frame;
    const Ref<Image>& camp;
    std::span<const Ref<Image>> stars;
};

void ShowBoss(UIBaseElement& window, int enemyGroup, const BossPortrait& portrait);  // no-op for an unknown group
