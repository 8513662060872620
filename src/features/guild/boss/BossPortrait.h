#pragma once
#include "ui/UIBaseElement.h"

// The first of a group of enemies stands for all of them.
struct BossPortrait {
    const Ref<Image>&head, &frame, &camp;
    std::span<const Ref<Image>> stars;
};
void ShowBoss(UIBaseElement& on, int enemyGroup, const BossPortrait& portrait);  // an unknown one changes nothing
