#include "support/WidgetTest.h"

WidgetTest::WidgetTest() {
    App::packageFolder = std::string(kBuildFolder) + "/sample";
    GameManager::Create();
    ABManager::Init();
    Finish(TableManager::LoadTables());
    BuiltIn::Load<Template>("GlobalUI")->Make();
}
WidgetTest::~WidgetTest() { Scenes::Clear(); }
void WidgetTest::Finish(Routine routine) {
    RoutineRef running = Utility::StartCoroutine(std::move(routine));
    t.Until([&] { return running.Done(); });
}
void WidgetTest::Preload() {
    Finish(GlobalUI::Active->Preload());
    Finish(GlobalUI::Active->Preload1());
}

WindowTest::WindowTest() {
    Finish(LoadManager::LoadScene("Main", false));
    UIManager::ShowMainUI(UIFormConst::TitleContentTip);  // a small window in place of the main window
    Wait(UIFormConst::TitleContentTip);
    Preload();
}
void WindowTest::Wait(UIFormConst id) {
    t.Until([id] { return UIManager::isUIActive(id); });
    t.Run(0.5);  // for the opening animation
}
void WindowTest::Open(UIFormConst id, Args data) {
    UIManager::ShowUIForms(id, std::move(data));
    Wait(id);
}
void WindowTest::Look(const std::string& name) {
    t.Step(3);  // until the images are loaded
    SaveLook(name);
    EXPECT_THAT(TextFaults(), testing::IsEmpty()) << name;
}
