#include "platform/base/Routine.h"

#include <benchmark/benchmark.h>

static Routine WaitForAnHour() { co_await Seconds(3600); }

// Should take at most a tenth of a 60 Hz frame: 1.67 ms.
static void TenThousandWaitingRoutines(benchmark::State& state) {
    for (int i = 0; i < 10000; ++i) Routines::Start(WaitForAnHour());
    for (auto _ : state) Routines::Step();
    Routines::StopAll();
}
BENCHMARK(TenThousandWaitingRoutines)->Unit(benchmark::kMillisecond);
