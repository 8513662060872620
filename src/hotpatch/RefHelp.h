#pragma once
#include "platform/script/ScriptDomain.h"

// Classes by full name: those of the patch, which shadow the client's, and the client's own.
class RefCacheType {  // one class's members by name; what was not found is remembered too
public:
    explicit RefCacheType(const TypeInfo& itsType) : type(itsType) {}
    // The first of that name, of the class or else of its bases.
    const MethodInfo* GetMethod(const std::string& name);
    const FieldInfo* GetField(const std::string& name);

    const TypeInfo& type;

private:
    std::unordered_map<std::string, const MethodInfo*> m_methods;
    std::unordered_map<std::string, const FieldInfo*> m_fields;
};

struct RefHelp {
    static void Init(ScriptDomain& domain);
    static void ReleaseAll();

    static TypeInfo* GetTypeByFullName(const std::string& name);  // also "int" and "System.Int32"
    static void ForEach(FunctionRef<void(TypeInfo&)> visit);
    static bool IsBaseType(const TypeInfo& type);
    static bool isType(const TypeInfo& type, const TypeInfo& ancestor);  // strictly below it
    static RefCacheType& GetOrCreate(const TypeInfo& type);
    static const MethodInfo* GetMethod(const TypeInfo* type, const std::string& name);
    static const FieldInfo* GetField(const TypeInfo* type, const std::string& name);
    static Value CreateInstaince(const TypeInfo& type);  // logs a constructor that fails, and passes that on
};

// A class of the patch and one object of it. Without that class, or without a patch, calls do nothing.
class RefType {
public:
    RefType() = default;
    explicit RefType(const std::string& fullName);

    // A failure inside the patch disturbs nobody.
    template <class... A>
    void TryInvokeMethod(const std::string& name, A&&... arguments) {
        TryInvokeMethodReturnWithArr(name, {Value(std::forward<A>(arguments))...});
    }
    template <class... A>
    Value TryInvokeMethodReturn(const std::string& name, A&&... arguments) {
        return TryInvokeMethodReturnWithArr(name, {Value(std::forward<A>(arguments))...});
    }
    Value TryInvokeMethodReturnWithArr(const std::string& name, const Args& arguments);
    Value InvokeMethodReturnWithArr(const std::string& name, const Args& arguments);  // the same, but a failure is logged
    Value CallMethod(const std::string& name, const Args& arguments);  // the same, but a failure is thrown
    Value GetField(const std::string& name) const;
    void SetField(const std::string& name, const Value& value) const;

    std::string fullType;
    TypeInfo* type = nullptr;
    Value instance;

private:
    ScriptTable m_keep;  // the class's description outlives its patch for as long as this
};
