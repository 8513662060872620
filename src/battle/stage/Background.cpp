/*
 * Both controllers start a routine in Start that shows a picture on their node. The background
 * takes its picture from the map's data, so BattleController::MapId must be set by then. The
 * foreground uses a transparent shader, which lets the fight behind it show through.
 */
#include "battle/stage/Background.h"

#include "battle/BattleController.h"
#include "core/GameManager.h"
#include "core/ResolutionChecker.h"
#include "data/TableWrapper.h"
#include "data/tables/StageTables.h"
#include "hotpatch/Hotfix.h"

void BackgroundController::Start() {
    HOTFIX(Start);
    SetBackgroundByCoroutine();
}

void BackgroundController::SetBackgroundByCoroutine() {
    HOTFIX(SetBackgroundByCoroutine);
    StartRoutine(SetBackground());
}

Routine BackgroundController::SetBackground() {
    HOTFIX_ROUTINE(SetBackground);
    auto map = TableWrapper<MapDesData>::Instance->GetData(BattleController::MapId);
    // All three conditions must hold: with HD enabled, a height of 1080 selects FightMapHD and
    // 1079 FightMap. Active is tested first because it can be null.
    bool useHd = ResolutionChecker::Active && ResolutionChecker::Active->ScreenHeight >= 1080 && GameManager::enableHD();
    co_await Show(Background, useHd ? map->FightMapHD : map->FightMap, "Unlit/Texture");
}

void ForegroundController::Start() {
    HOTFIX(Start);
    SetForegroundByCoroutine();
}

void ForegroundController::SetForegroundByCoroutine() {
    HOTFIX(SetForegroundByCoroutine);
    StartRoutine(SetForeground());
}

Routine ForegroundController::SetForeground() {
    HOTFIX_ROUTINE(SetForeground);
    co_await Show(Foreground, "", "Unlit/Transparent");
}
