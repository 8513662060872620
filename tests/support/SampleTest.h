#pragma once
#include "core/ABManager.h"
#include "platform/device/App.h"
#include "support/ClientTest.h"

// The client with the sample world's package: its texts, templates and pictures.
struct SampleTest : ClientTest {
    SampleTest() {
        App::packageFolder = std::string(kBuildFolder) + "/sample";
        ABManager::Init();
        Run(TableManager::FirstLoadTables());
    }
    void Run(Routine routine) {
        RoutineRef running = GameManager::Manager()->StartRoutine(std::move(routine));
        t.Until([&] { return running.Done(); });
    }
};
