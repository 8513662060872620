#include "core/Seams.h"

#define SEAM [[gnu::weak]] void
SEAM LoadScene::ChangeScene(std::string name, bool progress, bool isEnterGame) {
    HOTFIX_STATIC(LoadScene, ChangeScene, name, progress, isEnterGame);
}
