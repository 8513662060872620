#pragma once
#include "hotpatch/Hotfix.h"
#include "platform/script/ScriptDomain.h"

// A patch slot by its name, "__Hotfix_Refresh_1" of "UI_BagPanel": one method, or all instances of a generic one.
class PatchField {
public:
    static PatchField* Find(const std::string& owner, const std::string& name);

    // `keep`: what the replacement needs for as long as it stands here, also when its patch has been released.
    void Fill(const MethodInfo& replacement, std::shared_ptr<ScriptDomain> keep = nullptr);
    void Clear();
    bool Filled() const { return !m_bridges.empty(); }

    // While one of these lives the client's own method runs. A slot that is emptied or filled anew meanwhile stays so.
    class Own {
    public:
        explicit Own(PatchField& field) : m_field(field) { ++field.m_paused, field.Apply(); }
        Own(const Own&) = delete;
        Own& operator=(const Own&) = delete;
        ~Own() { --m_field.m_paused, m_field.Apply(); }

    private:
        PatchField& m_field;
    };
    Value InvokeOwn(const Value& object, std::span<const Value> arguments);  // throws what the method throws
    Value RunOwn(FunctionRef<Value()> call);  // which reaches the client's own method

    std::string owner, name;

private:
    struct Calling;
    struct Going;
    void Apply();
    bool Means(const PatchSlot& slot, const Value& object) const;

    std::vector<PatchSlot*> m_slots;
    const PatchSlot* m_calling = nullptr;  // whose replacement is running: the original of that one is meant
    std::vector<std::shared_ptr<RefDelegateBridge>> m_bridges;  // beside the slots, or none
    std::shared_ptr<ScriptDomain> m_keep;
    int m_paused = 0;
};
