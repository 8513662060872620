#include "features/guide/Tutorial.h"

#include "hotpatch/Hotfix.h"

void Tutorial::Trigger(int step) { HOTFIX_STATIC(Tutorial, Trigger, step); }
void Tutorial::Block(bool show) { HOTFIX_STATIC(Tutorial, Block, show); }
