#pragma once
#include "hotpatch/Hotfix.h"
#include "platform/script/ScriptDomain.h"

// A method that patches can replace, found by the names of its class and slot: "UI_BagPanel", "__Hotfix_Refresh_1". For a
// template it stands for all instances.
class PatchField {
public:
    static PatchField* Find(const std::string& owner, const std::string& name);

    // `keep`: the domain to keep alive while the replacement is in use, even after its patch has been released.
    void Fill(const MethodInfo& replacement, std::shared_ptr<ScriptDomain> keep = nullptr);
    void Clear();
    bool Filled() const { return !m_bridges.empty(); }

    // While an Own exists, calls run the client's own method. Fill and Clear take effect when it is destroyed.
    class Own {
    public:
        explicit Own(PatchField& field) : m_field(field) { ++field.m_paused, field.Apply(); }
        Own(const Own&) = delete;
        Own& operator=(const Own&) = delete;
        ~Own() { --m_field.m_paused, m_field.Apply(); }

    private:
        PatchField& m_field;
    };
    Value InvokeOwn(const Value& object, std::span<const Value> arguments);  // calls the client's own method
    Value RunOwn(FunctionRef<Value()> call);  // runs `call`; meanwhile the client's own method is active

    std::string owner, name;

private:
    struct Calling;
    struct Going;
    void Apply();
    bool Means(const PatchSlot& slot, const Value& object) const;

    std::vector<PatchSlot*> m_slots;
    const PatchSlot* m_calling = nullptr;  // the slot whose replacement is running; InvokeOwn calls its original
    std::vector<std::shared_ptr<RefDelegateBridge>> m_bridges;  // one for each slot; empty if the method is not replaced
    std::shared_ptr<ScriptDomain> m_keep;
    int m_paused = 0;
};
