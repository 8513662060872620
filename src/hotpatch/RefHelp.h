#pragma once
#include "hotpatch/Hotfix.h"
#include "platform/script/ScriptDomain.h"

// Finds the members of a class by name. Caches all results, including failures.
class RefCacheType {
public:
    explicit RefCacheType(const TypeInfo& itsType);
    // Return the first member with this name, from the class or else from its base classes.
    const MethodInfo* GetMethod(const std::string& name);
    const FieldInfo* GetField(const std::string& name);
    const MethodInfo* GetCtor(const TypeInfo* argument);  // the constructor whose only parameter accepts the argument

    const TypeInfo& type;

private:
    std::unordered_map<std::string, const MethodInfo*> m_methods;
    std::unordered_map<std::string, const FieldInfo*> m_fields;
    std::unordered_map<const TypeInfo*, const MethodInfo*> m_ctors;
};

// Reflection for the client and its patches, available while a patch is loaded. Patches pass the class itself as a TypeInfo:
// RefHelp.GetMethod(UI_BagPanel, "Refresh")
struct RefHelp {
    static void Init(ScriptDomain& domain);
    static void ReleaseAll();

    // Prefers a class of the patch to one of the client with the same name. Also finds numbers and texts: "int", "System.Int32".
    static TypeInfo* GetTypeByFullName(const std::string& name);
    static void ForEach(const std::function<void(TypeInfo&)>& visit);
    static bool IsBaseType(const TypeInfo& type);  // a number or text
    static bool isType(const TypeInfo& type, const TypeInfo& ancestor);  // whether it derives from `ancestor`

    static RefCacheType& GetOrCreate(const TypeInfo& type);
    static const MethodInfo* GetMethod(const TypeInfo* type, const std::string& name);
    static const FieldInfo* GetField(const TypeInfo* type, const std::string& name);
    static const MethodInfo* GetConstructor(const TypeInfo* type, const TypeInfo* argument);

    // Return the fields that templates set, as FieldInfo*: those of the class, then those of its direct base class.
    static Args GetSerializeField(const TypeInfo& type);
    static Args GetSerializeField(const Value& object);
    static bool isListType(const FieldInfo& field);
    static TypeInfo* GetElementByList(const FieldInfo& field);

    // Creates an object. Passes `parent` to the constructor if there is one that accepts it. Returns an empty Value if the class
    // has no suitable constructor. Logs and rethrows exceptions.
    static Value CreateInstaince(const TypeInfo& type, const Value& parent = {});
};

// A class, usually of the patch, together with an object of it. If the class does not exist or no patch is loaded, its methods do
// nothing. Patches can use it, too: RefType.new("P.Child"):GetField("title")
class RefType : public Object {
    FIELDS(RefType, void)
public:
    RefType() = default;
    explicit RefType(const Value& of);  // a class or its full name, of which an object is created, or an existing object
    RefType(const Value& of, const Value& parent);  // see CreateInstaince
    RefType(const RefType& other) : RefType() { *this = other; }
    RefType& operator=(const RefType& other);

    TypeInfo* Type() const;
    const Value& Instance() const;
    bool Released() const { return type && type->script && !m_declaration; }  // whether the patch of this class has been released

    Value Call(const std::string& name, const RestArgs& arguments = {});  // passes on exceptions
    // These ignore exceptions.
    void TryInvokeMethod(const std::string& name, const RestArgs& arguments = {});
    Value TryInvokeMethodReturn(const std::string& name, const RestArgs& arguments = {});
    // These log exceptions.
    void InvokeMethod(const std::string& name, const RestArgs& arguments = {});
    Value InvokeMethodReturn(const std::string& name, const RestArgs& arguments = {});

    // If the class has no such field, reading returns an empty Value and writing does nothing. GetField and SetField log
    // exceptions, the other two ignore them.
    Value GetField(const std::string& name);
    Value TryGetField(const std::string& name);
    void SetField(const std::string& name, const Value& value);
    void TrySetField(const std::string& name, const Value& value);

    std::string fullType;
    TypeInfo* type = nullptr;
    Value instance;

private:
    ScriptTable m_declaration;  // keeps `type` alive after its patch has been released
};
