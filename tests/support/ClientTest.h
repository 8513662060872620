#pragma once
#include "data/PlayerData.h"
#include "data/tables/StageTables.h"
#include "platform/scene/Scenes.h"
#include "support/SampleTables.h"
#include "support/Watched.h"
#include "support/WayIn.h"

// The message boxes that the client shows: what they say, by the id of the text, and their buttons.
struct Boxes {
    void Ok() { text = 0, std::exchange(ok, {}).Call(); }
    void Cancel() { text = 0, std::exchange(cancel, {}).Call(); }
    int text = 0;  // 0: none is open
    Slot<> ok, cancel;

private:
    Replaced m_dialog{"SysDialog", "ShowMsgBox", [this](std::span<Value> args) -> Value {
                          text = args[0].As<int>();
                          ok = args[1].As<Slot<>>();
                          cancel = args.size() > 3 ? args[2].As<Slot<>>() : Slot<>();
                          return {};
                      }};
};

// The client between the sample world's servers, with the clock turned by hand.
struct ClientTest : PlayerTest, WayIn {
    ClientTest() : WayIn(t) { Begin(); }
    ~ClientTest() override { Scenes::Clear(); }  // while the servers are still there

    void Begin() {  // as the launch scene does
        ASSERT_TRUE(GameManager::Create());
        Configure();
        SampleTables source;  // what the servers push looks its rows up
        Routines::Start(TableManager::FirstLoadTables());
        Routines::Start(TableManager::LoadTables());
    }
    Boxes boxes;
};
