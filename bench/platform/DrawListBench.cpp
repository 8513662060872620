#include "platform/render/DrawList.h"

#include <benchmark/benchmark.h>

#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Controls.h"
#include "platform/ui/HitTest.h"
#include "platform/ui/Layout.h"

// Fills the screen with 500 cells, each of them a frame with an icon and two texts. Returns one text of each cell.
static std::vector<Ref<Text>> FillScreen() {
    Ref<Node> canvas = Node::Make("canvas");
    canvas->Add<Canvas>();
    std::vector<Ref<Text>> counts;
    auto add = [](const char* name, Ref<Node> parent, Vec2 at, Vec2 size) {
        Ref<Node> node = Node::Make(name, parent);
        Ref<Layout> layout = node->GetOrAdd<Layout>();
        layout->at = at;
        layout->size = size;
        return node;
    };
    for (int i = 0; i < 500; ++i) {
        const int column = i % 25, row = i / 25;
        Ref<Node> cell = add("cell", canvas, {column * 70 - 840, row * 50 - 480}, {66, 46});
        cell->Add<Image>();
        Ref<Layout> icon = add("icon", cell, {0, 0}, {-8, -8})->Get<Layout>();
        icon->anchorMin = {0, 0};
        icon->anchorMax = {1, 1};
        icon->node().Add<Image>();
        Ref<Text> name = add("name", cell, {0, 10}, {60, 20})->Add<Text>();
        Ref<Text> count = add("count", cell, {0, -10}, {60, 20})->Add<Text>();
        name->text = "Hero " + std::to_string(i);
        count->text = "0";
        name->size = count->size = 14;
        counts.push_back(count);
    }
    return counts;
}

// Should take at most a quarter of a 60 Hz frame: 4.2 ms.
static void TwoThousandVisibleElements(benchmark::State& state) {
    std::vector<Ref<Text>> counts = FillScreen();
    int round = 0;
    for (auto _ : state) {
        ++round;
        for (std::size_t i = 0; i < counts.size(); i += 10) counts[i]->text = std::to_string(round);  // some texts change
        Frame::Run();
        if (Frame::drawList.size() != 2000) state.SkipWithError("not all are visible");
    }
    Scenes::Clear();
}
BENCHMARK(TwoThousandVisibleElements)->Unit(benchmark::kMillisecond);

// Runs once for each mouse movement. Should take at most half as long as the frame above.
static void AHitAmongTwoThousandElements(benchmark::State& state) {
    FillScreen();
    Frame::Run();
    for (auto _ : state)
        if (HitTest({960, 540}, false).empty()) state.SkipWithError("nothing is hit");
    Scenes::Clear();
}
BENCHMARK(AHitAmongTwoThousandElements)->Unit(benchmark::kMillisecond);
