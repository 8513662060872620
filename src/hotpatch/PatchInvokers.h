#pragma once
#include "hotpatch/PatchableMethod.h"
#include "hotpatch/RefHelp.h"

// Lets the client call methods of patch classes by name. Each class has one object, which is kept until the patch is released.
class GameToPatchInvoker {
public:
    static void Init();  // calls the patch's Init and passes on its exceptions
    static void Update(unsigned uDeltaTime);
    static void Release();
    static RefType* TryGetRefType(const std::string& strRefType);  // null before the first patch is loaded

    static void TryInvokeMethod(const std::string& strRefType, const std::string& strMethod, const RestArgs& arguments = {});
    static Value TryInvokeMethodReturn(const std::string& strRefType, const std::string& strMethod,
                                       const RestArgs& arguments = {});
};

// Lets a replacement call the client's own method, which is active for the length of the call.
class PatchToGameInvoker : public Object {
    FIELDS(PatchToGameInvoker, void)
public:
    PatchToGameInvoker() = default;
    explicit PatchToGameInvoker(PatchableMethod* itsField);
    // Replaces the client's method `name` with the static method `name` of the patch's class:
    // invoker = PatchToGameInvoker.new(UI_BagPanel, "Refresh", Bag)
    PatchToGameInvoker(const TypeInfo& type, const std::string& name, const TypeInfo& patch);
    PatchToGameInvoker(const TypeInfo& type, const std::string& slotName, const std::string& name, const TypeInfo& patch,
                       const std::string& patchName);

    // These log exceptions, and then return an empty Value.
    Value Invoke(const Value& object, const RestArgs& arguments);
    Value InvokeWithArr(const Value& object, const Args& parameters);
    Value Run(const ScriptFunction& action);  // calls `action`, during which the client's own method is active
    void Release();  // ends the replacement

    PatchableMethod* field = nullptr;  // the original method

private:
    bool Usable();
    bool m_errorLogged = false;
};
