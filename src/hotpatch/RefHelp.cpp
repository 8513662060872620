#include "hotpatch/RefHelp.h"

#include "hotpatch/PatchRegister.h"
#include "platform/base/Log.h"

template struct Registered<RefType>;

// The classes of the patch, and those of the client that it uses; TypeInfo finds all others. Empty while no patch is loaded.
static std::unordered_map<std::string, TypeInfo*> AllTypesByFullName;
static std::unordered_map<const TypeInfo*, std::unique_ptr<RefCacheType>> s_CacheTypeDic;

// ---- Members of a class
RefCacheType::RefCacheType(const TypeInfo& itsType) : type(itsType) { HOTFIX_CTOR(itsType); }

// Searches the class and then its base classes. Remembers the result in `known`, even if there is no such member.
template <class T>
static const T* FindMember(const TypeInfo* type, std::vector<T> TypeInfo::* members, const std::string& name,
                           std::unordered_map<std::string, const T*>& known) {
    auto [found, isNew] = known.try_emplace(name);
    if (!isNew) return found->second;
    for (; type; type = type->base) {
        auto member = std::ranges::find(type->*members, name, &T::name);
        if (member != (type->*members).end()) return found->second = &*member;
    }
    return nullptr;
}

const MethodInfo* RefCacheType::GetMethod(const std::string& name) {
    HOTFIX(GetMethod, name);
    return FindMember(&type, &TypeInfo::methods, name, m_methods);
}

const FieldInfo* RefCacheType::GetField(const std::string& name) {
    HOTFIX(GetField, name);
    return FindMember(&type, &TypeInfo::fields, name, m_fields);
}

static const MethodInfo* FindCtor(const TypeInfo& type, const std::string& argument) {
    // A class without constructors inherits those of its base.
    if (type.constructors.empty() && type.base && type.base->script) return FindCtor(*type.base, argument);
    for (const MethodInfo& ctor : type.constructors)
        if (ctor.parameters.size() == 1 && ctor.parameters[0] == argument) return &ctor;
    return nullptr;
}

const MethodInfo* RefCacheType::GetCtor(const TypeInfo* argument) {
    HOTFIX(GetCtor, argument);
    auto [found, isNew] = m_ctors.try_emplace(argument);
    if (!isNew) return found->second;
    for (const TypeInfo* accepted = argument; accepted && !found->second; accepted = accepted->base)
        found->second = FindCtor(type, accepted->name);
    if (!found->second) found->second = FindCtor(type, "System.Object");
    return found->second;
}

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
    HOTFIX_STATIC(RefHelp, Init, domain);
    ReleaseAll();
    for (TypeInfo* type : domain.Types())  // classes of the patch take precedence
        if (type->script || !AllTypesByFullName.contains(type->name)) AllTypesByFullName[type->name] = type;
    for (std::size_t i = 0; i < BaseTypes().size(); ++i) {
        const auto& [shortName, fullName] = kBaseTypes[i];
        AllTypesByFullName[shortName] = &BaseTypes()[i];
        AllTypesByFullName[fullName] = &BaseTypes()[i];
    }
}

void RefHelp::ReleaseAll() {
    HOTFIX_STATIC(RefHelp, ReleaseAll);
    AllTypesByFullName.clear();
    s_CacheTypeDic.clear();
}

TypeInfo* RefHelp::GetTypeByFullName(const std::string& name) {
    HOTFIX_STATIC(RefHelp, GetTypeByFullName, name);
    auto found = AllTypesByFullName.find(name);
    if (found != AllTypesByFullName.end()) return found->second;
    return AllTypesByFullName.empty() ? nullptr : TypeInfo::Find(name);
}

void RefHelp::ForEach(const std::function<void(TypeInfo&)>& visit) {
    HOTFIX_STATIC(RefHelp, ForEach, visit);
    std::vector<TypeInfo*> all;  // a copy, as `visit` may release the patch, which clears the table
    for (const auto& [name, type] : AllTypesByFullName) all.push_back(type);
    for (const auto& type : TypeInfo::All())
        if (!AllTypesByFullName.empty() && !AllTypesByFullName.contains(type->name)) all.push_back(type.get());
    for (TypeInfo* type : all)
        if (!AllTypesByFullName.empty()) visit(*type);
}

bool RefHelp::IsBaseType(const TypeInfo& type) {
    HOTFIX_STATIC(RefHelp, IsBaseType, type);
    return &type >= BaseTypes().begin() && &type < BaseTypes().end();
}

bool RefHelp::isType(const TypeInfo& type, const TypeInfo& ancestor) {
    HOTFIX_STATIC(RefHelp, isType, type, ancestor);
    const TypeInfo* base = type.base;
    while (base && base != &ancestor) base = base->base;
    return base != nullptr;
}

RefCacheType& RefHelp::GetOrCreate(const TypeInfo& type) {
    HOTFIX_STATIC(RefHelp, GetOrCreate, type);
    auto& cache = s_CacheTypeDic[&type];
    if (!cache) cache = std::make_unique<RefCacheType>(type);
    return *cache;
}

const MethodInfo* RefHelp::GetMethod(const TypeInfo* type, const std::string& name) {
    HOTFIX_STATIC(RefHelp, GetMethod, type, name);
    return type ? GetOrCreate(*type).GetMethod(name) : nullptr;
}

const FieldInfo* RefHelp::GetField(const TypeInfo* type, const std::string& name) {
    HOTFIX_STATIC(RefHelp, GetField, type, name);
    return type ? GetOrCreate(*type).GetField(name) : nullptr;
}

const MethodInfo* RefHelp::GetConstructor(const TypeInfo* type, const TypeInfo* argument) {
    HOTFIX_STATIC(RefHelp, GetConstructor, type, argument);
    return type ? GetOrCreate(*type).GetCtor(argument) : nullptr;
}

// ---- Fields that templates set
static bool IsStored(const FieldInfo& field) {
    if (field.isStatic || !field.stored) return false;
    if (!field.native) return RefHelp::GetTypeByFullName(field.type) != nullptr;
    const Type& type = field.native->items ? *field.native->item : *field.native;
    return type.kind == Type::Plain || type.kind == Type::Record || type.kind == Type::Handle;
}

Args RefHelp::GetSerializeField(const TypeInfo& type) {
    HOTFIX_STATIC(RefHelp, GetSerializeField, type);
    Args stored;
    auto addFieldsOf = [&stored](const TypeInfo& owner) {
        for (const FieldInfo& field : owner.fields)
            if (IsStored(field)) stored.emplace_back(&field);
    };
    addFieldsOf(type);
    if (type.base) addFieldsOf(*type.base);
    return stored;
}

bool RefHelp::isListType(const FieldInfo& field) {
    HOTFIX_STATIC(RefHelp, isListType, field);
    return field.native && field.native->kind == Type::List;
}

TypeInfo* RefHelp::GetElementByList(const FieldInfo& field) {
    HOTFIX_STATIC(RefHelp, GetElementByList, field);
    if (!isListType(field)) return nullptr;
    const std::type_info& element = field.native->item->pointer;
    const ClassInfo* known = FindClassByPointer(element);
    return GetTypeByFullName(known ? known->name : FullName(element));
}

// ---- New objects
static bool IsDefaultConstructible(const TypeInfo& type) {  // false for abstract classes
    return type.script || (type.native && (type.native->make || type.native->makeRecord)) ||
           std::ranges::any_of(type.constructors, [](const MethodInfo& ctor) { return ctor.parameters.empty(); });
}

static Value Unwrap(const Value& thing) {  // replaces a BehaviourAdapter by the patch's object that it represents
    auto adaptor = Ref<Object>(thing.ObjectRef()).As<BehaviourAdapter::Adaptor>();
    return adaptor && adaptor->ILInstance() ? Value::Own(adaptor->ILInstance()) : thing;
}

static TypeInfo* ClassOf(const Value& thing) {  // the class of an object, record, number or text
    if (TypeInfo* ofObject = TypeInfo::OfObject(Unwrap(thing))) return ofObject;
    return thing.Data() ? RefHelp::GetTypeByFullName(FullName(*thing.type)) : nullptr;
}

Value RefHelp::CreateInstaince(const TypeInfo& type, const Value& parent) {
    HOTFIX_STATIC(RefHelp, CreateInstaince, type, parent);
    try {
        const TypeInfo* own = ClassOf(parent);
        if (own && GetConstructor(&type, own)) return type.New({type.script ? Unwrap(parent) : parent});
        return IsDefaultConstructible(type) ? type.New() : Value();
    } catch (const std::exception& error) {
        Log::Exception(error);
        throw;
    }
}

// ---- RefType
static bool IsClass(const Value& of) { return of.Holds<std::string>() || of.Holds<TypeInfo*>(); }  // a class or its full name

static TypeInfo* ResolveClass(const Value& of) {
    if (auto fullName = of.Get<std::string>()) return RefHelp::GetTypeByFullName(*fullName);
    return IsClass(of) ? of.As<TypeInfo*>() : ClassOf(of);
}

RefType::RefType(const Value& of) : RefType(of, Value()) { HOTFIX_CTOR(of); }

RefType::RefType(const Value& of, const Value& parent) : type(ResolveClass(of)) {
    fullType = type ? type->name : of.Get<std::string>().value_or("");
    if (type) {
        m_declaration = type->declaration;
        instance = IsClass(of) ? RefHelp::CreateInstaince(*type, parent) : Unwrap(of);
    }
    HOTFIX_CTOR(of, parent);
}

Args RefHelp::GetSerializeField(const Value& object) {
    HOTFIX_STATIC(RefHelp, GetSerializeField, object);
    const TypeInfo* type = ResolveClass(object);
    return type ? GetSerializeField(*type) : Args();
}

TypeInfo* RefType::Type() const {
    HOTFIX(Type);
    return type;
}

const Value& RefType::Instance() const {
    HOTFIX(Instance);
    return instance;
}

RefType& RefType::operator=(const RefType& other) {
    fullType = other.fullType;
    type = other.type;
    instance = other.instance;
    m_declaration = other.m_declaration;
    return *this;
}

static Value CallAndLog(FunctionRef<Value()> call) {
    Value result;
    Guarded([&] { result = call(); });
    return result;
}

static Value CallSilently(FunctionRef<Value()> call) {
    try {
        return call();
    } catch (const std::exception&) {
        return {};
    }
}

Value RefType::Call(const std::string& name, const RestArgs& arguments) {
    HOTFIX(Call, name, arguments);
    const MethodInfo* method = Released() ? nullptr : RefHelp::GetMethod(type, name);
    return method ? method->Invoke(instance, arguments) : Value();
}

void RefType::TryInvokeMethod(const std::string& name, const RestArgs& arguments) {
    HOTFIX(TryInvokeMethod, name, arguments);
    TryInvokeMethodReturn(name, arguments);
}

Value RefType::TryInvokeMethodReturn(const std::string& name, const RestArgs& arguments) {
    HOTFIX(TryInvokeMethodReturn, name, arguments);
    return CallSilently([&] { return Call(name, arguments); });
}

void RefType::InvokeMethod(const std::string& name, const RestArgs& arguments) {
    HOTFIX(InvokeMethod, name, arguments);
    InvokeMethodReturn(name, arguments);
}

Value RefType::InvokeMethodReturn(const std::string& name, const RestArgs& arguments) {
    HOTFIX(InvokeMethodReturn, name, arguments);
    return CallAndLog([&] { return Call(name, arguments); });
}

static const FieldInfo* FieldOf(const RefType& handle, const std::string& name) {
    return handle.Released() ? nullptr : RefHelp::GetField(handle.type, name);
}

static Value Read(const RefType& of, const std::string& name) {
    const FieldInfo* field = FieldOf(of, name);
    Value value = field ? field->Get(of.instance) : Value();
    if (value.IsBorrowed()) value.MakePartOf(of.instance);
    return value;
}

static void Write(const RefType& of, const std::string& name, const Value& value) {
    if (const FieldInfo* field = FieldOf(of, name)) field->Set(of.instance, value);
}

Value RefType::GetField(const std::string& name) {
    HOTFIX(GetField, name);
    return CallAndLog([&] { return Read(*this, name); });
}

Value RefType::TryGetField(const std::string& name) {
    HOTFIX(TryGetField, name);
    return CallSilently([&] { return Read(*this, name); });
}

void RefType::SetField(const std::string& name, const Value& value) {
    HOTFIX(SetField, name, value);
    Guarded([&] { Write(*this, name, value); });
}

void RefType::TrySetField(const std::string& name, const Value& value) {
    HOTFIX(TrySetField, name, value);
    CallSilently([&] {
        Write(*this, name, value);
        return Value();
    });
}
