#include <gmock/gmock.h>

#include "hotpatch/ILCommonBehaviour.h"
#include "hotpatch/ILHotPatchManager.h"
#include "hotpatch/PatchHotFixer.h"
#include "hotpatch/PatchRegister.h"
#include "hotpatch/Trial.h"
#include "hotpatch/TrialWindow.h"
#include "platform/files/Files.h"
#include "platform/scene/Node.h"
#include "support/PatchSigner.h"
#include "support/Paths.h"
#include "support/Test.h"

using testing::Contains;
using testing::HasSubstr;

namespace {
std::string TrialPatch() { return Files::Read(std::string(kSourceFolder) + "/tests/hotpatch/TrialPatch.lua").value(); }

ILHotPatchManager* g_manager = nullptr;
const PatchDelegateRegister::Signatures releasing([](ScriptDomain& domain) {  // lets a patch call the manager's Release
    domain.Global("release", NativeFunction([](const Args&) {
                      g_manager->Release();
                      return Value();
                  }));
});

class Patch : public PlayerTest {
protected:
    Patch() {
        manager = MakeOwned<ILHotPatchManager>(HotPatchSettings{
            signer.PublicKey(), "cipher", [this](std::string path, std::shared_ptr<std::optional<std::string>> bytes) -> Routine {
                co_await NextFrame();
                if (auto found = files.find(path); found != files.end()) *bytes = found->second;
            }});
        window->m_title = Node::Make("Title")->Add<Text>();
    }

    void Publish(std::string text) {
        for (std::size_t i = 0; i < text.size(); ++i) text[i] = static_cast<char>(text[i] ^ "cipher"[i % 6]);
        files[ILHotPatchManager::m_SignatureFilePath] = signer.Sign(text);
        files[ILHotPatchManager::m_HotPatchFilePath] = text;
    }

    bool Load() {
        RoutineRef loading = Routines::Start(manager->Init());
        t.Until([&] { return loading.Done(); });
        return manager->IsInited();
    }

    std::string Title(int tab) {
        window->Refresh(tab);
        return window->m_title->text;
    }

    PatchSigner signer;
    std::map<std::string, std::string> files;
    Owned<ILHotPatchManager> manager;
    Ref<TrialWindow> window = Node::Make("Window")->Add<TrialWindow>();
};
}  // namespace

TEST_F(Patch, APatchIsLoadedReleasedAndLoadedAgain) {
    Publish(TrialPatch());
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(Title(1), "Bag 1");
        EXPECT_EQ(window->Price(3, 5), 15);
        ASSERT_TRUE(Load());
        EXPECT_EQ(Title(1), "Bag 2 (patched)");  // the replacement has called the original
        EXPECT_EQ(Title(1), "Bag 2 (patched)");
        EXPECT_EQ(window->Price(3, 5), 7);
        EXPECT_FALSE(Guarded([&] { window->Careless(); }));
        EXPECT_EQ(window->m_count, 0);
        for (int i = 0; i < 3; ++i) manager->Update(16);
        manager->Release();
        EXPECT_THAT(t.Log(), Contains(HasSubstr("ran for 3 frames")));
        window->Careless();
        EXPECT_EQ(std::exchange(window->m_count, 0), 1);
    }
    t.ExpectError("a mistake in the patch");
    EXPECT_EQ(Title(1), "Bag 1");
}

TEST_F(Patch, InvalidPatchIsReportedAndIgnored) {
    const std::function<void(std::string & file, std::string & signature)> faults[] = {
        [](auto& file, auto&) { file[0] ^= 1; },
        [](auto& file, auto&) { file.back() ^= 1; },
        [](auto&, auto& signature) { signature[5] ^= 1; },
        [](auto&, auto& signature) { signature.clear(); },
        [](auto& file, auto& signature) { signature = PatchSigner().Sign(file); },
    };
    for (const auto& spoil : faults) {
        Publish(TrialPatch());
        spoil(files[ILHotPatchManager::m_HotPatchFilePath], files[ILHotPatchManager::m_SignatureFilePath]);
        EXPECT_FALSE(Load());
        EXPECT_EQ(Title(1), "Bag 1");
    }
    t.ExpectError("not signed by its owner");
    files.clear();
    EXPECT_FALSE(Load()) << "a missing patch should not log an error";
    manager->Update(16);
}

TEST_F(Patch, APatchThatFailsHalfwayLeavesNothingBehind) {
    Publish("if then");
    EXPECT_FALSE(Load());
    t.ExpectError("InitPatchDomain failed for exception : HotPatchDll:1");
    Publish(TrialPatch() + "\nfunction Manager:Init() error('not today') end");
    EXPECT_FALSE(Load());
    t.ExpectError("not today");
    EXPECT_EQ(Title(1), "Bag 1");
    EXPECT_EQ(window->Price(3, 5), 15);
}

TEST_F(Patch, ReleaseIsCalledAfterAFailedInit) {
    Publish(TrialPatch() + R"(
        function Manager:Init()
            PatchHotFixer.ReplaceFunc(TrialWindow, "Describe", function() return "patched" end)
            error("not today")
        end
        function Manager:Release()
            PatchHotFixer.ReplaceFunc(TrialWindow, "Describe", nil)
            print("undone")
        end)");
    EXPECT_FALSE(Load());
    t.ExpectError("not today");
    EXPECT_THAT(t.Log(), Contains("undone"));
    EXPECT_EQ(window->Describe(nullptr, true, 1), "");
}

TEST_F(Patch, FailedPatchLeavesNoReplacements) {
    const std::string fill = "\nPatchHotFixer.ReplaceFunc(TrialWindow, 'Describe', function() return 'patched' end)\n";
    for (const char* mistake : {"Nowhere.field = 1", "function Manager:Init() error('not today') end",
                                "function Manager:ctor() print('made') error('not today') end"}) {
        Publish(TrialPatch() + fill + mistake);
        EXPECT_FALSE(Load());
        EXPECT_EQ(window->Describe(nullptr, true, 1), "") << mistake;
    }
    t.ExpectError("index a nil value (global 'Nowhere')");
    t.ExpectError("not today");
    EXPECT_EQ(std::ranges::count(t.Log(), "made"), 1);  // a manager whose constructor has failed is not created again for Release
}

TEST_F(Patch, PatchReleasedDuringACallCannotAddReplacements) {
    g_manager = manager.get();
    Publish(TrialPatch() + R"(
        function Manager:Update()
            release()
            subscribed = pcall(function() window.m_onPrice:Subscribe(function() end) end)
            replaced = PatchHotFixer.ReplaceFunc(TrialWindow, "Price", function() return 1 end)
            print(tostring(subscribed) .. " " .. tostring(replaced))
        end)");
    ASSERT_TRUE(Load());
    manager->PatchDomain()->Global("window", window);
    manager->Update(16);
    EXPECT_THAT(t.Log(), Contains("false false"));
    t.ExpectError("is of no loaded patch");
    EXPECT_EQ(window->Price(3, 5), 15);
}

TEST_F(Patch, PatchReleasedWhileLoadingIsNotInstalled) {
    g_manager = manager.get();
    for (const char* text : {"\nrelease()", "\nfunction Manager:Init() release() end"}) {
        Publish(TrialPatch() + text);
        EXPECT_FALSE(Load());
        EXPECT_EQ(Title(1), "Bag 1");
    }
    t.ExpectError("InitPatchDomain failed for exception : the patch has released itself");
    t.ExpectError("InitPatchInvoker failed for exception : the patch has released itself");
}

TEST_F(Patch, PatchCanReleaseItselfWhileListingClasses) {
    g_manager = manager.get();
    for (const char* look : {"PatchHotFixer.FindAttribute('HotPatchProj.HP_Mark', found)", "RefHelp.ForEach(found)"}) {
        Publish(TrialPatch() + R"(
            local C = class { "P.Marked", attributes = { { "HotPatchProj.HP_Mark" }, { "HotPatchProj.HP_Mark" } } }
            function found(type) release() end
            function look() )" +
                look + " end");
        ASSERT_TRUE(Load());
        manager->PatchDomain()->Call("look");
        EXPECT_FALSE(manager->IsInited());
        EXPECT_EQ(Title(1), "Bag 1");
    }
}

TEST_F(Patch, MistakesInReplacementsAreNamedAndSkipped) {
    Publish(R"(
        local P = class { "P", attributes = { { "HotPatchProj.HP_ReplaceType", "TrialWindow" } } }
        P "HotPatchProj.HP_ReplaceFunction" function P:Refresh() end
        P "HotPatchProj.HP_ReplaceFunction" function P.static.Nowhere() end
        P("HotPatchProj.HP_ReplaceFunction", TrialWindow, "__Hotfix_Price") function P.static.Other() return 1 end
        P("HotPatchProj.HP_ReplaceFunction", "__Hotfix_Price") function P.static.Again() return 2 end
        P("HotPatchProj.HP_ReplaceFunction", TrialBag) function P.static.Sum() end
        local Q = class { "Q", attributes = { { "HotPatchProj.HP_ReplaceType", "TrialWindwo" } } }
        Q "HotPatchProj.HP_ReplaceFunction" function Q.static.Refresh() end)");
    EXPECT_TRUE(Load());
    for (const char* hint :
         {"there is no class TrialWindwo", "TrialWindow.__Hotfix_Price is replaced twice, now by P method:Again",
          "there is __Hotfix_Sum_2: System.Int32(System.Single)"})
        EXPECT_THAT(t.Log(), Contains(hint));
    t.ExpectError("Type:P method:Refresh is not static fun!");
    t.ExpectError("hotType:P method:Nowhere not find srcType:TrialWindow.__Hotfix_Nowhere hot field!");
    t.ExpectError("hotType:P method:Sum not find srcType:TrialBag.__Hotfix_Sum hot field!");
    t.ExpectError("Type:Q method:Refresh not set srcType!");
    EXPECT_EQ(window->Price(3, 5), 2);
}

TEST_F(Patch, TypeErrorsNameTheLineOfThePatch) {
    Publish(R"(
        local P = class { "P", attributes = { { "HotPatchProj.HP_ReplaceType", "TrialWindow" } } }
        P.static.__Hotfix_Price = PatchToGameInvoker
        P "HotPatchProj.HP_ReplaceFunction" function P.static.Price(window, item) return P.__Hotfix_Price:Invoke(window, item) end
        P "HotPatchProj.HP_ReplaceFunction" function P.static.Describe() return {} end)");
    ASSERT_TRUE(Load());
    EXPECT_FALSE(Guarded([&] { window->Price(3, 5); }));
    t.ExpectError("TrialWindow.__Hotfix_Price does not take these arguments. It is System.Int32(System.Int32, System.Int32)");
    t.ExpectError("HotPatchDll:4: a number expected, found a nil");
    EXPECT_FALSE(Guarded([&] { window->Describe(nullptr, true, 1); }));
    t.ExpectError("HotPatchDll:5: a text expected, found a table");
}

TEST_F(Patch, ManuallyFilledSlotOutlivesThePatch) {
    Publish(
        "price = 40 PatchHotFixer.ReplaceFunc(TrialWindow, 'Price', function(window, item, count) price = price + 1 return price end)");
    EXPECT_TRUE(Load());
    EXPECT_EQ(window->Price(1, 1), 41);
    manager->Release();
    EXPECT_EQ(window->Price(1, 1), 42);
    EXPECT_TRUE(PatchHotFixer::ReplaceFunc(TypeInfo::Of<TrialWindow>(), "Price", nullptr));
    EXPECT_EQ(window->Price(1, 1), 1);
}

TEST_F(Patch, FailingOriginalIsLogged) {
    Publish(TrialPatch());
    ASSERT_TRUE(Load());
    window->m_title = nullptr;  // makes the original fail when the replacement calls it
    EXPECT_FALSE(Guarded([&] { window->Refresh(1); }));
    t.ExpectError("use of a missing Text");
    t.ExpectError("index a nil value (field 'm_title')");
}

TEST_F(Patch, ReleasedPatchStaysReleasedAfterAPause) {
    Publish(TrialPatch());
    ASSERT_TRUE(Load());
    PatchableMethod& method = *PatchableMethod::Find("TrialWindow", "__Hotfix_Price");
    {
        PatchableMethod::Pause pause(method);
        EXPECT_EQ(window->Price(3, 5), 15);
        manager->Release();
    }
    EXPECT_EQ(window->Price(3, 5), 15);  // the replacement has not been restored
}

TEST_F(Patch, ReplacementReceivesArgumentsOfEveryType) {
    Publish(R"(PatchHotFixer.ReplaceFunc(TrialWindow, 'Describe', function(window, other, open, size)
        return (other and 'window ' .. other.m_count or 'none') .. (open and ' open ' or ' closed ') .. size * 2 end))");
    ASSERT_TRUE(Load());
    Ref<TrialWindow> other = Node::Make("Other")->Add<TrialWindow>();
    other->m_count = 7;
    for (int time = 0; time < 3; ++time) {  // scripts cache the window after the first call
        EXPECT_EQ(window->Describe(other, true, 1.25F), "window 7 open 2.5");
        EXPECT_EQ(window->Describe(nullptr, false, 1), "none closed 2.0");
    }
    other->node().Destroy();
    EXPECT_EQ(window->Describe(other, true, 1), "none open 2.0");
    PatchHotFixer::ReplaceFunc(TypeInfo::Of<TrialWindow>(), "Describe", nullptr);
}

TEST_F(Patch, PatchComponentsAreUpdatedOnNodes) {
    Publish(TrialPatch() + R"(
        local C = class { "HotPatchProj.Common" }
        function C:OnAwake(component) seen = 0 component.UpdateAction = function(c) seen = seen + 1 end end
        function start(node) ticker = AddComponent(node, Ticker) end)");
    ASSERT_TRUE(Load());
    Ref<Node> node = Node::Make("Ticking");
    manager->PatchDomain()->Call("start", {node});
    node->SetActive(false);
    auto common = node->Add<ILCommonBehaviour>();
    common->m_HotPatchClassName = "HotPatchProj.Common";
    node->SetActive(true);
    t.Step(3);
    EXPECT_GE(manager->PatchDomain()->Global("ticker").As<ScriptTable>().Get("seen").As<int>(), 3);
    EXPECT_GE(manager->PatchDomain()->Global("seen").As<int>(), 3);
    manager->Release();
    t.Step(2);  // both have no effect any more
}

TEST_F(Patch, PatchComponentKnowsItsNodeInAwake) {
    Publish(TrialPatch() + R"(
        local C = class { "P.Known", base = Component }
        C.label = Text
        function C:Awake() known = self.native ~= nil and self.label == nil and not self.started end
        local Plain = class { "P.Plain" }
        function start(node)
            AddComponent(node, C)
            return known, not pcall(AddComponent, node, Plain)
        end
        function started(node) local knows, refuses = start(node) return tostring(knows) .. " " .. tostring(refuses) end)");
    ASSERT_TRUE(Load());
    EXPECT_EQ(manager->PatchDomain()->Call("started", {Node::Make("Known")}).As<std::string>(), "true true");
}

TEST_F(Patch, PatchCanInspectClasses) {
    Publish(TrialPatch() + R"(
        local Base = class { "P.Base" }
        Base.title = Text
        function Base:ctor(window) self.window = window end
        function Base:Greet() end
        Ticker.speed = 3
        _G.Ticker = Ticker
        Child = class { "P.Child", base = "P.Base" }
        function names(list)
            local all = {}
            for i = 1, #list do all[i] = list[i].name end
            return table.concat(all, " ")
        end
        function count(base)
            local n = 0
            RefHelp.ForEach(function(type) if RefHelp.isType(type, base) then n = n + 1 end end)
            return n
        end)");
    ASSERT_TRUE(Load());
    manager->PatchDomain()->Global("node", Node::Make("Asked"));
    auto ask = [&](const std::string& what) {
        Value answer = manager->PatchDomain()->Load("return tostring(" + what + ")", "ask");
        return answer.As<std::string>();
    };
    const std::pair<const char*, const char*> answers[] = {
        {"RefHelp.GetTypeByFullName('P.Child') == Child", "true"},
        {"RefHelp.GetTypeByFullName('P.Nowhere')", "nil"},
        {"RefHelp.GetMethod(TrialWindow, 'Price').parameters[2]", "System.Int32"},
        {"RefHelp.GetMethod(Child, 'Greet').name", "Greet"},
        {"RefHelp.GetMethod(TrialWindow, 'Nowhere')", "nil"},
        {"RefHelp.IsBaseType(RefHelp.GetTypeByFullName('int'))", "true"},
        {"names(RefHelp.GetSerializeField(TrialWindow))", "m_title m_count m_parts"},  // callbacks are left out
        {"names(RefHelp.GetSerializeField(Child))", "title"},
        {"names(RefHelp.GetSerializeField(TrialBag.new()))", "m_log m_count m_name"},
        {"RefType.new(TrialBag.new()):Type() == TrialBag", "true"},
        {"RefType.new(Child):Instance().class == Child", "true"},
        {"RefHelp.isListType(RefHelp.GetField(TrialWindow, 'm_title'))", "false"},
        {"RefHelp.GetElementByList(RefHelp.GetField(TrialWindow, 'm_parts')) == Text", "true"},
        {"RefHelp.CreateInstaince(TrialBag, 4).m_count", "4"},  // calls the constructor that takes a number
        {"RefHelp.CreateInstaince(RefHelp.GetTypeByFullName('P.Base'), 'me').window", "me"},
        {"RefHelp.CreateInstaince(Child, TrialBag.new(5)).window.m_count", "5"},  // calls the inherited constructor
        {"RefType.new('int'):GetField('value')", "nil"},
        {"RefType.new(AddComponent(node, Ticker)):GetField('speed')", "3"},  // a field of the patch's object, not of its adapter
        {"RefType.new('PatchHotFixer'):InvokeMethodReturn('GetTypeByName', 'P/Child')", "nil"},
        {"RefType.new('PatchHotFixer'):InvokeMethodReturn('GetTypeByName', 'P.Child') == Child", "true"},  // no instances
        {"count(Child)", "0"},
    };
    for (auto [what, answer] : answers) EXPECT_EQ(ask(what), answer) << what;
    EXPECT_GT(std::stoi(ask("count(Component)")), 100);
}

TEST_F(Patch, RefTypeAccessesMembersByName) {
    Publish(TrialPatch() + R"(
        local Child = class { "P.Child" }
        Child.title = TrialWindow
        Child.count = 3
        function Child:ctor(parent) self.parent = parent end
        function Child:Add(n) self.count = self.count + n return self.count end
        function Child:Fail() error("not today") end
        function handle(window)
            local own = RefType.new(window)
            own:SetField("m_count", own:GetField("m_count") + 1)
            return own:InvokeMethodReturn("Price", 3, 5)
        end)");
    ASSERT_TRUE(Load());
    RefType child("P.Child");
    EXPECT_EQ(child.InvokeMethodReturn("Add", {4}).As<int>(), 7);
    child.SetField("count", 20);
    EXPECT_EQ(child.GetField("count").As<int>(), 20);
    EXPECT_FALSE(child.GetField("nowhere"));
    child.SetField("nowhere", 1);
    EXPECT_FALSE(child.GetField("nowhere"));
    EXPECT_FALSE(child.TryInvokeMethodReturn("Fail"));
    EXPECT_FALSE(child.InvokeMethodReturn("Fail"));
    t.ExpectError("not today");

    RefType same(child.Instance());
    RefType other(Value(child.Type()), window);
    EXPECT_EQ(same.GetField("count").As<int>(), 20);  // refers to the same object
    EXPECT_EQ(other.instance.As<ScriptTable>().Get("parent").As<Ref<TrialWindow>>(), window);

    window->m_count = 1;
    EXPECT_EQ(manager->PatchDomain()->Call("handle", {window}).As<int>(), 7);  // as defined by the patch
    EXPECT_EQ(window->m_count, 2);
    RefType native{Value(window)};
    native.TrySetField("m_count", "a text");
    EXPECT_EQ(native.TryGetField("m_count").As<int>(), 2);
    native.SetField("m_count", "a text");
    t.ExpectError("TrialWindow.m_count takes a System.Int32");

    manager->Release();
    EXPECT_FALSE(child.GetField("count"));
    EXPECT_FALSE(child.InvokeMethodReturn("Add", {1}));
}

TEST_F(Patch, PatchClassMayShareTheNameOfItsBase) {
    Publish(TrialPatch() + R"(
        local Bag = class { "TrialBag", base = TrialBag }
        function Bag:Extra() end
        function found(name)
            local method = RefHelp.GetMethod(RefHelp.GetTypeByFullName("TrialBag"), name)
            return method and method.name or "none"
        end)");
    ASSERT_TRUE(Load());
    for (auto [name, answer] : {std::pair("Extra", "Extra"), {"Sum", "Sum"}, {"Nowhere", "none"}})
        EXPECT_EQ(manager->PatchDomain()->Call("found", {name}).As<std::string>(), answer);
}

TEST_F(Patch, ObjectsCreatedByAPatchAreGarbageCollected) {
    Publish(TrialPatch());
    ASSERT_TRUE(Load());
    auto run = [&](const char* text) { return manager->PatchDomain()->Load(text, "make"); };
    Ref<TrialBag> bag(run("bag = TrialBag.new(7) return bag").As<Ref<TrialBag>>().get());
    EXPECT_EQ(bag->m_count, 7);
    run("for i = 1, 20000 do local other = TrialBag.new() end");  // triggers the garbage collector, which has to keep `bag`
    EXPECT_TRUE(bag);
    run("bag = nil for i = 1, 20000 do local other = TrialBag.new() end");
    EXPECT_FALSE(bag);
    EXPECT_THROW(run("TrialBag.new(1, 2)"), ScriptError);
}

TEST_F(Patch, InvokerReplacesAMethodAndKeepsTheOriginal) {
    Publish(TrialPatch() + R"(
        Sale = class { "P.Sale" }
        function Sale.static.Price(window, item, count) return sale:Invoke(window, item, count) - 1 end
        function start() sale = PatchToGameInvoker.new(TrialWindow, "Price", Sale) end
        function stop() sale:Release() end)");
    ASSERT_TRUE(Load());
    manager->PatchDomain()->Call("start");
    EXPECT_EQ(window->Price(3, 5), 14);
    manager->PatchDomain()->Call("stop");
    EXPECT_EQ(window->Price(3, 5), 15);
}

TEST_F(Patch, NestedClassIsFoundByBothItsNames) {
    Publish(TrialPatch() + R"(
        local Inner = class { "P.Inner", attributes = { { "HotPatchProj.HP_ReplaceType", "BehaviourAdapter/Adaptor" } } }
        Inner "HotPatchProj.HP_ReplaceFunction" function Inner.static.Update(component) updated = true end)");
    ASSERT_TRUE(Load());
    EXPECT_TRUE(PatchableMethod::Find("BehaviourAdapter+Adaptor", "__Hotfix_Update")->IsReplaced());
}

TEST_F(Patch, CallsIntoAMissingPatchAreLogged) {
    GameToPatchInvoker::TryInvokeMethod("HotPatchProj.HP_TableManager", "PatchLoadTables");
    EXPECT_THAT(t.Log(),
                Contains(HasSubstr(
                    "Invoke HotPatchProj.HP_TableManager.PatchLoadTables Failed for HotPatchProj.HP_TableManager is null")));
    Publish(TrialPatch());
    ASSERT_TRUE(Load());
    GameToPatchInvoker::TryInvokeMethod("HotPatchProj.HP_TableManager", "PatchLoadTables");
    PatchToGameInvoker nowhere(nullptr);
    for (int i = 0; i < 2; ++i) EXPECT_FALSE(nowhere.Invoke(Value(), {}));
    t.ExpectError("no method of the client to call");
}
