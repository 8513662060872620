#include "support/WidgetTest.h"

WidgetTest::WidgetTest() {
    App::packageFolder = std::string(kBuildFolder) + "/sample";
    GameManager::Create();
    ABManager::Init();
    RunToEnd(TableManager::LoadTables());
    BuiltIn::Load<Template>("GlobalUI")->Make();
}

WidgetTest::~WidgetTest() { Scenes::Clear(); }

void WidgetTest::RunToEnd(Routine routine) {
    RoutineRef running = Utility::StartCoroutine(std::move(routine));
    t.Until([&] { return running.Done(); });
}

void WidgetTest::Preload() {
    RunToEnd(GlobalUI::Active->Preload());
    RunToEnd(GlobalUI::Active->Preload1());
}

WindowTest::WindowTest() {
    RunToEnd(LoadManager::LoadScene("Main", false));
    UIManager::ShowMainUI(UIFormConst::TitleContentTip);  // a small window in place of the main window
    WaitForWindow(UIFormConst::TitleContentTip);
    Preload();
}

void WindowTest::WaitForWindow(UIFormConst id) {
    t.Until([id] { return UIManager::isUIActive(id); });
    t.Run(0.5);  // for the opening animation
}

void WindowTest::Open(UIFormConst id, Args data) {
    UIManager::ShowUIForms(id, std::move(data));
    WaitForWindow(id);
}

void WindowTest::Look(const std::string& name) {
    t.Step(3);  // until the images are loaded
    SaveScreenshot(name);
    EXPECT_THAT(FindTextFaults(), testing::IsEmpty()) << name;
}
