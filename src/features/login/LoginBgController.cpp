/*
 * Loads the login picture onto the Background node in a routine begun by Start, which
 * SetBackgroundByCoroutine can begin again at any time.
 */
#include "features/login/LoginBgController.h"

#include "hotpatch/Hotfix.h"

void LoginBgController::Start() {
    HOTFIX(Start);
    SetBackgroundByCoroutine();
}

void LoginBgController::SetBackgroundByCoroutine() {
    HOTFIX(SetBackgroundByCoroutine);
    StartRoutine(SetBackground());
}

Routine LoginBgController::SetBackground() {
    HOTFIX_ROUTINE(SetBackground);
    co_await Show(Background, "Assets/ArtRes/LoginBg/login.png", "Unlit/Texture");
}
