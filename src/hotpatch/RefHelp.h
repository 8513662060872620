#pragma once
#include "hotpatch/Hotfix.h"
#include "platform/script/ScriptDomain.h"

// One class's members by name; what was not found is remembered too.
class RefCacheType {
public:
    explicit RefCacheType(const TypeInfo& itsType);
    // The first of that name, of the class or else of its bases.
    const MethodInfo* GetMethod(const std::string& name);
    const FieldInfo* GetField(const std::string& name);
    const MethodInfo* GetCtor(const TypeInfo* argument);  // that takes one such thing, or one of its bases

    const TypeInfo& type;

private:
    std::unordered_map<std::string, const MethodInfo*> m_methods;
    std::unordered_map<std::string, const FieldInfo*> m_fields;
    std::unordered_map<const TypeInfo*, const MethodInfo*> m_ctors;
};

// What the client and its patches ask about classes, while a patch is loaded. In a patch a class stands for itself:
// RefHelp.GetMethod(UI_BagPanel, "Refresh")
struct RefHelp {
    static void Init(ScriptDomain& domain);
    static void ReleaseAll();

    // A class of the patch hides the client's of the same name. Numbers and texts go by "int" and by "System.Int32".
    static TypeInfo* GetTypeByFullName(const std::string& name);
    static void ForEach(const std::function<void(TypeInfo&)>& visit);
    static bool IsBaseType(const TypeInfo& type);  // a number or text
    static bool isType(const TypeInfo& type, const TypeInfo& ancestor);  // strictly below it

    static RefCacheType& GetOrCreate(const TypeInfo& type);
    static const MethodInfo* GetMethod(const TypeInfo* type, const std::string& name);
    static const FieldInfo* GetField(const TypeInfo* type, const std::string& name);
    static const MethodInfo* GetConstructor(const TypeInfo* type, const TypeInfo* argument);

    // What templates fill: each a FieldInfo, the class's own before its base's. Of an object, those of its class.
    static Args GetSerializeField(const TypeInfo& type);
    static Args GetSerializeField(const Value& object);
    static bool isListType(const FieldInfo& field);
    static TypeInfo* GetElementByList(const FieldInfo& field);

    // With `parent`, if a constructor takes it. Logs a constructor that fails, and passes that on.
    static Value CreateInstaince(const TypeInfo& type, const Value& parent = {});
};

// A class, usually of the patch, and one object of it. Without that class, or without a patch, calls do nothing.
// Patches can have one too: RefType.new("P.Child"):GetField("title")
class RefType : public Object {
    FIELDS(RefType, void)
public:
    RefType() = default;
    explicit RefType(const Value& of);  // the class, its full name, or an object that is there already
    RefType(const Value& of, const Value& parent);  // see CreateInstaince
    RefType(const RefType& other) : RefType() { *this = other; }
    RefType& operator=(const RefType& other);

    TypeInfo* Type() const;
    const Value& Instance() const;
    bool Released() const { return type && type->script && !m_keep; }  // with its patch

    Value Call(const std::string& name, const RestArgs& arguments = {});  // throws what the method throws
    // A failure inside the patch disturbs nobody.
    void TryInvokeMethod(const std::string& name, const RestArgs& arguments = {});
    Value TryInvokeMethodReturn(const std::string& name, const RestArgs& arguments = {});
    // It is logged, and gives none.
    void InvokeMethod(const std::string& name, const RestArgs& arguments = {});
    Value InvokeMethodReturn(const std::string& name, const RestArgs& arguments = {});

    // A field that the class lacks reads as none, and is not written. The same two ways to fail.
    Value GetField(const std::string& name);
    Value TryGetField(const std::string& name);
    void SetField(const std::string& name, const Value& value);
    void TrySetField(const std::string& name, const Value& value);

    std::string fullType;
    TypeInfo* type = nullptr;
    Value instance;

private:
    ScriptTable m_keep;  // the class's description outlives its patch for as long as this
};
