#pragma once
#include "hotpatch/PatchField.h"
#include "hotpatch/RefHelp.h"

// Client code calls a method of a patch class by name. Each class has one object, kept until the patch is released.
class GameToPatchInvoker {
public:
    static void Init();  // throws what the patch's own Init throws
    static void Update(unsigned uDeltaTime);
    static void Release();
    static RefType* TryGetRefType(const std::string& strRefType);  // none before the first load

    template <class... A>
    static void TryInvokeMethod(const std::string& strRefType, const std::string& strMethod, A&&... arguments) {
        Invoke("Invoke", strRefType, strMethod, {Value(std::forward<A>(arguments))...});
    }
    template <class... A>
    static Value TryInvokeMethodReturn(const std::string& strRefType, const std::string& strMethod, A&&... arguments) {
        return Invoke("InvokeReturn", strRefType, strMethod, {Value(std::forward<A>(arguments))...});
    }

private:
    static Value Invoke(const char* call, const std::string& strRefType, const std::string& strMethod, const Args& arguments);
};

// A replacement calls the method that it replaces: the slot is empty meanwhile.
class PatchToGameInvoker : public Object {
    FIELDS(PatchToGameInvoker, void)
    METHODS(PatchToGameInvoker, Invoke, InvokeWithArr, Run, Release)
public:
    PatchToGameInvoker() = default;
    explicit PatchToGameInvoker(PatchField* itsField) : field(itsField) {}
    Value Invoke(const Value& object, const RestArgs& arguments) { return InvokeWithArr(object, arguments); }
    Value InvokeWithArr(const Value& object, const Args& parameters);  // a failure is logged, and gives none
    Value Run(const ScriptFunction& action);
    void Release();

    PatchField* field = nullptr;

private:
    bool Usable();
    bool m_complained = false;
};
