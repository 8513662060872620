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
        t.Until([] { return UIManager::isUIActive(UIFormConst::MainUIPanel); }, 30);
        t.Run(1);
    }
    static PlayerData& Player() { return *GameManager::PlayerData(); }
    void Run(const std::string& lua) {
        servers->Run(lua);
        t.Run(2);
    }
    template <class T = Component>
    Ref<T> Main(const std::string& field) {
        return t.Find<T>("UI_Main", field);
    }
    bool Reads(const std::string& text) const { return t.Reads(text); }
    template <class... A>
    void Open(UIFormConst window, A&&... arguments) {
        UIManager::ShowUIForms(window, Args{Value(std::forward<A>(arguments))...});
        t.Until([window] { return UIManager::isUIActive(window); });
        t.Run(0.6);  // until it has sprung open and its pictures are there
    }
    // A button by its field: Press("UI_GuildQuestListItem", "mAgreeBtn", 1) presses that of the second row.
    void Press(std::string_view ofClass, std::string_view field, int which = 0) {
        t.Click(t.Find<Component>(ofClass, field, which));
        t.Run(0.5);
    }
    void Close(UIFormConst window) {
        UIManager::CloseUIForms(window);
        t.Step(2);
    }
};
