#include "hotpatch/PatchField.h"

#include "platform/base/Routine.h"

static std::map<std::pair<std::string, std::string>, PatchField>& Fields() {
    static auto& fields = *new std::map<std::pair<std::string, std::string>, PatchField>;
    return fields;
}
PatchField* PatchField::Find(const std::string& owner, const std::string& name) {
    if (Fields().empty())
        for (NamedSlot& slot : NameSlots()) {
            PatchField& field = Fields()[{slot.owner, slot.name}];
            field.owner = slot.owner;
            field.name = slot.name;
            field.m_slots.push_back(slot.slot);
        }
    auto found = Fields().find({owner, name});
    return found == Fields().end() ? nullptr : &found->second;
}

struct PatchField::Calling {
    Calling(PatchField& field, const PatchSlot* slot) : m_field(field), m_before(std::exchange(field.m_calling, slot)) {}
    Calling(const Calling&) = delete;
    Calling& operator=(const Calling&) = delete;
    ~Calling() { m_field.m_calling = m_before; }

private:
    PatchField& m_field;
    const PatchSlot* m_before;
};
struct PatchField::Going : Instead {  // a replacement that runs as a routine
    Going(Routine routine, PatchField& field, const PatchSlot* slot)
        : Instead(std::move(routine)), m_field(field), m_slot(slot) {}
    bool Over() override {
        Calling calling(m_field, m_slot);
        return Instead::Over();
    }
    static Routine Run(Going going) { co_await std::move(going); }

private:
    PatchField& m_field;
    const PatchSlot* m_slot;
};
static bool IsRoutine(const Value& result) { return result.type && *result.type == PointerTo<Routine>; }

void PatchField::Fill(const MethodInfo& replacement, std::shared_ptr<ScriptDomain> keep) {
    auto script = std::make_shared<const ScriptFunction>(replacement.script);
    std::vector<std::shared_ptr<RefDelegateBridge>> bridges;
    for (const PatchSlot* slot : m_slots) {
        bridges.push_back(std::make_shared<RefDelegateBridge>());
        bridges.back()->script = script;
        bridges.back()->methodInfo = [this, slot, script](std::span<Value> arguments) {
            Calling calling(*this, slot);
            Value result = script->Invoke(arguments, slot->types[0]);
            if (!result && *slot->types[0] == PointerTo<Routine>) return Value::Own(Routine());  // no result: an empty routine
            return IsRoutine(result) ? Value::Own(Going::Run({result.As<Routine>(), *this, slot})) : result;
        };
    }
    auto before = std::exchange(m_keep, std::move(keep));  // released last: it may keep the calling patch alive
    m_bridges = std::move(bridges);
    Apply();
}
void PatchField::Clear() {
    auto before = std::exchange(m_keep, nullptr);
    m_bridges.clear();
    Apply();
}
void PatchField::Apply() {
    for (std::size_t i = 0; i < m_slots.size(); ++i)
        m_slots[i]->bridge = m_paused || m_bridges.empty() ? nullptr : m_bridges[i].get();
}

// A routine checks its slot when it begins, which is after the call that created it. So the slot must be paused then, too.
static Routine Begin(PatchField& field, Routine routine) {
    bool more = false;
    {
        PatchField::Own own(field);
        more = routine.Advance();
    }
    if (more) {
        Instead rest(std::move(routine));
        co_await std::move(rest);
    }
}
Value PatchField::RunOwn(FunctionRef<Value()> call) {
    Own own(*this);
    Value result = call();
    return IsRoutine(result) ? Value::Own(Begin(*this, result.As<Routine>())) : result;
}
// Returns whether a call refers to this slot. A template has a slot for each instance, for example one per table.
bool PatchField::Means(const PatchSlot& slot, const Value& object) const {
    if (m_slots.size() == 1) return true;
    if (slot.self == PointerTo<void>) return &slot == m_calling;
    if (!object.Followed()) return object.type && *object.type == slot.self;  // fast, without exceptions: tables are read often
    try {
        return object.Address(slot.self) != nullptr;
    } catch (const std::bad_cast&) {
        return false;
    }
}
Value PatchField::InvokeOwn(const Value& object, std::span<const Value> arguments) {
    for (PatchSlot* slot : m_slots) {
        if (!Means(*slot, object)) continue;
        auto fitting = FittingFromScript(*slot, arguments);
        if (fitting) return RunOwn([&] { return slot->Invoke(object, *fitting); });
    }
    throw std::invalid_argument(owner + "." + name + " does not take these arguments, but " + MethodKey(*m_slots.front()) + ")");
}
