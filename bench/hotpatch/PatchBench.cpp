/*
 * Times calls in pairs, where the difference within a pair is the cost of patching. The first pair
 * runs the same arithmetic with and without the HOTFIX line. Each other pair shares a
 * PatchedMethod, which holds one Lua text and two ways to call it: PlainCall pushes the arguments
 * by hand in a bare Lua state, and PatchedCall installs the text as a replacement and calls the
 * C++ method.
 */
#include <benchmark/benchmark.h>

#include <lauxlib.h>

#include "hotpatch/PatchableMethod.h"

// Measures what patches cost: a method with an empty slot against the same method without a slot, and replaced methods against a
// plain lua_pcall of the same Lua function with the same arguments.
class BenchBag : public Object {
    FIELDS(BenchBag, void, m_gold)
public:
    // Inlining is forbidden so that each iteration makes a real call. Otherwise the constant
    // arguments could be folded into the loop of the benchmark.
    [[gnu::noinline]] int Price(int item, int count);
    [[gnu::noinline]] int PriceWithoutSlot(int item, int count);
    [[gnu::noinline]] int Rename(const std::string& name);
    [[gnu::noinline]] int Open(const Args& data);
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

int BenchBag::Rename(const std::string& name) {
    HOTFIX(Rename, name);
    return static_cast<int>(name.size());
}

int BenchBag::Open(const Args& data) {
    HOTFIX(Open, data);
    return static_cast<int>(data.size());
}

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

// ---- The same Lua function, called directly and as a replacement
static const std::string kName = "a name of common length";
static const Args kData{3, "sword"};
static const char kListMeta = 0;  // the registry key of the metatable of PushList

struct PatchedMethod {
    const char *name, *text;
    void (*push)(lua_State* lua);  // pushes the arguments that follow the object
    int (*call)(BenchBag& bag);
};

static void PushList(lua_State* lua) {  // pushes a userdata like those that scripts get, with __len and __gc
    lua_newuserdatauv(lua, sizeof(Value), 0);
    if (lua_rawgetp(lua, LUA_REGISTRYINDEX, &kListMeta) == LUA_TNIL) {
        auto length = [](lua_State* l) {
            // Two is also the number of values in kData, so #data gives the same result on both
            // paths.
            lua_pushinteger(l, 2);
            return 1;
        };
        // The __gc entry must be present before lua_setmetatable, as Lua marks a userdata for
        // finalization at that moment.
        static const luaL_Reg meta[] = {{"__len", length}, {"__gc", [](lua_State*) { return 0; }}, {nullptr, nullptr}};
        lua_pop(lua, 1);
        luaL_newlib(lua, meta);
        // One copy is taken off the stack by lua_rawsetp, the other is left for lua_setmetatable.
        // Later calls in the same state find the table in the registry and skip this block.
        lua_pushvalue(lua, -1);
        lua_rawsetp(lua, LUA_REGISTRYINDEX, &kListMeta);
    }
    lua_setmetatable(lua, -2);
}

static const PatchedMethod kNumbers{"Price", "return function(bag, item, count) return item * count end",
                                    [](lua_State* lua) {
                                        lua_pushinteger(lua, 3);
                                        lua_pushinteger(lua, 5);
                                    },
                                    [](BenchBag& bag) { return bag.Price(3, 5); }};
static const PatchedMethod kText{"Rename", "return function(bag, name) return #name end",
                                 [](lua_State* lua) { lua_pushlstring(lua, kName.data(), kName.size()); },
                                 [](BenchBag& bag) { return bag.Rename(kName); }};
static const PatchedMethod kList{"Open", "return function(bag, data) return #data end", PushList,
                                 [](BenchBag& bag) { return bag.Open(kData); }};

static void PlainCall(benchmark::State& state, const PatchedMethod& method) {
    lua_State* lua = luaL_newstate();
    if (luaL_dostring(lua, method.text) != LUA_OK) return state.SkipWithError("the function does not load");
    // From here on the function stays at index 1 and a userdata in place of the bag at index 2.
    // Each iteration calls copies of them.
    lua_newuserdatauv(lua, 8, 0);
    for (auto _ : state) {
        lua_pushvalue(lua, 1);
        lua_pushvalue(lua, 2);
        method.push(lua);
        // Subtracts the two fixed values and the copied function. For kNumbers the top is 6, which
        // leaves 3 arguments: the object, 3 and 5.
        lua_pcall(lua, lua_gettop(lua) - 3, 1, 0);
        benchmark::DoNotOptimize(lua_tointeger(lua, -1));
        // Drops the result. Otherwise the stack would grow and the argument count above would be
        // wrong.
        lua_settop(lua, 2);
    }
    lua_close(lua);
}

static void PatchedCall(benchmark::State& state, const PatchedMethod& method) {
    auto domain = std::make_shared<ScriptDomain>();
    // The slot is found by name, __Hotfix_Price for Price, so the name in a PatchedMethod must
    // match the one in HOTFIX.
    PatchableMethod& patchable = *PatchableMethod::Find("BenchBag", std::string("__Hotfix_") + method.name);
    patchable.Replace({.name = method.name, .isStatic = true, .script = domain->Load(method.text, "bench").As<ScriptFunction>()},
                      domain);
    BenchBag bag;
    for (auto _ : state) benchmark::DoNotOptimize(method.call(bag));
    // The slot belongs to the method and not to this bag, so the replacement would otherwise
    // outlive the benchmark.
    patchable.Restore();
}
BENCHMARK_CAPTURE(PlainCall, numbers, kNumbers)->MinTime(0.2);
BENCHMARK_CAPTURE(PatchedCall, numbers, kNumbers)->MinTime(0.2);
BENCHMARK_CAPTURE(PlainCall, text, kText)->MinTime(0.2);
BENCHMARK_CAPTURE(PatchedCall, text, kText)->MinTime(0.2);
BENCHMARK_CAPTURE(PlainCall, list, kList)->MinTime(0.2);
BENCHMARK_CAPTURE(PatchedCall, list, kList)->MinTime(0.2);
