#pragma once
#include "core/GameManager.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "data/TableManager.h"
#include "data/tables/StageTables.h"
#include "hotpatch/Hotfix.h"
#include "net/LaunchManager.h"
#include "net/LoginManager.h"
#include "net/NetGameManager.h"
#include "platform/prefs/Prefs.h"
#include "platform/scene/Scenes.h"
#include "sdk/SDK.h"
#include "server/SampleServers.h"
#include "support/Paths.h"
#include "support/SampleTables.h"
#include "support/Test.h"

// The message boxes that the client shows: what they say, by the id of the text, and their buttons.
struct Boxes {
    Boxes() {
        bridge->methodInfo = [this](std::span<Value> args) -> Value {
            text = args[0].As<int>();
            ok = args[1].As<Slot<>>();
            cancel = args.size() > 3 ? args[2].As<Slot<>>() : Slot<>();
            return {};
        };
        for (NamedSlot& method : NameSlots())
            if (method.owner == "SysDialog" && method.name.starts_with("__Hotfix_ShowMsgBox")) method.slot->bridge = bridge.get();
    }
    ~Boxes() {
        for (NamedSlot& method : NameSlots())
            if (method.slot->bridge == bridge.get()) method.slot->bridge = nullptr;
    }
    void Ok() { text = 0, std::exchange(ok, {}).Call(); }
    void Cancel() { text = 0, std::exchange(cancel, {}).Call(); }
    int text = 0;  // 0: none is open
    Slot<> ok, cancel;

private:
    std::shared_ptr<RefDelegateBridge> bridge = std::make_shared<RefDelegateBridge>();
};

// Where the client wants to go, while there is no loading screen that would take it there.
struct SceneChanges {
    SceneChanges() {
        bridge->methodInfo = [this](std::span<Value> args) -> Value {
            scenes.push_back(args[0].As<std::string>());
            return {};
        };
        for (NamedSlot& method : NameSlots())
            if (method.owner == "LoadScene" && method.name.starts_with("__Hotfix_ChangeScene"))
                method.slot->bridge = bridge.get();
    }
    ~SceneChanges() {
        for (NamedSlot& method : NameSlots())
            if (method.slot->bridge == bridge.get()) method.slot->bridge = nullptr;
    }
    std::vector<std::string> scenes;

private:
    std::shared_ptr<RefDelegateBridge> bridge = std::make_shared<RefDelegateBridge>();
};

// The client between the sample world's servers, with the clock turned by hand.
struct ClientTest : PlayerTest {
    ClientTest() {
        StartServers();
        t.BeforeFrame([this] {
            if (servers) servers->Step();
        });
        Begin();
    }
    ~ClientTest() override { Scenes::Clear(); }  // while the servers are still there

    void StartServers() {
        servers = std::make_unique<SampleServers>(std::string(kSourceFolder) + "/sample/server", ports);
        for (int kind = 0; kind < 3; ++kind) ports[kind] = servers->Port(static_cast<SampleServers::Kind>(kind));
    }
    void Begin() {  // as the launch scene does
        ASSERT_TRUE(GameManager::Create());
        Configure();
        SampleTables().Load<ChallengeData>("Challenge");  // the game server's constants are checked against it
        TableManager::s_bFinish = true;
    }
    void Configure() {
        gameconfig config{1, false, {{1, "127.0.0.1", ports[SampleServers::Launch]}}};
        GameManager::GameData()->m_gconfig = config;
        GameManager::GameData()->m_IsDisableThirdSDK = true;  // the game's own accounts
    }
    void Launch() {
        GameManager::Manager()->StartRoutine(GameManager::Manager()->StartLaunch());
        t.Until([] { return GameManager::Launch()->isFinish(); });
    }
    void Login() {
        GameManager::Login()->connectLogin(GameManager::GameData()->m_loginip, GameManager::GameData()->m_loginport);
        SDK::current()->Login({GameManager::Manager(), [this](bool result) { login = result; }});
        t.Until([this] { return login.has_value(); }, 100);
    }
    void EnterGame() {
        GameManager::Manager()->StartGame();
        t.Until([] { return Prefs::Has("lastsid") && !GameManager::GameNet()->iswaiting(); }, 100);
    }
    void Play() { Launch(), Login(), EnterGame(); }
    std::string Sent(GAME_MSG_ID id) const { return servers->Received(SampleServers::Game, static_cast<int>(id)); }

    std::unique_ptr<SampleServers> servers;
    std::array<int, 3> ports{};  // stay the same
    Boxes boxes;
    std::optional<bool> login;
};
