/*
 * Brings a test from program start to the city scene, and from there into a fight and back. The
 * constructor loads the tables and enters "Main". A test then passes a report from CreateReport to
 * StartFight, waits with PlayToResult and ends with Leave, which needs the result window to be
 * open. The state of a fight is read from BattleController::Active, which is empty outside of
 * fights.
 */
#include "battle/BattleTest.h"

#include "battle/result/UI_BattleResultPanel.h"
#include "core/GameManager.h"
#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableManager.h"
#include "loading/LoadScene.h"
#include "platform/assets/Template.h"
#include "platform/device/App.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Button.h"
#include "server/LuaDocument.h"
#include "support/Paths.h"

BattleTest::BattleTest() {
    // Returns a team of heroes of level 20, given by their ids. 0 leaves a position empty.
    m_rules.RunLua(R"(
        function side(...)
            local team = {}
            for position, hero in ipairs { ... } do
                if hero ~= 0 then team[position] = unit(hero, 20) end
            end
            return team
        end)");

    App::packageFolder = std::string(kBuildFolder) + "/sample";
    GameManager::Create();
    GameManager::PlayerData()->m_guideId = -1;
    GameManager::Manager()->StartRoutine(TableManager::FirstLoadTables());
    GameManager::Manager()->StartRoutine(TableManager::LoadTables());
    t.Until([] { return TableManager::s_bFinish; });
    // Static, so that the template is read once although the fixture is constructed again for each
    // test.
    static Owned<Template> loading = Template::Read("Loading", R"({"LoadScene":{}})");
    loading->Make()->KeepAcrossScenes();
    LoadScene::ChangeScene("Main", false, false);
    t.Until([] { return Scenes::Active() && Scenes::Active()->name == "Main"; });
    LoadScene::Active->Finish();
    t.Run(0.5);
}

JsonDoc BattleTest::CreateReport(const std::string& description) {
    // The description becomes the inside of a Lua table. The parentheses around the call cut it
    // down to one result, which is therefore on top of the stack, at -1.
    m_rules.RunLua("return (fight { " + description + " })");
    return ReadDocument(m_rules.lua, -1);
}

void BattleTest::StartFight(JsonDoc report, FightType type) {
    JsonDoc msg = JsonData::Create();
    msg->Set("battleInfo", std::move(report));
    Global::GotoBattle(*msg, type, 1);
    // A fight that is already over counts too, so a report with nothing to play does not use up
    // the whole wait.
    t.Until([this] { return (BattleController::Active && BattleController::Active->m_BattleStart) || ResultIsShown(); }, 30);
}

bool BattleTest::ResultIsShown() const {
    return BattleController::Active && BattleController::Active->m_BattleFinished && UI_BattleResultPanel::Active;
}

bool BattleTest::PlayToResult(double seconds) {
    // The button has to be active as well, because Leave clicks it.
    return t.Until(
        [this] { return ResultIsShown() && t.Find<Button>("UI_BattleResultPanel", "m_close")->node().ActiveInScene(); }, seconds);
}

void BattleTest::Leave() {
    t.Click(t.Find<Button>("UI_BattleResultPanel", "m_close"));
    t.Until([] { return !BattleController::Active && LoadScene::Active->CurScene() == "Main"; });
    t.Run(0.5);
}
