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

    static void TryInvokeMethod(const std::string& strRefType, const std::string& strMethod, const RestArgs& arguments = {});
    static Value TryInvokeMethodReturn(const std::string& strRefType, const std::string& strMethod,
                                       const RestArgs& arguments = {});
};

// A replacement calls the method that it replaces: the slot is empty meanwhile.
class PatchToGameInvoker : public Object {
    FIELDS(PatchToGameInvoker, void)
public:
    PatchToGameInvoker() = default;
    explicit PatchToGameInvoker(PatchField* itsField);
    // Puts the static method `name` of the patch's class in the place of the client's:
    // invoker = PatchToGameInvoker.new(UI_BagPanel, "Refresh", Bag)
    PatchToGameInvoker(const TypeInfo& type, const std::string& name, const TypeInfo& patch);
    PatchToGameInvoker(const TypeInfo& type, const std::string& slotName, const std::string& name, const TypeInfo& patch,
                       const std::string& patchName);

    Value Invoke(const Value& object, const RestArgs& arguments);
    Value InvokeWithArr(const Value& object, const Args& parameters);  // a failure is logged, and gives none
    Value Run(const ScriptFunction& action);
    void Release();

    PatchField* field = nullptr;

private:
    bool Usable();
    bool m_complained = false;
};
