#pragma once
#include "loading/ABManager.h"
#include "loading/LoadManager.h"
#include "platform/assets/Template.h"
#include "platform/device/App.h"
#include "platform/ui/Canvas.h"
#include "support/ClientTest.h"

// A ClientTest with the sample world's package, which contains the texts, templates and images.
struct SampleTest : ClientTest {
    SampleTest() {
        App::packageFolder = std::string(kBuildFolder) + "/sample";
        ABManager::Init();
        Run(TableManager::FirstLoadTables());
    }

    template <class Window>
    Ref<Window> Open(UIFormConst id) {  // creates the window without UIManager
        Ref<Node> canvas = Node::Make("canvas");
        canvas->Add<Canvas>();
        canvas->Add<CanvasScaler>()->match = 1;
        auto load = LoadManager::LoadUIPrefab(id);
        t.Until([&] { return load.Done(); });
        Ref<Node> made = load.Result()->Make(canvas);
        t.Step(2);
        return made->Get<Window>();
    }

    void Run(Routine routine) {
        RoutineRef running = GameManager::Manager()->StartRoutine(std::move(routine));
        t.Until([&] { return running.Done(); });
    }
};
