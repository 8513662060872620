#pragma once
#include <memory>

#include "platform/base/Method.h"
#include "platform/script/Script.h"

struct TypeInfo;

struct AttributeInfo {  // an attribute of a script's class or method: { "HotPatchProj.HP_ReplaceType", "UI_BagPanel" }
    std::string name;
    Args arguments;  // classes are TypeInfo*
};

struct MethodInfo {
    FIELDS(MethodInfo, void, name, result, parameters, isStatic)
    std::string name{}, result{};  // full names, "System.Int32"
    std::vector<std::string> parameters{};  // always "System.Object" for a script's method
    bool isStatic = false;
    std::vector<AttributeInfo> attributes{};
    Method* native = nullptr;
    ScriptFunction script{};

    // `wanted`: see ScriptFunction. For a C++ method, numbers are converted to the types of the parameters.
    Value Invoke(const Value& self, std::span<const Value> arguments, const std::type_info* wanted = nullptr) const;
};

// Like ConvertArguments, for arguments from a script: also turns nil, numbers and texts into documents where a parameter needs
// one.
std::optional<std::vector<Value>> ConvertScriptArguments(const Method& method, std::span<const Value> arguments);
std::string SignatureText(const Method& method);  // for log messages: "System.Int32(System.Int32, System.String)"

struct FieldInfo {
    FIELDS(FieldInfo, void, name, type, isStatic, stored)
    std::string name, type{};  // the type of a script's field is the class that it was declared with
    bool isStatic = false;
    bool stored = true;  // false for C++ fields that are static or in OPTIONAL_FIELDS
    std::vector<AttributeInfo> attributes{};
    TypeInfo* owner = nullptr;
    const Type* native = nullptr;  // set for C++ fields
    void* address = nullptr;  // of a static C++ field
    bool constant = false;

    Value Get(const Value& self) const;
    void Set(const Value& self, const Value& value) const;
};

// Describes a class and its members at run time: a C++ class, or one that a script has declared.
struct TypeInfo {
    std::string name;
    TypeInfo* base = nullptr;
    bool script = false;
    std::vector<AttributeInfo> attributes{};
    // Without inherited members. Overloads are sorted by their parameters.
    std::vector<FieldInfo> fields{};
    std::vector<MethodInfo> methods{}, constructors{};
    const ClassInfo* native = nullptr;  // set for C++ classes with FIELDS
    ScriptTable declaration{};  // set for a script's class

    Value New(const Args& arguments = {}) const;

    // These find C++ classes.
    template <class T>
    static TypeInfo& Of() {
        return Get(Registered<T>::info.name);
    }
    static TypeInfo& Get(std::string_view name);  // throws if there is no such class
    static TypeInfo* Find(std::string_view name);
    static TypeInfo* OfObject(const Value& object);  // also finds the class of a script's object; null for other values
    static const std::vector<std::unique_ptr<TypeInfo>>& All();
};
