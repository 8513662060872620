#include <benchmark/benchmark.h>

#include "battle/Actor.h"
#include "battle/Battlefield.h"
#include "battle/actor/BuffStateController.h"
#include "battle/actor/HealthController.h"
#include "battle/hud/UI_PopupNumberManager.h"
#include "platform/render/Particles.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"

static void Spark(const Actor& hit) {
    Ref<Node> sparks = Node::Make("sparks");
    sparks->SetPos(hit.node().Pos() + Vec3(0, 1, 0));
    sparks->Add<Renderer>()->stretched = true;
    Ref<Particles> particles = sparks->Add<Particles>();
    particles->loop = false;
    particles->duration = 0.3F;
    sparks->DestroyAfter(0.3);
}

// A busy fight of twelve heroes: in each frame one of them is hit and gets a buff. Should take at most half of a 60 Hz frame:
// 8.3 ms. With argument 1 sparks appear five times a second, which may take a few percent longer.
static void FightOfTwelve(benchmark::State& state) {
    Clock::Freeze(0);
    Ref<Battlefield> field = Battlefield::Make();
    std::vector<Ref<Actor>> actors;
    for (int i = 0; i < 12; ++i)
        actors.push_back(field->AddHero(Battlefield::heroes.at(static_cast<std::size_t>(i % 8)), i, 100, 50));
    int frame = 0;
    for (auto _ : state) {
        Actor& hit = *actors[static_cast<std::size_t>(++frame % 12)];
        hit.HealthController->HP.SetValue(20 + frame % 80);
        hit.BuffStateController->SetBuffStates({{frame % 2 ? 601 : 607, BuffInfo::normal}});
        UI_PopupNumberManager::Active->AddPopupNumber(hit, -1, PopupNumberType::Damage);
        if (state.range(0) != 0 && frame % 12 == 0) Spark(hit);
        if (frame % 30 == 0) field->StartRound(frame / 30);
        Clock::Advance(1.0 / 60);
        Frame::Run();
    }
    Scenes::Clear();
}
BENCHMARK(FightOfTwelve)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
