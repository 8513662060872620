#pragma once
#include <memory>

#include "platform/base/Method.h"
#include "platform/script/Script.h"

struct TypeInfo;

struct AttributeInfo {  // what a script wrote beside a class or method: { "HotPatchProj.HP_ReplaceType", "UI_BagPanel" }
    std::string name;
    Args arguments;  // a class is a TypeInfo*
};
struct MethodInfo {
    FIELDS(MethodInfo, void, name, result, parameters, isStatic)
    std::string name{}, result{};  // full names, "System.Int32"
    std::vector<std::string> parameters{};  // of a script's method "System.Object" each
    bool isStatic = false;
    std::vector<AttributeInfo> attributes{};
    Method* native = nullptr;
    ScriptFunction script{};

    // `wanted`: see ScriptFunction. A method of the program takes numbers of any fitting type.
    Value Invoke(const Value& self, std::span<const Value> arguments, const std::type_info* wanted = nullptr) const;
};
// As Fitting, for what comes from a script: it has a document that is nothing, a number or a text as just that.
std::optional<std::vector<Value>> FittingFromScript(const Method& method, std::span<const Value> arguments);
struct FieldInfo {
    FIELDS(FieldInfo, void, name, type, isStatic, isPublic, stored)
    std::string name, type{};  // a script's field: the class that it was declared with
    bool isStatic = false, isPublic = true, stored = true;
    std::vector<AttributeInfo> attributes{};
    TypeInfo* owner = nullptr;
    const Type* native = nullptr;  // of the program's
    void* place = nullptr;  // of a static one of the program
    bool constant = false;

    Value Get(const Value& self) const;
    void Set(const Value& self, const Value& value) const;
};

// A class as it can be asked about while the client runs: one of the program, or one that a script declared.
struct TypeInfo {
    std::string name;
    TypeInfo* base = nullptr;
    bool script = false;
    std::vector<AttributeInfo> attributes{};
    std::vector<FieldInfo> fields{};  // its own members only; methods of one name in overload order
    std::vector<MethodInfo> methods{}, constructors{};
    const ClassInfo* native = nullptr;  // with FIELDS
    ScriptTable declaration{};  // of a script's

    Value New(const Args& arguments = {}) const;

    // Of the program:
    template <class T>
    static TypeInfo& Of() {
        return Get(Registered<T>::info.name);
    }
    static TypeInfo& Get(std::string_view name);  // throws when there is none
    static TypeInfo* Find(std::string_view name);
    static TypeInfo* OfObject(const Value& object);  // its class, also of a script's; none when it is no object
    static const std::vector<std::unique_ptr<TypeInfo>>& All();
};
