/*
 * Waits until a battle report is stored, then fills in the players, hides the test scene's root
 * and changes to the battle scene. Start has to run first: it remembers the scene's name and
 * subscribes to the end of the battle, which triggers the reload. A component starts one fight at
 * most, because m_isPlaying is never reset.
 */
#include "features/devtools/TestBattle.h"

#include "battle/BattleController.h"
#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "features/devtools/UIMountainBattleFeild.h"
#include "loading/LoadManager.h"
#include "loading/LoadScene.h"
#include "platform/scene/Scenes.h"

void TestBattle::Start() {
    HOTFIX(Start);
    Ref<Scene> scene = node().GetScene();
    // Renames the scene and keeps the old name in one step. ReloadScene needs the old one to load
    // this scene again.
    m_scene = std::exchange(scene->name, "Main");
    LoadScene::onBattleAfter.Subscribe(this, &TestBattle::ReloadScene);
}

void TestBattle::Update() {
    HOTFIX(Update);
    if (m_isPlaying || !BattleController::BattleReportJsonData) return;
    m_isPlaying = true;
    StartRoutine(Play());
}

// A fight between friends also needs the names, levels and heads of both players. Uses those of the heroes.
static void SetPlayers(const JsonData& formations) {
    auto read = [&](const char* side, std::string& name, int& level, int& head) {
        // The first unit of a formation stands for its player, so both sides need at least one
        // unit.
        const JsonData& unit = formations[side][0];
        head = unit["actor"];
        level = unit["lv"];
        // The number used as the head is also the hero's id in the table.
        name = Global::TextOf(TableWrapper<HeroData>::Instance->GetData(head)->Name);
    };
    FriendFightInfo& info = Player().m_FightResult.FriendFightinfo;
    read("ourArmies", info.atkName, info.atkLevel, info.atkHeadId);
    read("enemies", info.defName, info.defLevel, info.defHeadId);
}

Routine TestBattle::Play() {
    HOTFIX_ROUTINE(Play);
    // Done before the scene changes, so that the battle finds the players' data when it starts.
    SetPlayers((*BattleController::BattleReportJsonData)["formations"]);
    root->SetActive(false);
    LoadScene::ChangeScene("BattleFeild", false, false);
    co_await WaitForIntoBattle();
    // If no battle has come up after the wait, the menu stays as it is.
    if (!BattleController::Active) co_return;
    menu->SetActive(true);
    menu->Get<UIMountainBattleFeild>()->Init();
}

void TestBattle::ReloadScene() {
    HOTFIX(ReloadScene);
    // Started through Utility and not on this component, whose own scene is being replaced.
    Utility::StartCoroutine(LoadManager::LoadScene(m_scene, false));
}
