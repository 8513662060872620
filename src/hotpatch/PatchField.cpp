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

struct PatchField::Called {
    Called(PatchField& field, const PatchSlot* slot) : m_field(field), m_before(std::exchange(field.m_called, slot)) {}
    Called(const Called&) = delete;
    Called& operator=(const Called&) = delete;
    ~Called() { m_field.m_called = m_before; }

private:
    PatchField& m_field;
    const PatchSlot* m_before;
};
void PatchField::Fill(const MethodInfo& replacement, std::shared_ptr<ScriptDomain> keep) {
    auto script = std::make_shared<const ScriptFunction>(replacement.script);
    std::vector<std::shared_ptr<RefDelegateBridge>> bridges;
    for (const PatchSlot* slot : m_slots) {
        bridges.push_back(std::make_shared<RefDelegateBridge>());
        bridges.back()->script = script;
        bridges.back()->methodInfo = [this, slot, script](std::span<Value> arguments) {
            Called called(*this, slot);
            return script->Invoke(arguments, slot->types[0]);
        };
    }
    auto before = std::exchange(m_keep, std::move(keep));  // it may be the patch that is now calling: let it go last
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

// A routine looks into its slot when it begins, which is after the call that made it.
static Routine Begin(PatchField& field, Routine routine) {
    bool more = false;
    {
        PatchField::Own own(field);
        more = routine.Advance();
    }
    for (; more; more = routine.Advance()) {
        Value last = routine.Last();
        co_await last;
    }
}
Value PatchField::RunOwn(FunctionRef<Value()> call) {
    Own own(*this);
    Value result = call();
    bool begins = result.type && *result.type == PointerTo<Routine>;
    return begins ? Value::Own(Begin(*this, result.As<Routine>())) : result;
}
Value PatchField::InvokeOwn(const Value& object, std::span<const Value> arguments) {
    const bool oneOfMany = m_slots.size() > 1 && m_slots[0]->generic;  // as each table has a method to load it
    if (oneOfMany && !m_called) throw std::logic_error(owner + "." + name + " is known only while its replacement runs");
    for (PatchSlot* slot : m_slots) {
        if (oneOfMany && slot != m_called) continue;
        auto fitting = FittingFromScript(*slot, arguments);
        if (fitting) return RunOwn([&] { return slot->Invoke(object, *fitting); });
    }
    throw std::invalid_argument(owner + "." + name + " does not take these arguments");
}
