#include "platform/script/ScriptDomain.h"

#include <gmock/gmock.h>

#include "platform/base/Routine.h"

using testing::HasSubstr;

namespace {
struct LogRecorder {  // records the log during its lifetime
    std::string all;

    LogRecorder() {
        Log::output = false;
        Log::record = [this](const std::string& text, Log::Level) { all += text + "\n"; };
    }

    ~LogRecorder() { Log::record = nullptr; }
};

std::string ExceptionText(const std::function<void()>& f) {
    try {
        f();
    } catch (const ScriptError& error) {
        return error.what();
    }
    return "none";
}
}  // namespace

enum class ToyKind { Plain, Shiny = 4 };

struct ToyPart {
    FIELDS(ToyPart, void, id, name)
    int id = 0;
    std::string name;
};

class Toy : public Object {
    FIELDS(Toy, void, m_name, m_size, m_kind, m_friend, m_parts, m_pair, m_places, m_at, m_onPress, m_onPlay)
    METHODS(Toy, Sum, Grow, Rename, Find, Press, Friend, Fail)
public:
    long Sum(int a, short b) { return a + b; }
    void Grow(std::uint64_t steps) { m_size += static_cast<float>(steps); }
    void Rename(const std::string& name) { m_name = name; }

    bool Find(int id, int& count, Ref<Toy>& other) {
        count += id;
        other = m_friend;
        return true;
    }

    void Press(int times) { m_onPress.Raise(times); }
    Ref<Toy> Friend() { return m_friend; }
    void Fail() { throw std::out_of_range("the toy is broken"); }

    std::string m_name = "ball";
    float m_size = 1.5F;
    ToyKind m_kind = ToyKind::Shiny;
    Ref<Toy> m_friend;
    std::vector<ToyPart> m_parts{{1, "a"}, {2, "b"}};
    std::array<int, 2> m_pair{};
    std::map<std::string, int> m_places;
    Vec3 m_at{};
    Event<int> m_onPress;
    std::function<int(int)> m_onPlay;
};

template struct Registered<Toy>;

TEST(ScriptDomain, ScriptFunctionsTakeAndReturnJsonTables) {
    ScriptDomain server;
    std::string sent;
    server.Global("push", NativeFunction([&](const Args& a) {
                      sent += std::to_string(a.at(0).As<int>()) + a.at(1).As<ScriptTable>().Json();
                      return Value(a.at(0).As<int>() + 1);
                  }));
    server.Load(R"(
        local gold = 5
        function answer(id, request)
            gold = gold + request.num
            local pushed = push(id, { gold = gold, list = {}, name = "a\"b" })
            return { id = pushed, items = { request.ids[2], 0.5, true } }
        end)",
                "bag.lua");
    Value request = server.Load("return { num = 3, ids = { 7, 8000000000 } }", "request");
    Value answer = server.Call("answer", {131, request});
    EXPECT_EQ(sent, R"(131{"gold":8,"list":[],"name":"a\"b"})");
    EXPECT_EQ(answer.As<ScriptTable>().Json(), R"({"id":132,"items":[8000000000,0.5,true]})");
    EXPECT_EQ(answer.As<ScriptTable>().Get("items").As<ScriptTable>().Get(1).As<std::int64_t>(), 8000000000);
}

TEST(ScriptDomain, JsonKeepsEveryMemberOfATableOrReportsIt) {
    ScriptDomain domain;
    auto json = [&](const std::string& table) { return domain.Load("return " + table, "x").As<ScriptTable>().Json(); };
    EXPECT_EQ(json("{ 1, nil, { [5] = 'five', [0] = 'zero', ten = 10 } }"), R"([1,null,{"0":"zero","5":"five","ten":10}])");
    EXPECT_EQ(json("table.pack(7, 8)"), "[7,8]");
    const std::pair<const char*, const char*> refused[] = {
        {"{ 1, 2, name = 'Ann' }", "a list of length 2 cannot have the key name"},
        {"{ list = { 'first', [7] = 'seventh' } }", "a list of length 1 cannot have the key 7"},
        {"{ [5] = 'a', ['5'] = 'b' }", "the key 5 both as a number and as a text"},
        {"{ [2.5] = 'a' }", "found 2.5"},
    };
    for (const auto& [table, problem] : refused) EXPECT_THAT(ExceptionText([&] { json(table); }), HasSubstr(problem)) << table;
}

TEST(ScriptDomain, ListsFromTablePackMayEndWithNil) {
    ScriptDomain domain;
    auto pack = [&](const std::string& items) { return domain.Load("return table.pack(" + items + ")", "x"); };
    EXPECT_EQ(pack("7, nil, 9, nil, nil").As<ScriptTable>().Json(), "[7,null,9]");
    EXPECT_EQ(pack("7, nil").As<std::vector<int>>(), std::vector{7});
    EXPECT_EQ(pack("7, nil").As<Args>().size(), 2U) << "a method that is called with this list needs both arguments";
    EXPECT_THROW(domain.Load("return { n = 1767441600 }", "x").As<Args>(), std::bad_cast) << "this is a record with a time";
}

TEST(ScriptDomain, ErrorsCarryTheStackTraceAndLeakNothing) {
    ScriptDomain domain;
    auto held = std::make_shared<int>(1);
    domain.Global("fail", NativeFunction([&](const Args&) -> Value {
                      auto copy = held;
                      throw std::runtime_error("no such hero");
                  }));
    domain.Load("function outer() fail() end  function caught() return select(2, pcall(fail)) end", "mail.lua");
    EXPECT_THAT(ExceptionText([&] { domain.Call("outer"); }),
                testing::AllOf(HasSubstr("no such hero"), HasSubstr("mail.lua:1"), HasSubstr("'outer'")));
    EXPECT_EQ(held.use_count(), 1);
    EXPECT_THAT(domain.Call("caught").As<std::string>(), HasSubstr("no such hero"));
    EXPECT_THAT(ExceptionText([&] { domain.Load("x = = 1", "bad.lua"); }), HasSubstr("bad.lua:1"));
    EXPECT_THAT(ExceptionText([&] { domain.Call("nowhere"); }), HasSubstr("nowhere"));
}

TEST(ScriptDomain, ScriptsCannotLeaveTheSandbox) {
    ScriptDomain domain;
    for (const char* name :
         {"io", "os", "debug", "package", "require", "load", "loadfile", "dofile", "loadstring", "collectgarbage"})
        EXPECT_FALSE(domain.Global(name)) << name;
    for (const char* text : {"setmetatable({}, { __gc = function() end })", "getmetatable('').__index.dump(print)", "\x1bLua"})
        EXPECT_NE(ExceptionText([&] { domain.Load(text, "x"); }), "none") << text;
}

TEST(ScriptDomain, ScriptsAreStoppedAtInstructionAndMemoryLimits) {
    const char* const endless[] = {
        "while true do end",
        "while true do pcall(function() while true do end end) end",
        "xpcall(function() while true do end end, function() while true do end end)",
        "while true do local c = coroutine.wrap(function() pcall(function() while true do end end) while true do end end) pcall(c) end",
        "while true do pcall(coroutine.wrap(function() for i = 1, 900 do end end)) end",
        "local t <close> = setmetatable({}, { __close = function() while true do end end }) while true do end",
    };
    for (const char* text : endless) {
        ScriptDomain domain;
        EXPECT_THAT(ExceptionText([&] { domain.Load(text, "x"); }), HasSubstr("million instructions")) << text;
        EXPECT_EQ(domain.Load("for i = 1, 1000000 do end return 7", "y").As<int>(), 7);  // each call has its own limit
    }
    ScriptDomain domain;
    EXPECT_THAT(ExceptionText([&] { domain.Load("local s = 'x' while true do s = s .. s end", "x"); }), HasSubstr("memory"));
    EXPECT_NE(ExceptionText([&] { domain.Load("local function f() return 1 + f() end f()", "x"); }), "none");
    EXPECT_EQ(domain.Load("return 7", "y").As<int>(), 7);
}

TEST(ScriptDomain, ScriptsCanUseFieldsAndMethodsOfObjects) {
    ScriptDomain domain;
    Owned<Toy> toy = MakeOwned<Toy>(), other = MakeOwned<Toy>();
    toy->m_friend = other;
    domain.Global("toy", Ref<Toy>(toy));
    auto run = [&](const std::string& text) { return domain.Load(text, "x"); };
    EXPECT_EQ(run("return toy:Sum(2, 3)").As<int>(), 5);
    run(R"(toy:Rename("cube")
           toy.m_size = 2
           toy.m_kind = 0
           toy.m_friend.m_name = toy.m_name .. "!"
           toy.m_at = { x = 1, z = 3 })");
    EXPECT_EQ(toy->m_name, "cube");
    EXPECT_EQ(toy->m_size, 2);
    EXPECT_EQ(toy->m_kind, ToyKind::Plain);
    EXPECT_EQ(other->m_name, "cube!");
    EXPECT_EQ(toy->m_at, Vec3(1, 0, 3));
    run(R"(toy.m_parts[2].name = "wheel"
           toy.m_places = { north = 3 }
           toy.m_places.north = toy.m_places.north + 1)");
    EXPECT_EQ(toy->m_parts[1].name, "wheel");
    EXPECT_EQ(toy->m_places["north"], 4);
    run(R"(toy.m_parts = { { id = 9 }, { id = 10 }, { id = 11 } }
           toy.m_pair = { 7, 8 })");
    EXPECT_EQ(toy->m_pair, (std::array{7, 8}));
    EXPECT_EQ(toy->m_parts.at(2).id, 11);
    EXPECT_EQ(run("return #toy.m_parts").As<int>(), 3);
    const Value sum = run(R"(local sum = 0
                             for _, part in ipairs(toy.m_parts) do sum = sum + part.id end
                             return sum)");
    EXPECT_EQ(sum.As<int>(), 30);
    EXPECT_TRUE(run("return toy:Friend() == toy.m_friend and toy ~= toy.m_friend and toy.m_friend.m_friend == nil").As<bool>());
    run(R"(count = { value = 5 }
           other = {}
           toy:Find(2, count, other))");
    EXPECT_TRUE(run("return count.value == 7 and other.value == toy.m_friend").As<bool>());
    for (const char* wrong :
         {"toy.m_nothing = 1", "return toy.m_nothing", "toy:Sum(1)", "toy:Sum(1.5, 2)", "toy:Sum(1, 70000)", "toy:Sum('1', 2)",
          "toy:Grow(-1)", "toy.m_friend = 5", "toy.m_size = 'big'", "toy.m_parts = { { id = 1 }, id = 2 }",
          "toy.m_pair = { 1, 2, 3 }", "toy.m_parts[4].id = 1", "toy.Rename('x')"})
        EXPECT_NE(ExceptionText([&] { run(wrong); }), "none") << wrong;
    EXPECT_THAT(ExceptionText([&] { run("return toy.m_nothing"); }), HasSubstr("Toy has no member m_nothing"));
    EXPECT_THAT(ExceptionText([&] { run("toy.m_parts = { { id = 1, size = 2 } }"); }), HasSubstr("ToyPart has no field size"));
    EXPECT_THAT(ExceptionText([&] { run("toy.m_friend = 5"); }), HasSubstr("a Toy expected, found a System.Int32"));
    EXPECT_THAT(ExceptionText([&] { run("toy:Fail()"); }), HasSubstr("the toy is broken"));
    run("kept = toy.m_parts[3]");
    toy->m_parts.clear();
    EXPECT_NE(ExceptionText([&] { run("return kept.id"); }), "none");
    toy = nullptr;
    EXPECT_THAT(ExceptionText([&] { run("return toy.m_name"); }), HasSubstr("missing"));
    Object::FreeEnded();
}

TEST(ScriptDomain, ScriptFunctionsServeAsCallbacksUntilTheDomainEnds) {
    LogRecorder log;
    Owned<Toy> toy = MakeOwned<Toy>();
    ScriptFunction kept;
    {
        ScriptDomain domain;
        domain.RegisterCallback<void(int)>();
        domain.RegisterCallback<int(int)>();
        domain.Global("toy", Ref<Toy>(toy));
        domain.Load(R"(toy.m_onPress:Subscribe(function(n) toy.m_size = n end)
                       toy.m_onPlay = function(n) return n * 2 end
                       function twice(n) return n * 2 end)",
                    "x");
        toy->Press(3);
        EXPECT_EQ(toy->m_size, 3);
        EXPECT_EQ(toy->m_onPlay(4), 8);
        kept = domain.Global("twice").As<ScriptFunction>();
    }
    toy->Press(9);
    EXPECT_EQ(toy->m_size, 3);
    EXPECT_EQ(toy->m_onPlay(4), 0);
    EXPECT_FALSE(kept.Call({2}));
    EXPECT_THAT(log.all, HasSubstr("has been unloaded"));
}

TEST(ScriptDomain, DomainCanBeDestroyedDuringItsOwnCall) {
    LogRecorder log;
    auto domain = std::make_unique<ScriptDomain>();
    domain->Global("stop", NativeFunction([&](const Args&) {
                       domain.reset();
                       return Value();
                   }));
    domain->Load("function run() stop() return 5 end", "x");
    auto run = domain->Global("run").As<ScriptFunction>();
    EXPECT_EQ(run.Call().As<int>(), 5);
    EXPECT_FALSE(run.Call());
}

TEST(ScriptDomain, LuaCoroutineRunsAsARoutine) {
    Clock::Freeze(0);
    ScriptDomain domain;
    domain.Load(R"(
        steps = 0
        local function inner()
            steps = steps + 10
            coroutine.yield()
            steps = steps + 10
        end
        function makeRoutine()
            return coroutine.create(function()
                steps = 1
                coroutine.yield(Seconds(0.1))
                steps = 2
                coroutine.yield(coroutine.create(inner))
                steps = steps + 1
            end)
        end)",
                "x");
    Value routine = domain.Global("makeRoutine").As<ScriptFunction>().Invoke({}, &PointerTo<Routine>);
    RoutineRef run = Routines::Start(routine.As<Routine>());
    std::string seen;
    for (int frame = 0; frame < 9 && !run.Done(); ++frame) {
        Clock::Advance(0.05);
        Clock::NextFrame();
        Routines::Step();
        seen += std::to_string(domain.Global("steps").As<int>()) + " ";
    }
    EXPECT_TRUE(run.Done());
    EXPECT_THAT(seen, testing::EndsWith("12 23 "));
}

TEST(ScriptDomain, DeclaredClassesAreListedWithTheirMembersAndAttributes) {
    ScriptDomain domain;
    domain.BindAll();
    std::vector<Owned<Toy>> toys;
    domain.RegisterBaseClass(TypeInfo::Of<Toy>(),
                             [&](const ScriptTable&) { return Value(Ref<Toy>(toys.emplace_back(new Toy))); });
    domain.Load(R"(
        local Base = class { "Proj.Base" }
        function Base:ctor(size) self.size = size end
        function Base:Size() return self.size end
        local Bag = class { "Proj.Bag", base = "Proj.Base", attributes = { { "Proj.Replace", "UI_Bag" }, { "Proj.Other", Toy } } }
        Bag.static.field = Toy
        Bag "Proj.Function"
        Bag("Proj.More", 5)
        function Bag.static.Open(a) return a + 1 end
        function Bag:Size() return Base.Size(self) * 2 end
        local T = class { "Proj.Toy", base = Toy }
        function T:ctor()
            self:Rename("mine")
            self.m_size = 3
        end)",
                "patch");
    auto types = domain.Types();
    ASSERT_EQ(types.size(), 4U);
    TypeInfo& bag = *types[1];
    EXPECT_EQ(bag.base, types[0]);
    EXPECT_EQ(bag.attributes.at(0).arguments.at(0).As<std::string>(), "UI_Bag");
    EXPECT_EQ(bag.attributes.at(1).arguments.at(0).As<TypeInfo*>()->name, "Toy");
    EXPECT_EQ(bag.fields.at(0).type, "Toy");
    EXPECT_FALSE(bag.fields.at(0).Get({}));
    EXPECT_EQ(bag.methods.at(0).attributes.at(1).arguments.at(0).As<int>(), 5);
    EXPECT_EQ(bag.methods.at(0).Invoke({}, std::array{Value(2)}).As<int>(), 3);
    Value object = bag.New({21});
    EXPECT_EQ(bag.methods.at(1).Invoke(object, {}).As<int>(), 42);
    EXPECT_EQ(types[3]->name, "Toy");
    Value toy = types[2]->New();
    EXPECT_EQ(toy.As<ScriptTable>().Get("native").As<Ref<Toy>>()->m_name, "mine");
}
