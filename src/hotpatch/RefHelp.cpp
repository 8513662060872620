#include "hotpatch/RefHelp.h"

#include "platform/base/Log.h"

static std::unordered_map<std::string, TypeInfo*> AllTypesByFullName;
static std::unordered_map<const TypeInfo*, std::unique_ptr<RefCacheType>> s_CacheTypeDic;

// ---- One class
template <class T>
static const T* FindMember(const TypeInfo* type, std::vector<T> TypeInfo::*members, const std::string& name,
                           std::unordered_map<std::string, const T*>& known) {
    auto [found, isNew] = known.try_emplace(name);
    for (; isNew && type && !found->second; type = type->base)
        for (const T& member : type->*members)
            if (member.name == name && !found->second) found->second = &member;
    return found->second;
}
const MethodInfo* RefCacheType::GetMethod(const std::string& name) {
    return FindMember(&type, &TypeInfo::methods, name, m_methods);
}
const FieldInfo* RefCacheType::GetField(const std::string& name) { return FindMember(&type, &TypeInfo::fields, name, m_fields); }

// ---- All classes
static const std::pair<const char*, const char*> kBaseTypes[] = {
    {"int", "System.Int32"},     {"uint", "System.UInt32"},   {"sbyte", "System.SByte"},  {"byte", "System.Byte"},
    {"short", "System.Int16"},   {"ushort", "System.UInt16"}, {"long", "System.Int64"},   {"ulong", "System.UInt64"},
    {"string", "System.String"}, {"float", "System.Single"},  {"double", "System.Double"}};
static std::array<TypeInfo, std::size(kBaseTypes)>& BaseTypes() {
    static auto& types = *[] {
        auto* all = new std::array<TypeInfo, std::size(kBaseTypes)>;
        for (std::size_t i = 0; i < all->size(); ++i) (*all)[i].name = kBaseTypes[i].second;
        return all;
    }();
    return types;
}
void RefHelp::Init(ScriptDomain& domain) {
    ReleaseAll();
    for (TypeInfo* type : domain.Types()) AllTypesByFullName[type->name] = type;
    for (std::size_t i = 0; i < BaseTypes().size(); ++i)
        AllTypesByFullName[kBaseTypes[i].first] = AllTypesByFullName[kBaseTypes[i].second] = &BaseTypes()[i];
    for (const auto& type : TypeInfo::All()) AllTypesByFullName.emplace(type->name, type.get());
}
void RefHelp::ReleaseAll() {
    AllTypesByFullName.clear();
    s_CacheTypeDic.clear();
}
TypeInfo* RefHelp::GetTypeByFullName(const std::string& name) {
    auto found = AllTypesByFullName.find(name);
    return found == AllTypesByFullName.end() ? nullptr : found->second;
}
void RefHelp::ForEach(FunctionRef<void(TypeInfo&)> visit) {
    for (const auto& [name, type] : AllTypesByFullName) visit(*type);
}
bool RefHelp::IsBaseType(const TypeInfo& type) { return &type >= BaseTypes().begin() && &type < BaseTypes().end(); }
bool RefHelp::isType(const TypeInfo& type, const TypeInfo& ancestor) {
    const TypeInfo* base = type.base;
    while (base && base != &ancestor) base = base->base;
    return base != nullptr;
}
RefCacheType& RefHelp::GetOrCreate(const TypeInfo& type) {
    auto& cache = s_CacheTypeDic[&type];
    if (!cache) cache = std::make_unique<RefCacheType>(type);
    return *cache;
}
const MethodInfo* RefHelp::GetMethod(const TypeInfo* type, const std::string& name) {
    return type ? GetOrCreate(*type).GetMethod(name) : nullptr;
}
const FieldInfo* RefHelp::GetField(const TypeInfo* type, const std::string& name) {
    return type ? GetOrCreate(*type).GetField(name) : nullptr;
}
Value RefHelp::CreateInstaince(const TypeInfo& type) try { return type.New(); } catch (const std::exception& error) {
    Log::Exception(error);
    throw;
}

// ---- One object
RefType::RefType(const std::string& fullName) : fullType(fullName), type(RefHelp::GetTypeByFullName(fullName)) {
    if (!type) return;
    m_keep = type->declaration;
    instance = RefHelp::CreateInstaince(*type);
}
Value RefType::CallMethod(const std::string& name, const Args& arguments) {
    if (type && type->script && !m_keep) return {};  // the patch has been released
    const MethodInfo* method = RefHelp::GetMethod(type, name);
    return method ? method->Invoke(instance, arguments) : Value();
}
Value RefType::TryInvokeMethodReturnWithArr(const std::string& name, const Args& arguments) try {
    return CallMethod(name, arguments);
} catch (const std::exception&) {
    return {};
}
Value RefType::InvokeMethodReturnWithArr(const std::string& name, const Args& arguments) {
    Value result;
    Guarded([&] { result = CallMethod(name, arguments); });
    return result;
}
Value RefType::GetField(const std::string& name) const {
    Value result;
    if (const FieldInfo* field = RefHelp::GetField(type, name)) Guarded([&] { result = field->Get(instance); });
    return result;
}
void RefType::SetField(const std::string& name, const Value& value) const {
    if (const FieldInfo* field = RefHelp::GetField(type, name)) Guarded([&] { field->Set(instance, value); });
}
