#pragma once
#include <gmock/gmock.h>

#include "core/ABManager.h"
#include "core/GameManager.h"
#include "core/Utility.h"
#include "data/TableManager.h"
#include "platform/device/App.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/EventSystem.h"
#include "support/Looks.h"
#include "support/Paths.h"
#include "support/Test.h"
#include "ui/GlobalUI.h"
#include "ui/UIManager.h"

// The client with the sample world's package and all its tables, before any window is open: first in the launch scene, after
// Main() in the main city's. No server is there.
struct WidgetTest : PlayerTest {
    WidgetTest() {
        App::packageFolder = std::string(kBuildFolder) + "/sample";
        GameManager::Create();
        ABManager::Init();
        Finish(TableManager::LoadTables());
        Scenes::Load("Update");
        t.Until([] { return bool(GlobalUI::Active); });
    }
    ~WidgetTest() override { Scenes::Clear(); }
    void Finish(Routine routine) {
        RoutineRef running = Utility::StartCoroutine(std::move(routine));
        t.Until([&] { return running.Done(); });
    }
    void Preload() {
        Finish(GlobalUI::Active->Preload());
        Finish(GlobalUI::Active->Preload1());
    }
};
