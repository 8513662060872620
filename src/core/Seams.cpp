#include "core/Seams.h"

#define SEAM [[gnu::weak]] void
SEAM LoadScene::ChangeScene(std::string name, bool progress, bool isEnterGame) {
    HOTFIX_STATIC(LoadScene, ChangeScene, name, progress, isEnterGame);
}
SEAM Tutorial::Trigger(int step) { HOTFIX_STATIC(Tutorial, Trigger, step); }
SEAM Tutorial::Block(bool show) { HOTFIX_STATIC(Tutorial, Block, show); }
