/*
 * Turns a message that carries a battle report into a battle scene. It rejects a missing report
 * before touching anything, clears the current screen, then sets map and report before changing
 * the scene.
 */
#include "battle/BattleController.h"
#include "battle/preview/MiniBattleController.h"
#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/TableWrapper.h"
#include "data/tables/StageTables.h"
#include "loading/LoadScene.h"
#include "ui/team/TeamWindow.h"
#include "ui/tips/TopTips.h"

void Global::GotoBattle(JsonData& msg, FightType type, int mapid) {
    HOTFIX_STATIC(Global, GotoBattle, msg, type, mapid);
    // Remove takes the report out of the caller's msg.
    JsonDoc report = msg.Contains("battleInfo") ? msg.Remove("battleInfo") : JsonDoc();
    if (!report || !report->IsObject()) {
        Log::Error("a fight of type " + std::to_string(static_cast<int>(type)) + " came without its report");
        return TopTips::ShowTopTips(1017);  // "That did not work"
    }
    UI_TeamWindow::CloseAll();
    if (MiniBattleController::Active && MiniBattleController::Active->isStart()) MiniBattleController::Active->StopBattle();

    // -1 keeps the map that is already set.
    if (mapid != -1) BattleController::InitBattleMapId(mapid);
    // A map id without a table row falls back to the arena map.
    if (!TableWrapper<MapDesData>::Instance->GetData(BattleController::MapId))
        BattleController::InitBattleMapId(GameConfigData::ArenaMapid);
    BattleController::InitBattleReport(std::move(report), type);
    LoadScene::ChangeScene("BattleFeild", false, false);
}
