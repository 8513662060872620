#include "hotpatch/PatchableMethod.h"

#include "platform/base/Routine.h"

static std::map<std::pair<std::string, std::string>, PatchableMethod>& Methods() {
    static auto& methods = *new std::map<std::pair<std::string, std::string>, PatchableMethod>;
    return methods;
}

PatchableMethod* PatchableMethod::Find(const std::string& owner, const std::string& name) {
    if (Methods().empty())
        for (NamedSlot& slot : ListSlots()) {
            PatchableMethod& method = Methods()[{slot.owner, slot.name}];
            method.owner = slot.owner;
            method.name = slot.name;
            method.m_slots.push_back(slot.slot);
        }
    auto found = Methods().find({owner, name});
    return found == Methods().end() ? nullptr : &found->second;
}

// While it exists, InvokeOriginal calls the original of this slot.
struct PatchableMethod::CallScope {
    CallScope(PatchableMethod& method, const PatchSlot* slot)
        : m_method(method), m_before(std::exchange(method.m_calling, slot)) {}

    CallScope(const CallScope&) = delete;
    CallScope& operator=(const CallScope&) = delete;
    ~CallScope() { m_method.m_calling = m_before; }

private:
    PatchableMethod& m_method;
    const PatchSlot* m_before;
};

// A replacement that is a coroutine. Each time it continues, it has a CallScope.
struct PatchableMethod::RunningReplacement : DelegatedRoutine {
    RunningReplacement(Routine routine, PatchableMethod& method, const PatchSlot* slot)
        : DelegatedRoutine(std::move(routine)), m_method(method), m_slot(slot) {}

    bool Check() override {
        CallScope scope(m_method, m_slot);
        return DelegatedRoutine::Check();
    }
    static Routine Run(RunningReplacement replacement) { co_await std::move(replacement); }

private:
    PatchableMethod& m_method;
    const PatchSlot* m_slot;
};

static bool IsRoutine(const Value& result) { return result.type && *result.type == PointerTo<Routine>; }

void PatchableMethod::Replace(const MethodInfo& replacement, std::shared_ptr<ScriptDomain> domain) {
    auto script = std::make_shared<const ScriptFunction>(replacement.script);
    std::vector<std::shared_ptr<RefDelegateBridge>> bridges;
    for (const PatchSlot* slot : m_slots) {
        bridges.push_back(std::make_shared<RefDelegateBridge>());
        bridges.back()->script = script;
        bridges.back()->methodInfo = [this, slot, script](std::span<Value> arguments) {
            CallScope scope(*this, slot);
            Value result = script->Invoke(arguments, slot->types[0]);
            if (!result && *slot->types[0] == PointerTo<Routine>) return Value::Own(Routine());  // no result: an empty routine
            return IsRoutine(result) ? Value::Own(RunningReplacement::Run({result.As<Routine>(), *this, slot})) : result;
        };
    }
    auto before = std::exchange(m_domain, std::move(domain));  // released last: it may keep the calling patch alive
    m_bridges = std::move(bridges);
    Apply();
}

void PatchableMethod::Restore() {
    auto before = std::exchange(m_domain, nullptr);
    m_bridges.clear();
    Apply();
}

void PatchableMethod::Apply() {
    for (std::size_t i = 0; i < m_slots.size(); ++i)
        m_slots[i]->bridge = m_paused || m_bridges.empty() ? nullptr : m_bridges[i].get();
}

// A routine checks its slot when it begins, which is after the call that created it. So the slot must be paused then, too.
static Routine Begin(PatchableMethod& method, Routine routine) {
    bool more = false;
    {
        PatchableMethod::Pause pause(method);
        more = routine.Advance();
    }
    if (more) {
        DelegatedRoutine rest(std::move(routine));
        co_await std::move(rest);
    }
}

Value PatchableMethod::RunWithOriginal(FunctionRef<Value()> call) {
    Pause pause(*this);
    Value result = call();
    return IsRoutine(result) ? Value::Own(Begin(*this, result.As<Routine>())) : result;
}

// Returns whether a call refers to this slot. A template has a slot for each instance, for example one per table.
bool PatchableMethod::Matches(const PatchSlot& slot, const Value& object) const {
    if (m_slots.size() == 1) return true;
    if (slot.self == PointerTo<void>) return &slot == m_calling;
    if (!object.ObjectRef()) return object.type && *object.type == slot.self;  // fast, without exceptions: tables are read often
    try {
        return object.Address(slot.self) != nullptr;
    } catch (const std::bad_cast&) {
        return false;
    }
}

Value PatchableMethod::InvokeOriginal(const Value& object, std::span<const Value> arguments) {
    for (PatchSlot* slot : m_slots) {
        if (!Matches(*slot, object)) continue;
        auto fitting = ConvertScriptArguments(*slot, arguments);
        if (fitting) return RunWithOriginal([&] { return slot->Invoke(object, *fitting); });
    }
    throw std::invalid_argument(owner + "." + name + " does not take these arguments. It is " + SignatureText(*m_slots.front()));
}
