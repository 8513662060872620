#include "core/Seams.h"

#define SEAM [[gnu::weak]] void
SEAM Tutorial::Trigger(int step) { HOTFIX_STATIC(Tutorial, Trigger, step); }
SEAM Tutorial::Block(bool show) { HOTFIX_STATIC(Tutorial, Block, show); }
