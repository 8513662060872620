/*
 * Measures how long a parsed template takes to create its nodes and to remove them again; the JSON
 * is read once, before timing.
 */
#include <benchmark/benchmark.h>

#include "platform/assets/Template.h"
#include "platform/scene/Scenes.h"

// Creates a window of 300 nodes. Should take a fraction of a frame.
static void MakeWindow(benchmark::State& state) {
    std::string json = R"({ "size": [900, 700], "children": [)";
    // Each pass adds a button with two children, three nodes in all.
    for (int i = 0; i < 100; ++i)
        json += std::string(i ? "," : "") +
                R"({ "size": [90, 40], "Button": {}, "children": [ { "Text": "Buy" }, { "Image": {} } ] })";
    auto window = Template::Read("Window.prefab", json + "] }");
    for (auto _ : state) {
        window->Make()->Destroy();
        Object::FreeEnded();
    }
}
BENCHMARK(MakeWindow)->Unit(benchmark::kMicrosecond);
