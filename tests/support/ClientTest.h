#pragma once
#include "data/PlayerData.h"
#include "data/tables/StageTables.h"
#include "platform/scene/Scenes.h"
#include "support/MethodStub.h"
#include "support/SampleServerLogin.h"
#include "support/SampleTables.h"

// Replaces the client's message boxes. Records the text and the callbacks of the box, and presses its buttons.
struct MessageBoxStub {
    void Ok() {
        text = 0;
        std::exchange(ok, {}).Call();
    }

    void Cancel() {
        text = 0;
        std::exchange(cancel, {}).Call();
    }

    int text = 0;  // id of the text; 0 while no box is open
    Slot<> ok, cancel;

private:
    MethodStub m_dialog{"SysDialog", "ShowMsgBox", [this](std::span<Value> args) -> Value {
                            text = args[0].As<int>();
                            ok = args[1].As<Slot<>>();
                            cancel = args.size() > 3 ? args[2].As<Slot<>>() : Slot<>();
                            return {};
                        }};
};

// Connects the client to the sample world's servers, without any windows.
struct ClientTest : PlayerTest, SampleServerLogin {
    ClientTest() : SampleServerLogin(t) { CreateClient(); }
    ~ClientTest() override { Scenes::Clear(); }  // before the servers are destroyed

    void CreateClient() {  // does the same as the launch scene
        ASSERT_TRUE(GameManager::Create());
        UseSampleServers();
        SampleTables source;  // the message handlers need the tables
        Routines::Start(TableManager::FirstLoadTables());
        Routines::Start(TableManager::LoadTables());
    }

    MessageBoxStub boxes;
};
