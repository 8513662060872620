/*
 * Exercises the slots through which a method can be replaced at run time. Slots() indexes them by
 * "owner.name"; a Patch puts a C++ function into the slots of one name and takes it out again when
 * it goes out of scope. The tests call methods of TrialBag as usual and check what the replacement
 * receives as Values, how its result, errors and changed arguments get back, and how a slot calls
 * the original body. The last test covers the pool of argument arrays.
 */
#include "hotpatch/Hotfix.h"

#include <gtest/gtest.h>

#include "hotpatch/Trial.h"

namespace {
using Body = std::function<Value(std::span<Value>)>;

// A multimap, since several slots may carry the same name. It is filled once, on first use, from
// the slots listed at that moment.
std::multimap<std::string, PatchSlot*>& Slots() {
    static std::multimap<std::string, PatchSlot*> slots = [] {
        std::multimap<std::string, PatchSlot*> all;
        for (const NamedSlot& named : ListSlots()) all.emplace(named.owner + "." + named.name, named.slot);
        return all;
    }();
    return slots;
}

// Returns just one slot if several share the name; Patch::Set walks through all of them.
PatchSlot& SlotOf(const std::string& name) {
    auto found = Slots().find(name);
    if (found == Slots().end()) throw std::runtime_error("no slot " + name);
    return *found->second;
}

// Replaces the methods of all slots with this name for its lifetime.
struct Patch {
    Patch(std::string slotName, Body replacement) : bridge(std::make_shared<RefDelegateBridge>()), name(std::move(slotName)) {
        bridge->methodInfo = std::move(replacement);
        Set(bridge.get());
    }

    // The slots hold a plain pointer to the bridge, so they are cleared before the members are
    // destroyed. They are set to null, not to an earlier bridge, so patches of the same name must
    // not be nested.
    ~Patch() { Set(nullptr); }

    void Set(RefDelegateBridge* to) {
        // Thrown from the constructor, this stops a misspelt name from passing as a patch that
        // does nothing.
        SlotOf(name);  // throws if there is none
        for (auto [slot, end] = Slots().equal_range(name); slot != end; ++slot) slot->second->bridge = to;
    }

    std::shared_ptr<RefDelegateBridge> bridge;
    std::string name;
};

Value Nothing(std::span<Value>) { return {}; }
}  // namespace

TEST(Hotfix, EveryMethodHasASlotBeforeAnythingIsCalled) {
    EXPECT_EQ(Slots().count("TrialBag.__Hotfix_Many"), 1U);
    EXPECT_EQ(Slots().count("TrialBag.__Hotfix_NeverCalled"), 1U);  // also for an inline method that is never called
    EXPECT_EQ(Slots().count("TrialForm.__Hotfix_Kind"), 1U);
    EXPECT_EQ(Slots().count("TrialBag._c__Hotfix_ctor_0"), 1U);
    EXPECT_EQ(Slots().count("TrialBag._c__Hotfix_ctor_1"), 1U);
}

TEST(Hotfix, OverloadsAreNumberedByParametersThenFullNames) {
    EXPECT_EQ(SlotOf("TrialBag.__Hotfix_Sum_0").ParameterCount(), 0);
    // Entry 0 of types is not a parameter; the parameters start at 1.
    EXPECT_EQ(SlotOf("TrialBag.__Hotfix_Sum_2").types[1],
              &PointerTo<float>);  // after Sum(int): System.Int32 comes before System.Single
    EXPECT_EQ(SlotOf("TrialBag.__Hotfix_Sum_3").ParameterCount(), 2);
    const TrialBag bag;
    Patch patch("TrialBag.__Hotfix_Sum_3", [](std::span<Value> arguments) {
        // Argument 0 is the object itself, so Sum(1, 2) arrives as 1 and 2 at places 1 and 2 and
        // gives 1 * 100 + 2 = 102. The other overloads keep their own bodies.
        return arguments[1].As<int>() * 100 + static_cast<int>(arguments[2].As<long>());
    });
    EXPECT_EQ(bag.Sum(1, 2), 102);
    EXPECT_EQ(bag.Sum(1), 1);
    EXPECT_EQ(bag.Sum(0.5F), 50);
}

TEST(Hotfix, ReplacementRunsInsteadOfTheMethodBody) {
    TrialBag bag;
    TrialForm& base = bag;
    {
        Patch patch("TrialBag.__Hotfix_OnOpen", [&](std::span<Value> arguments) {
            EXPECT_EQ(arguments.size(), 3U);
            EXPECT_EQ(arguments[0].As<TrialBag*>(), &bag);
            // The object can be read as its class or its base class, and virtual calls on it still
            // reach TrialBag.
            EXPECT_EQ(arguments[0].As<TrialForm&>().Kind(), 2);
            EXPECT_EQ(arguments[2].As<const std::string&>(), "y");
            return Value();
        });
        base.OnOpen(4, "y");
        EXPECT_EQ(bag.m_name, "base");
        bag.TrialForm::OnOpen(5, "z");  // the base method has a slot of its own
        EXPECT_EQ(bag.m_name, "z5");
    }
    base.OnOpen(3, "x");
    EXPECT_EQ(bag.m_name, "x3");
}

TEST(Hotfix, WrongResultTypesAndErrorsReachTheCaller) {
    TrialBag bag;
    {
        Patch patch("TrialBag.__Hotfix_Kind", [](auto) { return Value(9L); });
        // The result must have exactly the declared type: a long is not converted to int, and an
        // empty Value is no result either. Both throw in the caller, not inside the replacement.
        EXPECT_THROW(bag.Kind(), std::bad_cast);
    }
    {
        Patch patch("TrialBag.__Hotfix_Kind", Nothing);
        EXPECT_THROW(bag.Kind(), std::bad_cast);
    }
    {
        Patch patch("TrialBag.__Hotfix_Kind", [](auto) -> Value { throw std::out_of_range("boom"); });
        EXPECT_THROW(bag.Kind(), std::out_of_range);
    }
    EXPECT_EQ(bag.Kind(), 2);
}

TEST(Hotfix, ReplacementCanChangeOutArguments) {
    TrialBag bag;
    int count = 5;
    std::string text = "in";
    Ref<TrialForm> form;
    Patch patch("TrialBag.__Hotfix_TryGet", [&](std::span<Value> arguments) {
        // Out and reference arguments arrive wrapped in RefOutParam. What is written to value
        // reaches the caller's variable, and a reference argument still shows what the caller
        // passed in, here "in".
        arguments[3].As<RefOutParam<std::string>&>().value += "+patch";
        arguments[4].As<RefOutParam<Ref<TrialForm>>&>().value = &bag;
        return Value(false);
    });
    EXPECT_FALSE(bag.TryGet(1, count, text, form));
    EXPECT_EQ(count, 0);  // cleared by TryGet before the replacement has run
    EXPECT_EQ(text, "in+patch");
    EXPECT_EQ(form.get(), &bag);
}

TEST(Hotfix, DocumentsAreMovedAndRecordsLentToAReplacement) {
    TrialBag bag;
    Value kept;
    {
        Patch patch("TrialBag.__Hotfix_Take", [&](std::span<Value> arguments) {
            kept = arguments[1];
            return Value();
        });
        bag.Take({std::make_unique<int>(77)});
    }
    // The document was moved into the argument, so the kept Value still owns it after the call and
    // after the patch has gone.
    EXPECT_EQ(*kept.As<TrialDoc&>().body, 77);
    {
        Patch patch("TrialBag.__Hotfix_Fill", [&](std::span<Value> arguments) {
            kept = arguments[1];
            kept.As<TrialRecord&>().id = 1;
            return Value();
        });
        TrialRecord record;
        std::vector<int> list;
        bag.Fill(record, list);
        EXPECT_EQ(record.id, 1);
    }
    // The record belongs to the caller and was lent for the call alone. A Value kept beyond that
    // throws instead of reaching into a dead variable.
    EXPECT_THROW(kept.As<TrialRecord&>(), NullReferenceError);
}

TEST(Hotfix, ConstructorPatchRunsAfterTheBody) {
    int calls = 0;
    Patch patch("TrialBag._c__Hotfix_ctor_1", [&](std::span<Value> arguments) {
        ++calls;
        arguments[0].As<TrialBag&>().m_count += arguments[1].As<int>();
        return Value();
    });
    TrialBag a(5);
    TrialBag leavesEarly(-1);  // returns before its last line, after which patches run
    TrialBag other;  // has another constructor
    // The body has stored 5 by the time the replacement adds the argument, hence 10.
    EXPECT_EQ(a.m_count, 10);
    EXPECT_EQ(leavesEarly.m_count, -1);
    EXPECT_EQ(calls, 1);
}

TEST(Hotfix, StaticMethodsAndRoutinesCanBeReplaced) {
    TrialBag bag;
    {
        Patch patch("TrialBag.__Hotfix_Create", [&](std::span<Value> arguments) {
            // A static method has no object in front, so its two parameters are all there is.
            EXPECT_EQ(arguments.size(), 2U);
            return Value::Refer(&bag);
        });
        EXPECT_EQ(TrialBag::Create(1, "n"), &bag);
    }
    Patch patch("TrialBag.__Hotfix_Open", [&](std::span<Value> arguments) {
        // The routine takes what it needs as parameters, which are copied into its frame. Captures
        // would stay in the lambda object, which is gone when the routine resumes.
        auto run = [](int* n, int tab) -> Routine {
            *n = 1;
            co_await NextFrame();
            *n = tab;
        };
        return Value::Own(run(&bag.m_count, arguments[1].As<int>() * 2));
    });
    RoutineRef opening = Routines::Start(bag.Open(7, "b"));
    // The part before the first wait runs within Start. The rest needs both the clock's next frame
    // and a Step, and then stores 7 * 2.
    EXPECT_EQ(bag.m_count, 1);
    Clock::NextFrame();
    Routines::Step();
    EXPECT_EQ(bag.m_count, 14);
    EXPECT_TRUE(opening.Done());
}

TEST(Hotfix, GenericMethodPassesItsArgumentsAsOneList) {
    TrialBag bag;
    int depth = 0;
    Patch patch("TrialBag.__Hotfix_Twice", [&](std::span<Value> arguments) {
        EXPECT_EQ(arguments.size(), 1U);
        Args& list = arguments[0].As<Args&>();
        // The list itself is argument 0; within it the number stands at index 1.
        int x = list.at(1).As<int>();
        int inner = ++depth < 3 ? bag.Twice(x + 1) : 0;
        EXPECT_EQ(list.at(1).As<int>(), x);  // the inner call has its own argument list
        return Value(x * 100 + inner);
    });
    // The calls nest with 1, 2 and 3, and the third stops because depth has reached 3. Each adds
    // its own x * 100 on the way back.
    EXPECT_EQ(bag.Twice(1), 100 + 200 + 300);
}

TEST(Hotfix, AReplacementCanCallTheOriginal) {
    TrialBag bag;
    PatchSlot& slot = SlotOf("TrialBag.__Hotfix_Secret");
    Patch patch("TrialBag.__Hotfix_Secret", [&](std::span<Value> arguments) {
        // With the bridge still in place Invoke would run this replacement again, without end.
        // Putting it back afterwards keeps the patch working for the second call below.
        auto* bridge = std::exchange(slot.bridge, nullptr);
        Value result = slot.Invoke(arguments[0], arguments.subspan(1));
        slot.bridge = bridge;
        return Value(result.As<int>() + 100);
    });
    EXPECT_EQ(bag.CallSecret(4), 108);
    EXPECT_EQ(bag.CallSecret(5), 110);
}

TEST(Hotfix, MethodsAreCalledByNameWithExactTypes) {
    TrialBag bag;
    Value self = Value::Refer(Ref<TrialForm>(&bag));  // a reference to the base class
    Value one[] = {Value(21)}, wide[] = {Value(21L)};
    EXPECT_EQ(SlotOf("TrialBag.__Hotfix_Secret").Invoke(self, one).As<int>(), 42);
    // Invoke converts nothing: a long for an int, a missing argument and the slot of a constructor
    // each fail with an exception.
    EXPECT_THROW(SlotOf("TrialBag.__Hotfix_Secret").Invoke(self, wide), std::bad_cast);
    EXPECT_THROW(SlotOf("TrialBag.__Hotfix_Secret").Invoke(self, {}), std::invalid_argument);
    EXPECT_THROW(SlotOf("TrialBag._c__Hotfix_ctor_0").Invoke(self, {}), std::bad_cast);
    // The types of numbers in templates need not match exactly. The overload that uses most of the arguments is called.
    Args offered{Value(3L), Value(4)};
    // The long and the int are in the opposite order to Sum(int, long) and still fit. Secret takes
    // one parameter, so it uses the 3 and leaves the 4 over.
    EXPECT_EQ(CallNamed(bag, "Sum", offered)->As<int>(), 7);
    EXPECT_EQ(CallNamed(bag, "Secret", offered)->As<int>(), 6);
    EXPECT_FALSE(CallNamed(bag, "Nowhere", {}));
    Value gone;
    {
        TrialBag b;
        gone = Value::Refer(Ref<TrialBag>(&b));
    }
    EXPECT_THROW(SlotOf("TrialBag.__Hotfix_Kind").Invoke(gone, {}), NullReferenceError);
}

TEST(Hotfix, ArgumentArraysAreReusedFirstInFirstOut) {
    RefObjectArrayPools::QueuePool pool;
    ObjectArray a = pool.New(3);
    ObjectArray b = pool.New(3);
    const Value *first = a.data(), *second = b.data();
    pool.Delete(std::move(a));
    // Arrays of length 3 are kept at index 2. The first one returned sits in single; a queue is
    // created only when a second one comes, and then holds both.
    EXPECT_TRUE(pool.Pools[2].single);
    pool.Delete(std::move(b));
    EXPECT_EQ(pool.Pools[2].queue->size(), 2U);
    ObjectArray again = pool.New(3);
    EXPECT_EQ(again.data(), first);
    EXPECT_EQ(pool.New(3).data(), second);
    EXPECT_TRUE(pool.Pools[2].queue);  // the queue is kept
    EXPECT_THROW(pool.New(21), std::out_of_range);
}
