/*
 * Tests calls that cross between C++ and Lua through replaced methods of TrialBag, TableWrapper
 * and others. A PatchScript loads the Lua code, PatchToGameInvoker or PatchHotFixer puts a Lua
 * function in place of a method, and the C++ side then calls that method as usual. Within a
 * replacement, original:Invoke runs the method's own body. The slots outlive a single test, so
 * tests that replace a method take the replacement out again at the end.
 */
#include <gmock/gmock.h>

#include "data/tables/HeroTables.h"
#include "data/tables/SkillTables.h"
#include "hotpatch/Trial.h"
#include "support/PatchScript.h"
#include "support/SampleTables.h"
#include "support/Test.h"

using testing::HasSubstr;

// Arguments and results of calls between the client and a patch.

static const PatchDelegateRegister::Signatures shapes([](ScriptDomain& domain) { domain.RegisterCallback<int(int)>(); });

TEST_F(PlayerTest, ReplacedRoutineCanRunTheOriginal) {
    PatchScript patch(R"(
        Slow = class { "P.Slow" }
        function Slow.static.Open(bag, tab, name)
            return coroutine.create(function()
                coroutine.yield(original:Invoke(bag, tab + 1, name))
                bag.m_count = bag.m_count * 10
                coroutine.yield(original:Run(function() return bag:Open(bag.m_count + 2, name) end))
            end)
        end)");
    patch.Run("original = PatchToGameInvoker.new(TrialBag, 'Open', Slow)");
    auto bag = MakeOwned<TrialBag>();
    RoutineRef opening = Routines::Start(bag->Open(3, "x"));
    t.Until([&] { return opening.Done(); });
    // Open gets 3 and the original 3 + 1 = 4; that times 10 is 40, and the second original call
    // stores 40 + 2.
    EXPECT_EQ(bag->m_count, 42);
    patch.Run("original:Release()");
}

TEST_F(PlayerTest, RoutineWithAnEmptyReplacementEndsAtOnce) {
    PatchScript patch;
    patch.Run("PatchHotFixer.ReplaceFunc(TrialBag, 'Open', function() end)");
    auto bag = MakeOwned<TrialBag>();
    // The Lua function returns nothing where a routine is expected. That has to count as a
    // finished routine, since the caller waits for whatever it gets.
    EXPECT_TRUE(Routines::Start(bag->Open(3, "x")).Done());
    EXPECT_EQ(bag->m_log, "made");
    patch.Run("PatchHotFixer.ReplaceFunc(TrialBag, 'Open', nil)");
}

TEST_F(PlayerTest, OriginalMethodAcceptsLuaTablesAndFunctions) {
    PatchScript patch(R"(
        Bag = class { "P.Bag" }
        function Bag.static.Mix(bag, career, f, list, node, ref, last)
            return original:Invoke(bag, career, function(x) return f:Call(x) + 1 end, { 7, 8, 9 }, node, ref, last)
        end)");
    patch.Run("original = PatchToGameInvoker.new(TrialBag, 'Mix', Bag)");
    TrialBag bag;
    // The address stands for a type whose contents nobody reads: it is passed once as a pointer
    // and once as a reference and has to come through Lua unchanged.
    auto* thing = reinterpret_cast<IncompleteType*>(&bag);
    EXPECT_EQ(bag.Mix(TrialCareer::Mage, [](int x) { return x + 3; }, {1}, thing, *thing), "753same!");
    patch.Run("original:Release()");
}

TEST_F(PlayerTest, DelayedReplacementLoadsTheRightTable) {
    PatchScript patch(R"(
        Table = class { "P.Table" }
        function Table.static.Load(list)
            return coroutine.create(function()
                coroutine.yield(NextFrame())
                coroutine.yield(original:Invoke(nil, list[1]))
            end)
        end)");
    patch.Run("original = PatchToGameInvoker.new(TableWrapper, 'Load', Table)");
    SampleTables tables;
    tables.Load<HeroData>("Hero");
    tables.Load<SkillData>("Skill");
    t.Step(3);
    patch.Run("original:Release()");
    ASSERT_TRUE(TableWrapper<HeroData>::Instance && TableWrapper<SkillData>::Instance);
    EXPECT_TRUE(TableWrapper<HeroData>::Instance->GetData(6005));
    // Row 6005 belongs to the heroes; finding it among the skills would mean that the two loads
    // were mixed up.
    EXPECT_FALSE(TableWrapper<SkillData>::Instance->GetData(6005));
}

TEST_F(PlayerTest, LuaFunctionConvertsToEveryCallbackType) {
    PatchScript patch("function f() end");
    auto function = patch.domain->Global("f").As<ScriptFunction>();
    for (const NamedSlot& method : ListSlots())
        for (const std::type_info* type : method.slot->types.subspan(1))
            if (std::string kind = Demangle(*type); kind.starts_with("std::function<") || kind.starts_with("Slot<")) {
                EXPECT_TRUE(function.ReadAs(*type)) << method.owner << "." << method.name << ": " << kind;
            }
}

TEST_F(PlayerTest, ReturnedRecordBecomesInvalidWithItsObject) {
    PatchScript patch(R"(
        Bag = class { "P.Bag" }
        function Bag.static.First(bag) return original:Invoke(bag) end)");
    patch.Run("original = PatchToGameInvoker.new(TrialBag, 'First', Bag)");
    // Three ways to the same record: through the replaced method, straight to the original and by
    // the method's name.
    for (const char* ask : {"bag:First()", "original:Invoke(bag)", "RefType.new(bag):InvokeMethodReturn('First')"}) {
        auto bag = MakeOwned<TrialBag>();
        patch.domain->Global("bag", Ref<TrialBag>(bag));
        // Fill accepts the record while its bag is alive, so the later failure can only come from
        // the bag's end.
        patch.Run(std::string("record, other = ") + ask + ", TrialBag.new() other:Fill(record, {})");
        bag = {};
        Object::FreeEnded();
        EXPECT_THAT(patch.Evaluate("select(2, pcall(other.Fill, other, record, {}))"), HasSubstr("missing")) << ask;
    }
    patch.Run("original:Release()");
}

TEST_F(PlayerTest, PatchCanCreateObjectsWithAReplacedConstructor) {
    PatchScript patch;
    patch.Run("PatchHotFixer.ReplaceField(TrialBag, '_c__Hotfix_ctor_1', function(bag, count) bag.m_count = count * 2 end)");
    // The replacement runs on the constructed object and overwrites the count: 4 * 2.
    EXPECT_EQ(patch.Evaluate("TrialBag.new(4).m_count"), "8");
    patch.Run("PatchHotFixer.ReplaceField(TrialBag, '_c__Hotfix_ctor_1', nil)");
}

TEST_F(PlayerTest, RejectedOverloadLeavesItsArgumentsToTheNext) {
    PatchScript patch;
    // The function is hidden inside a nested list, so the table is refused only while it is being
    // converted. The message must still name it as the fault in argument 2.
    EXPECT_THAT(patch.Evaluate("select(2, pcall(NetGameManager.sendmsg, 131, { list = { print } }))"),
                HasSubstr("argument 2: a function"));
}

TEST_F(PlayerTest, EndlessRecursionIsReportedWithOneStackTrace) {
    PatchScript patch;
    // Each bag:Secret goes through the client and back into this function, so the error passes
    // many layers of Lua and C++ on its way out. None of them may add a trace of its own.
    patch.Run("PatchHotFixer.ReplaceFunc(TrialBag, 'Secret', function(bag, x) return bag:Secret(x) end)");
    std::string error;
    TrialBag bag;
    try {
        bag.CallSecret(1);
    } catch (const ScriptError& e) {
        error = e.what();
    }
    EXPECT_EQ(error.find("stack traceback"), error.rfind("stack traceback"));
    // No colon may stand between the place and "overflow", so the message can't carry a second
    // place in front. The pattern has to match the full text, hence the tail for the lines of the
    // trace.
    EXPECT_THAT(error, testing::MatchesRegex("patch:1: [^:]*overflow(.|\n)*"));
    patch.Run("PatchHotFixer.ReplaceFunc(TrialBag, 'Secret', nil)");
}
