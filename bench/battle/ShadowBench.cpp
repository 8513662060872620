/*
 * Measures whole frames of a fight on the software painter, once without and once with projected
 * shadows. Setup builds the battlefield, adds the light and the ground for argument 1 only, and
 * runs some frames before timing starts. RunFrame advances the frozen clock by a fixed step, so
 * the simulated time of a frame does not depend on how long it takes to draw.
 */
#include <benchmark/benchmark.h>

#include <filesystem>

#include "battle/Actor.h"
#include "battle/BattleResourcesManager.h"
#include "battle/Battlefield.h"
#include "battle/rendering/ShadowProjector.h"
#include "core/GameManager.h"
#include "loading/LoadManager.h"
#include "platform/device/App.h"
#include "platform/render/GlContext.h"
#include "platform/render/GlPainter.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"

static void RunFrame() {
    Clock::Advance(1.0 / 60);
    Frame::Run();
}

// Adds the light and the ground of the sample world's battlefield.
static void AddLight(Loads& loads) {
    auto& materials = BattleResourcesManager::Active->ShadowMaterialDict;
    Ref<Node> light = Node::Make("light");
    light->SetPos({3.41F, 8.48F, -3.26F});
    light->SetAngles({58, 320, 0});
    Ref<Projector> projector = light->Add<Projector>();
    projector->orthographic = true;
    projector->orthoSize = 6;
    projector->aspect = 1.34F;
    projector->far = 30;
    projector->material = materials.at("Assets/ArtRes/Materials/PlaneShadowProjector.mat");
    Ref<ShadowProjector> shadows = light->Add<ShadowProjector>();
    shadows->shadowSize = 0.5F;

    Ref<Node> ground = Node::Make("ground");
    ground->SetPos({4.55F, 0.005F, -4.62F});
    ground->SetAngles({90, 320, 0});
    ground->SetLocalScale({16.08F, 14.15F, 1});
    // The mesh arrives while frames run, so its result is read only after Done.
    auto mesh = loads.Load<Mesh>("Assets/ArtRes/Map/ground.mesh");
    while (!mesh.Done()) RunFrame();
    ground->Add<Renderer>()->mesh = mesh.Result();
    ground->Add<ShadowPlane>()->WaitForBattleResourceManager = false;
}

// Complete frames of a fight, rendered by the processor without shadows (argument 0) and with them (1). Should take at most
// 16.7 ms, a frame at 60 Hz.
static void AFightDrawnBySoftware(benchmark::State& state) {
    Clock::Freeze(0);
    Ref<Battlefield> field = Battlefield::Make();
    for (int i = 0; i < 12; ++i)
        field->AddHero(Battlefield::heroes.at(static_cast<std::size_t>(i % 8)), i, 100, 50)->HideShadowPoint();
    Loads loads;
    App::dataFolder = std::filesystem::temp_directory_path() / "bench";  // SetEnableHD saves its setting here
    std::filesystem::create_directories(App::dataFolder);
    GameManager::SetEnableHD(true);
    // Must precede the first drawing, so that the shadows take part in the preparation that is not
    // timed.
    if (state.range(0) != 0) AddLight(loads);
    for (int i = 0; i < 5; ++i) RunFrame();
    GlPainter& painter = GlContext::Current().Painter();
    painter.DrawIfChanged(Frame::drawList);  // compiles the shaders
    for (auto _ : state) {
        RunFrame();
        painter.DrawIfChanged(Frame::drawList);
        // Waits until the drawing is complete. Otherwise an iteration could end with commands
        // still pending.
        glFinish();
    }
    Scenes::Clear();
}
// The CPU time includes all threads of the process, while real time determines the number of
// iterations.
BENCHMARK(AFightDrawnBySoftware)->Arg(0)->Arg(1)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);
