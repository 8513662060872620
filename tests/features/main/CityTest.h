/*
 * Brings the game up to a running main city and gives tests short ways to act on it. The
 * constructor keeps the order of a real start: assets and tables, the loading scene,
 * configuration, then play. It returns one second after the main window has become active, so
 * tests find a settled city.
 */
#pragma once
#include <thread>

#include "core/LoadScene.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "hotpatch/Watched.h"
#include "platform/assets/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "support/WayIn.h"
#include "ui/WidgetTest.h"

// A player who has just come into the main city of the sample world, between its servers.
struct CityTest : WidgetTest, WayIn {
    CityTest() : WayIn(t) {
        // Bytes take some time, also within one machine.
        t.BeforeFrame([] { std::this_thread::sleep_for(std::chrono::microseconds(200)); });
        Preload();
        Finish(TableWrapper<ABData>::Load("Table/ABLoad"));
        BuiltIn::Load<Template>("LoadScene")->Make(GlobalUI::Active->m_loadingroot);
        TableManager::s_bFinish = true;
        Configure();
        Play();
        // The 30 is a limit in seconds for reaching the city, not a fixed wait.
        t.Until([] { return UIManager::isUIActive(UIFormConst::MainUIPanel); }, 30);
        t.Run(1);
    }
    static PlayerData& Player() { return *GameManager::PlayerData(); }
    // The two seconds after the script let its pushes reach the game before the caller checks
    // anything.
    void Run(const std::string& lua) {
        servers->Run(lua);
        t.Run(2);
    }
    template <class T = Component>
    Ref<T> Main(const std::string& field) {
        return t.Find<T>("UI_Main", field);
    }
    bool Reads(const std::string& text) const { return t.Reads(text); }
    void Close(UIFormConst window) {
        UIManager::CloseUIForms(window);
        t.Step(2);
    }
};
