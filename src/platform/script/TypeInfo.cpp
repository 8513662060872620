/*
 * Describes classes and their members at run time, and calls, reads, writes and creates through
 * these descriptions. The table of C++ classes is built once, on first use, from the linked lists
 * of registered classes, static fields and methods. It holds the members back as pending until
 * Find or All asks for a class, and Read then fills in that class and its bases. Invoke, Get, Set
 * and New each branch: what a script has declared goes to its Lua tables and functions, the rest
 * to the C++ descriptions. Arguments or values that do not fit end as exceptions that name the
 * member or class.
 */
#include "platform/script/TypeInfo.h"

#include <algorithm>

#include "platform/script/Document.h"

// Explicit instantiation defines the static members of the template for these two classes here,
// whether or not other code uses them.
template struct Registered<MethodInfo>;
template struct Registered<FieldInfo>;

// ---- Calls
static std::string PlainJson(const Value& value) {  // empty unless the value is null, a bool, a number or a text
    // At most one type in the loop can match, so the text is either "null", one printed value or
    // empty.
    std::string text = value ? "" : "null";
    for (const Type* type : {&TypeFor<bool>::type, &TypeFor<int>::type, &TypeFor<std::int64_t>::type, &TypeFor<double>::type,
                             &TypeFor<std::string>::type})
        if (value && *value.type == type->pointer) type->print(value.Data(), text);
    return text;
}

std::optional<std::vector<Value>> ConvertScriptArguments(const Method& method, std::span<const Value> arguments) {
    std::vector<Value> all(arguments.begin(), arguments.end());
    // types[0] is the result, so parameter i is types[i + 1]. Surplus arguments are left alone
    // here, and ConvertArguments decides whether their number fits.
    for (std::size_t i = 0; i < std::min(all.size(), method.types.size() - 1); ++i)
        if (const Document* document = Document::Find(*method.types[i + 1]))
            if (std::string plain = PlainJson(all[i]); !plain.empty()) all[i] = document->read(plain);
    return ConvertArguments(method, all);
}

std::string SignatureText(const Method& method) {
    std::string parameters;
    for (const std::type_info* type : method.types.subspan(1)) parameters += (parameters.empty() ? "" : ", ") + FullName(*type);
    return FullName(*method.types[0]) + "(" + parameters + ")";
}

Value MethodInfo::Invoke(const Value& self, std::span<const Value> arguments, const std::type_info* wanted) const {
    if (native) {
        // A wrong number of arguments and a wrong type both give an empty result here. The count
        // is compared afterwards, only to choose the clearer message.
        if (auto fitting = ConvertScriptArguments(*native, arguments)) return native->Invoke(self, *fitting);
        if (native->ParameterCount() != static_cast<int>(arguments.size()))
            throw std::invalid_argument(name + " takes " + std::to_string(native->ParameterCount()) + " arguments, not " +
                                        std::to_string(arguments.size()));
        throw std::invalid_argument(name + " does not take these arguments. It is " + SignatureText(*native));
    }
    if (isStatic) return script.Invoke(arguments, wanted);
    // A script's method gets self as its first argument, as with a colon call in Lua: two
    // arguments arrive as three.
    std::vector<Value> all{self};
    all.insert(all.end(), arguments.begin(), arguments.end());
    return script.Invoke(all, wanted);
}

static ScriptTable OwnerTable(const FieldInfo& field, const Value& self) {
    // Static fields of a script's class live in the table "static" of its declaration, the others
    // in the table of the object itself.
    return field.isStatic ? field.owner->declaration.Get("static").As<ScriptTable>() : self.As<ScriptTable>();
}

static NamedField NativeField(const FieldInfo& field, const Value& self) {
    // The address depends on self, so the field is looked up by name on each access rather than
    // kept in the FieldInfo.
    auto found = FindField(*field.owner->native, self.Address(field.owner->native->pointer), field.name);
    if (!found) throw std::out_of_range(field.owner->name + " has no field " + field.name);
    return *found;
}

static Field Locate(const FieldInfo& field, const Value& self) {
    // AddStatic has stored an address, so a static C++ field needs no self.
    return field.address ? Field{field.address, field.native} : NativeField(field, self);
}

Value FieldInfo::Get(const Value& self) const {
    if (owner->script) return OwnerTable(*this, self).Get(name);
    Field field = Locate(*this, self);
    if (field.type->kind == Type::Nullable) return field.type->get(field.address);
    if (field.type->kind == Type::Handle) return Value::Refer(field.type->pointer, *static_cast<RefBase*>(field.address));
    // Refers to the field in place. What is done through this Value reaches the field, and the
    // field must still exist then.
    return Value::Refer(field.type->pointer, field.address);
}

static void Assign(const Field& to, const Value& value) {
    if (to.type->kind == Type::Nullable && to.type->set) to.type->set(to.address, value);
    else if (to.type->kind == Type::Handle) {
        // Called for its type check alone, as the result is dropped. If it throws, the handle
        // keeps its old object. A null value skips the check.
        if (value) value.Address(to.type->pointer);
        *static_cast<RefBase*>(to.address) = value.ObjectRef();
    } else {
        // `fitting` has to live until assign has read from the converted value.
        Value fitting = ConvertTo(to.type->pointer, value);
        to.type->assign(to.address, fitting.Address(to.type->pointer, &PointerTo<int>));  // enumerations accept an int
    }
}

void FieldInfo::Set(const Value& self, const Value& value) const {
    if (owner->script) return OwnerTable(*this, self).Set(name, value);
    const std::string fullName = owner->name + "." + name;
    if (constant) throw std::invalid_argument(fullName + " is a constant");
    const Field field = Locate(*this, self);
    // A type needs at least one way to be written: assign, set, or being a handle. This is tested
    // before Assign, whose last branch calls type->assign without looking.
    const bool assignable = field.type->assign || field.type->set || field.type->kind == Type::Handle;
    if (!assignable) throw std::invalid_argument(fullName + " cannot be replaced as a whole");
    try {
        Assign(field, value);
    } catch (const std::bad_cast&) {
        // Replaces the bare cast error by one that names the field and the type it takes.
        throw std::invalid_argument(fullName + " takes a " + type);
    }
}

static Object* MakeObject(const TypeInfo& type, const Args& arguments) {
    if (arguments.empty() && type.native && type.native->make) return type.native->make();
    // The first constructor that accepts the arguments wins. Read has sorted them by parameter
    // count and then by key, so the choice does not depend on the order of registration.
    for (const MethodInfo& constructor : type.constructors)
        if (auto fitting = ConvertArguments(*constructor.native, arguments)) return constructor.native->Make(*fitting);
    throw std::invalid_argument("no " + type.name + " can be created with these arguments");
}

Value TypeInfo::New(const Args& arguments) const {
    if (script) return declaration.Get("new").As<ScriptFunction>().Call(arguments);
    if (arguments.empty() && native && native->makeRecord) return native->makeRecord();
    auto held = std::make_shared<Owned<Object>>(MakeObject(*this, arguments));  // ends with the last Value that refers to it
    // Without `native`, MakeObject can only have succeeded through a constructor, so front()
    // exists here.
    const std::type_info& type = native ? native->pointer : constructors.front().native->self;
    // The pointer shares ownership with `held` but points to the object's own self slot. When the
    // last copy goes, the Owned and with it the object are destroyed.
    return Value::Refer(type, RefBase{std::shared_ptr<Object*>(held, held->get()->self.get())});
}

// ---- C++ classes. There are many, and few are ever used, so their members are read on demand.
namespace {
// What has been registered for a class but not yet turned into FieldInfo and MethodInfo. The name
// is kept beside the method, as it may have lost its template arguments.
struct PendingMembers {
    std::vector<const StaticFields*> statics;
    std::vector<std::pair<Method*, std::string>> methods;
};

struct Classes {
    // Held by pointer, so that a TypeInfo keeps its address while the vector grows. byName,
    // pending, base and the owner of a field rely on that.
    std::vector<std::unique_ptr<TypeInfo>> all;
    std::unordered_map<std::string, TypeInfo*> byName;
    // An entry means that the members of the class have not been read yet.
    std::unordered_map<TypeInfo*, PendingMembers> pending;

    Classes();

    TypeInfo& Get(const std::string& name) {
        // Creates the class on first mention. A base may therefore be named before its own
        // ClassInfo is reached, which later fills in `native`.
        TypeInfo*& type = byName[name];
        if (!type) type = all.emplace_back(std::make_unique<TypeInfo>(TypeInfo{.name = name})).get();
        return *type;
    }

    void Read(TypeInfo* type);  // reads the members of the class and its bases
};
}  // namespace

// "Pool<Item>" becomes "Pool". Without a "<", find returns npos and the whole name is kept.
static std::string WithoutTemplateArguments(const std::string& name) { return name.substr(0, name.find('<')); }

Classes::Classes() {
    for (const ClassInfo* info = ClassInfo::First(); info; info = info->next) {
        TypeInfo& type = Get(info->name);
        type.native = info;
        if (info->base) type.base = &Get(info->base->name);
    }
    for (const StaticFields* fields = StaticFields::first; fields; fields = fields->next)
        pending[&Get(fields->owner)].statics.push_back(fields);
    for (Method* method = Method::first; method; method = method->next) {
        if (method->name) {
            // A method with a name of its own belongs to the class of its self. If that class has
            // no ClassInfo, the method is left out.
            if (const ClassInfo* info = FindClassByPointer(method->self))
                pending[&Get(info->name)].methods.emplace_back(method, method->name);
            continue;
        }
        const MethodName& name = ReadMethodName(method->nameTag);
        pending[&Get(WithoutTemplateArguments(name.owner))].methods.emplace_back(method, WithoutTemplateArguments(name.method));
        // A method of "Pool<Item>" is listed twice, under "Pool" above and under its full owner
        // here, so both names find it.
        if (name.owner != WithoutTemplateArguments(name.owner))
            pending[&Get(name.owner)].methods.emplace_back(method, WithoutTemplateArguments(name.method));
    }
    // Gives classes without static fields or methods an entry too. Without it Read would take them
    // for already read, and would skip their fields and bases.
    for (const auto& type : all) pending[type.get()];
}

static void AddStatic(TypeInfo& type, std::string_view name, const Field& field, bool constant = false) {
    type.fields.push_back({.name = std::string(name),
                           .type = FullName(field.type->pointer),
                           .isStatic = true,
                           .stored = false,
                           .owner = &type,
                           .native = field.type,
                           .address = field.address,
                           .constant = constant});
}

static void AddFields(TypeInfo& type) {
    alignas(64) static std::byte dummy[1 << 16];  // only the addresses of its fields are used
    EachField(*type.native, dummy, [&](const NamedField& field) {
        // Fields that belong to another class are skipped, since a TypeInfo lists no inherited
        // members.
        if (field.owner == type.native)
            type.fields.push_back({.name = std::string(field.name),
                                   .type = FullName(field.type->pointer),
                                   .stored = !field.optional,
                                   .owner = &type,
                                   .native = field.type});
    });
    // The current instance is offered like a static field, so scripts can reach it without an
    // object.
    if (const NamedField* instance = type.native->currentInstance) AddStatic(type, instance->name, *instance);
}

static void AddMethod(TypeInfo& type, Method& method, const std::string& name) {
    MethodInfo info{
        .name = name, .result = FullName(*method.types[0]), .isStatic = method.self == PointerTo<void>, .native = &method};
    for (const std::type_info* parameter : method.types.subspan(1)) info.parameters.push_back(FullName(*parameter));
    (name == ".ctor" ? type.constructors : type.methods).push_back(std::move(info));
}

void Classes::Read(TypeInfo* type) {
    for (; type; type = type->base) {
        // Taking the entry out makes sure that members are added once, however often the class is
        // looked up.
        auto members = pending.extract(type);
        if (!members) return;  // already read, and so are its base classes
        if (type->native) AddFields(*type);
        for (const StaticFields* fields : members.mapped().statics)
            for (const StaticField& field : fields->locate()) AddStatic(*type, field.name, field, field.constant);
        for (const auto& [method, name] : members.mapped().methods) AddMethod(*type, *method, name);
        auto order = [](const MethodInfo& a, const MethodInfo& b) {
            return std::pair(a.native->ParameterCount(), MethodKey(*a.native)) <
                   std::pair(b.native->ParameterCount(), MethodKey(*b.native));
        };
        // Sorted by name, then by parameter count, then by key: Add with one parameter comes
        // before Add with two, and both before Remove.
        std::sort(type->methods.begin(), type->methods.end(),
                  [&](const MethodInfo& a, const MethodInfo& b) { return a.name != b.name ? a.name < b.name : order(a, b); });
        std::sort(type->constructors.begin(), type->constructors.end(), order);
    }
}

static Classes& AllClasses() {
    // Never deleted, so pointers to a TypeInfo stay valid while the program shuts down. The lists
    // are read once, so whatever registers after the first use is not seen.
    static auto& classes = *new Classes;
    return classes;
}

const std::vector<std::unique_ptr<TypeInfo>>& TypeInfo::All() {
    // Read adds members but no classes, so the vector does not change during the loop.
    for (const auto& type : AllClasses().all) AllClasses().Read(type.get());
    return AllClasses().all;
}

TypeInfo* TypeInfo::Find(std::string_view name) {
    // Uses find rather than Classes::Get, which would create an empty class for an unknown name.
    auto found = AllClasses().byName.find(std::string(name));
    if (found == AllClasses().byName.end()) return nullptr;
    AllClasses().Read(found->second);
    return found->second;
}

TypeInfo& TypeInfo::Get(std::string_view name) {
    if (TypeInfo* type = Find(name)) return *type;
    throw std::out_of_range("no class " + std::string(name));
}
