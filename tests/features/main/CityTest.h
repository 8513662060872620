#pragma once
#include <thread>

#include "core/LoadScene.h"
#include "data/GameConfigData.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "net/LaunchManager.h"
#include "net/LoginManager.h"
#include "net/NetGameManager.h"
#include "platform/assets/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "server/SampleServers.h"
#include "ui/WidgetTest.h"

// Stands for a static method while it lives, and keeps what it is called with.
struct CallsOf {
    CallsOf(const std::string& owner, const std::string& method) {
        m_bridge->methodInfo = [this](std::span<Value> args) -> Value {
            firstArguments.push_back(args[0].As<int>());
            return {};
        };
        for (NamedSlot& one : NameSlots())
            if (one.owner == owner && one.name.starts_with("__Hotfix_" + method)) one.slot->bridge = m_bridge.get();
    }
    ~CallsOf() {
        for (NamedSlot& one : NameSlots())
            if (one.slot->bridge == m_bridge.get()) one.slot->bridge = nullptr;
    }
    std::vector<int> firstArguments;

private:
    std::shared_ptr<RefDelegateBridge> m_bridge = std::make_shared<RefDelegateBridge>();
};

// A player who has just come into the main city of the sample world, between its servers.
struct CityTest : WidgetTest {
    CityTest() {
        t.BeforeFrame([this] {
            std::this_thread::sleep_for(std::chrono::microseconds(200));  // bytes take some time, also within one machine
            servers.Step();
        });
        Preload();
        Finish(TableWrapper<ABData>::Load("Table/ABLoad"));
        BuiltIn::Load<Template>("LoadScene")->Make(GlobalUI::Active->m_loadingroot);
        Enter();
        t.Until([] { return UIManager::isUIActive(UIFormConst::MainUIPanel); }, 30);
        t.Run(1);
    }
    void Enter() {
        TableManager::s_bFinish = true;
        GameData& data = *GameManager::GameData();
        data.m_gconfig = gameconfig{1, false, {{1, "127.0.0.1", servers.Port(SampleServers::Launch)}}};
        data.m_IsDisableThirdSDK = true;
        GameManager::Manager()->StartRoutine(GameManager::Manager()->StartLaunch());
        t.Until([] { return GameManager::Launch()->isFinish(); });
        GameManager::Login()->connectLogin(data.m_loginip, data.m_loginport);
        GameManager::Login()->login();
        t.Until([&] { return !data.m_cookie.empty(); });
        GameManager::Manager()->StartGame();
        t.Until([] { return Player().m_gid != 0 && !GameManager::GameNet()->iswaiting(); });
    }
    static PlayerData& Player() { return *GameManager::PlayerData(); }
    std::string Sent(GAME_MSG_ID id) const { return servers.Received(SampleServers::Game, static_cast<int>(id)); }
    void Run(const std::string& lua) {
        servers.Run(lua);
        t.Run(2);
    }
    template <class T = Component>
    Ref<T> Main(const std::string& field) {
        return t.Find<T>("UI_Main", field);
    }
    bool Reads(const std::string& text) const {
        auto texts = t.Texts();
        return std::ranges::find(texts, text) != texts.end();
    }
    void Close(UIFormConst window) {
        UIManager::CloseUIForms(window);
        t.Step(2);
    }
    SampleServers servers{std::string(kSourceFolder) + "/sample/server"};
};
