/*
 * Starts a client on the sample data once, then times the call that shows a window which has been
 * open before. StartClient goes from folders and managers to the table of forms, the UI root and
 * the first panel. Loading advances only while frames run, so the helpers keep running frames
 * until it is done.
 */
#include <benchmark/benchmark.h>

#include <filesystem>
#include <mutex>

#include "core/GameManager.h"
#include "core/Utility.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "loading/ABManager.h"
#include "platform/assets/Template.h"
#include "platform/device/App.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"
#include "support/Paths.h"
#include "ui/UIManager.h"

static void RunFrame() {
    Clock::Advance(0.03);  // another benchmark may have stopped the real clock
    Frame::Run();
}

static void Finish(Routine routine) {
    for (RoutineRef running = Utility::StartCoroutine(std::move(routine)); !running.Done();) RunFrame();
}

static void StartClient() {
    namespace fs = std::filesystem;
    Scenes::Clear();
    App::packageFolder = std::string(kBuildFolder) + "/sample";
    App::dataFolder = (fs::temp_directory_path() / "client-bench").string();
    fs::create_directories(App::dataFolder);
    GameManager::Create();
    ABManager::Init();
    Finish(TableWrapper<UIFormData>::Load("Table/UIForm"));
    static Owned<Template> root = Template::Read("root", R"({ "Canvas": {}, "UIManager": { "m_transCanvas": "." },
        "children": [ { "field": "m_transNormal" }, { "field": "m_transPopUp" }, { "field": "m_transGuid" }, { "field": "m_transFixed" } ] })");
    root->Make();
    UIManager::ShowMainUI(UIFormConst::HelpPanel);
    while (!UIManager::isUIActive(UIFormConst::HelpPanel)) RunFrame();
    for (int i = 0; i < 5; ++i) RunFrame();
}

// Should take at most a tenth of a 60 Hz frame: 1,670 µs.
static void OpenCachedWindow(benchmark::State& state) {
    // The library may call this function several times to find the number of iterations, but the
    // client must start only once.
    static std::once_flag started;
    std::call_once(started, StartClient);
    auto show = [] { UIManager::ShowUIForms(UIFormConst::MsgBox); };
    // The first opening happens before timing, so the loop measures only repeated ones.
    show();
    while (!UIManager::isUIActive(UIFormConst::MsgBox)) RunFrame();
    for ([[maybe_unused]] auto _ : state) {
        state.PauseTiming();
        // Closing and the two frames after it are not timed.
        UIManager::CloseUIForms(UIFormConst::MsgBox);
        RunFrame();
        RunFrame();
        state.ResumeTiming();
        show();
    }
    // No frame runs after the last show, so the window must have become active within the call
    // itself.
    if (!UIManager::isUIActive(UIFormConst::MsgBox)) state.SkipWithError("the window did not open");
}
BENCHMARK(OpenCachedWindow)->Unit(benchmark::kMicrosecond);
