#pragma once
#include <gmock/gmock.h>

#include "core/ABManager.h"
#include "core/GameManager.h"
#include "core/LoadManager.h"
#include "data/TableManager.h"
#include "platform/assets/Bundle.h"
#include "platform/assets/Template.h"
#include "platform/device/App.h"
#include "platform/scene/Scenes.h"
#include "support/Looks.h"
#include "support/Paths.h"
#include "support/Test.h"
#include "ui/GlobalUI.h"
#include "ui/UIManager.h"

// The client with the sample world's package and all its tables, before any window is open. No server is there.
struct WidgetTest : PlayerTest {
    WidgetTest() {
        App::packageFolder = std::string(kBuildFolder) + "/sample";
        GameManager::Create();
        ABManager::Init();
        Finish(TableManager::LoadTables());
        BuiltIn::Load<Template>("GlobalUI")->Make();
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

// The same in the main city, where windows can be opened.
struct WindowTest : WidgetTest {
    WindowTest() {
        Finish(LoadManager::LoadScene("Main", false));
        UIManager::ShowMainUI(UIFormConst::TitleContentTip);  // stands for the main window
        Wait(UIFormConst::TitleContentTip);
        Preload();
    }
    void Wait(UIFormConst id) {
        t.Until([id] { return UIManager::isUIActive(id); });
        t.Run(0.5);  // until it has sprung open
    }
    void Open(UIFormConst id, Args data) {
        UIManager::ShowUIForms(id, std::move(data));
        Wait(id);
    }
    void Look(const std::string& name) {
        t.Step(3);  // its pictures arrive
        SaveLook(name);
        EXPECT_THAT(TextFaults(), testing::IsEmpty()) << name;
    }
};
