#pragma once
#include "hotpatch/Hotfix.h"
#include "platform/script/ScriptDomain.h"

// A method that patches can replace, found by the names of its class and slot: "UI_BagPanel", "__Hotfix_Refresh_1". For a
// C++ template it stands for all instances, each of which has a slot of its own.
class PatchableMethod {
public:
    static PatchableMethod* Find(const std::string& owner, const std::string& name);

    // `domain`: kept alive while the replacement is in use, even after its patch has been released.
    void Replace(const MethodInfo& replacement, std::shared_ptr<ScriptDomain> domain = nullptr);
    void Restore();
    bool IsReplaced() const { return !m_bridges.empty(); }

    // While a Pause exists, calls run the original method. Replace and Restore take effect when it is destroyed.
    class Pause {
    public:
        explicit Pause(PatchableMethod& method) : m_method(method) {
            ++method.m_paused;
            method.Apply();
        }
        Pause(const Pause&) = delete;
        Pause& operator=(const Pause&) = delete;
        ~Pause() {
            --m_method.m_paused;
            m_method.Apply();
        }

    private:
        PatchableMethod& m_method;
    };

    // Calls the original method. Throws std::invalid_argument if the arguments do not fit.
    Value InvokeOriginal(const Value& object, std::span<const Value> arguments);
    // Runs `call` during a Pause. If it returns a routine, the routine's first step runs during a Pause, too.
    Value RunWithOriginal(FunctionRef<Value()> call);

    std::string owner, name;

private:
    struct CallScope;
    struct RunningReplacement;
    void Apply();
    bool Matches(const PatchSlot& slot, const Value& object) const;

    std::vector<PatchSlot*> m_slots;
    // The slot whose replacement is running. For static methods, InvokeOriginal calls its original.
    const PatchSlot* m_calling = nullptr;
    std::vector<std::shared_ptr<RefDelegateBridge>> m_bridges;  // one for each slot; empty if the method is not replaced
    std::shared_ptr<ScriptDomain> m_domain;
    int m_paused = 0;
};
