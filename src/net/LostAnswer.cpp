#include "net/LostAnswer.h"

#include <utility>

#include "hotpatch/Hotfix.h"

static bool g_lost = false;

void LostAnswer::Note() {
    HOTFIX_STATIC(LostAnswer, Note);
    g_lost = true;
}
bool LostAnswer::Take() {
    HOTFIX_STATIC(LostAnswer, Take);
    return std::exchange(g_lost, false);
}
