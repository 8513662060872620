/*
 * Runs a city test and two fights while the client's methods are detoured through Lua and back.
 * Wrapping installs the detours in its constructor, and each detour counts its call and invokes
 * the original. The fixtures name Wrapping as their first base, so it is built before the test
 * base and destroyed after it.
 */
#include <regex>

#include "battle/BattleTest.h"
#include "hotpatch/PatchInvokers.h"
#include "support/CityTest.h"
#include "support/PatchScript.h"

namespace {
// Replaces every method of the client by a Lua function that only calls the original.
struct Wrapping {
    Wrapping() {
        // Searched anywhere in the owner's name. PatchToGameInvoker matches "Patch": the Lua
        // function calls its Invoke, so wrapping that would lead back into the wrapper.
        const std::regex itsOwnTools("Patch|Ref[HTC]|Behaviour|Trial");
        for (const NamedSlot& method : ListSlots()) {
            PatchableMethod* patchable = PatchableMethod::Find(method.owner, method.name);
            if (patchable->IsReplaced() || method.name.starts_with("_c_") || std::regex_search(method.owner, itsOwnTools))
                continue;
            Ref<PatchToGameInvoker> original = originals.emplace_back(MakeOwned<PatchToGameInvoker>(patchable));
            // A slot whose self type is void belongs to a static method, which has no object to
            // pass on.
            const bool isStatic = method.slot->self == PointerTo<void>;
            patchable->Replace(
                {.isStatic = true,
                 .script = patch.domain->Call("wrap", {original, isStatic, method.slot->generic}).As<ScriptFunction>()});
        }
    }

    ~Wrapping() {
        // Runs before the members are destroyed, so the script in patch still exists while the
        // invokers are released.
        for (const auto& original : originals) original->Release();
    }

    // Static originals get nil in place of the object; for others the first argument already is
    // the object. Generic methods receive one list, which is unpacked first.
    PatchScript patch{R"(
        calls = 0
        function wrap(original, isStatic, generic)
            local function call(...)
                calls = calls + 1
                if isStatic then return original:Invoke(nil, ...) end
                return original:Invoke(...)
            end
            return generic and function(list) return call(table.unpack(list, 1, #list)) end or call
        end)"};
    std::vector<Owned<PatchToGameInvoker>> originals;
};

struct WrappedCity : Wrapping, CityTest {};  // methods are replaced before the launch

struct WrappedFight : Wrapping, BattleTest {};
}  // namespace

TEST_F(WrappedCity, LevelUpButtonRaisesTheHeroOneLevel) {
    Shared<S_Role> hero = *std::ranges::min_element(Player().m_Roles, {}, [](const auto& role) { return role->m_roleLevel; });
    const int level = hero->m_roleLevel;
    Open(UIFormConst::Role, CampTypeEnum::None, hero, std::vector{hero});
    Press("UI_HeroAttrWin", "m_LevelUpBtn");
    t.Run(1);
    EXPECT_EQ(hero->m_roleLevel, level + 1);
    // Shows that the detours were really taken; otherwise the test would pass without them.
    EXPECT_NE(patch.Evaluate("calls"), "0");
}

TEST_F(WrappedFight, FightPlaysToItsResult) {
    StartFight(CreateReport("ours = side(1001, 2001), enemies = enemy_group(1)"));
    EXPECT_TRUE(PlayToResult());
}

TEST_F(WrappedFight, BrokenReportStillLeadsToTheResult) {  // although the errors pass through Lua
    t.ExpectError("");
    JsonDoc report = CreateReport("ours = side(1001, 2001), enemies = enemy_group(1)");
    report->Remove("process");
    StartFight(std::move(report));
    EXPECT_TRUE(PlayToResult(60));
}
