#include <benchmark/benchmark.h>

#include <lua.hpp>

#include "hotpatch/PatchField.h"
#include "hotpatch/RefHelp.h"

// What a patch costs: a call through an empty slot against the same call without one, and a replaced call against a bare
// protected call of the same Lua function with the same arguments.
class BenchBag : public Object {
    FIELDS(BenchBag, void, m_gold)
public:
    [[gnu::noinline]] int Price(int item, int count);
    [[gnu::noinline]] int PriceWithoutSlot(int item, int count);
    int m_gold = 3;
};
int BenchBag::Price(int item, int count) {
    HOTFIX(Price, item, count);
    for (int i = 0; i < 8; ++i) m_gold = m_gold * item + count;
    return m_gold;
}
int BenchBag::PriceWithoutSlot(int item, int count) {
    for (int i = 0; i < 8; ++i) m_gold = m_gold * item + count;
    return m_gold;
}
static constexpr const char* kFunction = "return function(bag, item, count) return item * count end";

static void CallWithoutSlot(benchmark::State& state) {
    BenchBag bag;
    for (auto _ : state) benchmark::DoNotOptimize(bag.PriceWithoutSlot(3, 5));
}
BENCHMARK(CallWithoutSlot)->MinTime(0.2);
static void CallThroughEmptySlot(benchmark::State& state) {
    BenchBag bag;
    for (auto _ : state) benchmark::DoNotOptimize(bag.Price(3, 5));
}
BENCHMARK(CallThroughEmptySlot)->MinTime(0.2);

// `limited`: with the count of instructions that every script of the client is under.
static void BareProtectedCall(benchmark::State& state, bool limited) {
    lua_State* lua = luaL_newstate();
    if (limited)
        lua_sethook(
            lua, [](lua_State*, lua_Debug*) {}, LUA_MASKCOUNT, 1000);
    if (luaL_dostring(lua, kFunction) != LUA_OK) return state.SkipWithError("the function does not load");
    lua_newuserdatauv(lua, 8, 0);
    for (auto _ : state) {
        lua_pushvalue(lua, 1);
        lua_pushvalue(lua, 2);
        lua_pushinteger(lua, 3);
        lua_pushinteger(lua, 5);
        lua_pcall(lua, 3, 1, 0);
        benchmark::DoNotOptimize(lua_tointeger(lua, -1));
        lua_pop(lua, 1);
    }
    lua_close(lua);
}
BENCHMARK_CAPTURE(BareProtectedCall, unlimited, false)->MinTime(0.2);
BENCHMARK_CAPTURE(BareProtectedCall, limited, true)->MinTime(0.2);
static void PatchedCall(benchmark::State& state) {
    auto domain = std::make_shared<ScriptDomain>();
    MethodInfo method{.name = "Price", .isStatic = true, .script = domain->Load(kFunction, "bench").As<ScriptFunction>()};
    PatchField& field = *PatchField::Find("BenchBag", "__Hotfix_Price");
    field.Fill(method, domain);
    BenchBag bag;
    for (auto _ : state) benchmark::DoNotOptimize(bag.Price(3, 5));
    field.Clear();
}
BENCHMARK(PatchedCall)->MinTime(0.2);
