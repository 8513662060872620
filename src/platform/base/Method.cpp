/*
 * Finds registered methods by name and calls them with packed arguments. Names that were not given
 * at registration are read from demangled type names and cached. MethodsOf groups the list that
 * starts at Method::first by class, once, and indexes a class by name when it is first searched;
 * FindMethods and FindMethodsOf collect the matches along the base classes. CallNamed tries these
 * candidates with ConvertArguments, which relies on ConvertTo for each value, and passes the
 * converted values to Invoke.
 */
#include "platform/base/Method.h"

#include <cxxabi.h>

#include <algorithm>
#include <typeindex>

Value Method::Invoke(const Value& object, std::span<Value> args) {
    // `types` starts with the type of the result, hence the - 1.
    if (args.size() != types.size() - 1) throw std::invalid_argument("wrong number of arguments");
    if (self == PointerTo<void>) return Run(nullptr, args.data());
    Value result = Run(object.Address(self), args.data());
    result.MakePartOf(object);
    return result;
}

Object* Method::Make(std::span<Value> args) {
    // What Run returns is ignored: the new object arrives through `constructed`, which is cleared
    // here so that a later call cannot return it again.
    Run(nullptr, args.data());
    return std::exchange(constructed, nullptr);
}

static constexpr std::string_view kAnonymousNamespace = "(anonymous namespace)";

static void EraseFirst(std::string& text, std::string_view part) {
    if (auto at = text.find(part); at != text.npos) text.erase(at, part.size());
}

// Returns what is between the first and the last angle bracket: "int, Bag" for "Pair<int, Bag>".
static std::string TemplateArguments(const std::string& type) {
    // The type must end with its closing bracket, since the last character is cut off unchecked.
    const std::size_t first = type.find('<') + 1;
    return type.substr(first, type.size() - first - 1);
}

// Returns the class name as patches write it: "Outer+Inner", without an anonymous namespace.
static std::string ClassName(std::string text) {
    EraseFirst(text, "(anonymous namespace)::");
    // Colons in template arguments stay.
    for (std::size_t at = text.find("::"); at < text.find('<'); at = text.find("::")) text.replace(at, 2, "+");
    return text;
}

// Reads the names from the type's own name: "NameTag<&(double Top::Win::Gen<double>(double))>" gives "Top+Win" and "Gen<double>".
static MethodName Read(const std::type_info& nameTag) {
    const std::string tag = Demangle(nameTag);
    std::string text = TemplateArguments(tag);
    // GCC adds this tag to functions that return std::string; it would end up in the method's
    // name.
    EraseFirst(text, "[abi:cxx11]");
    if (text.starts_with('&')) text.erase(0, 1);
    // Drops the parenthesis around the whole signature, but not the one that opens an anonymous
    // namespace.
    if (text.starts_with('(') && !text.starts_with(kAnonymousNamespace)) text.erase(0, 1);

    // In "double Top::Win::Gen<double>(double))" the space sets start to 7, the last colons
    // outside brackets are at 15, and the parenthesis at 28 is the end. That leaves "Top::Win" and
    // "Gen<double>".
    std::size_t start = 0;  // of the class's name
    std::size_t colons = text.npos;  // between the names of the class and the method
    std::size_t end = text.size();  // of the method's name
    int depth = 0;  // of template arguments
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        // Skipped as a whole, because its space and parentheses would be taken for separators.
        if (text.compare(i, kAnonymousNamespace.size(), kAnonymousNamespace) == 0) i += kAnonymousNamespace.size() - 1;
        else if (c == '<') ++depth;
        else if (c == '>') --depth;
        else if (depth > 0) continue;
        else if (c == ' ') {  // what precedes it is the type of the result
            start = i + 1;
            // Colons found so far belonged to the type of the result, not to the method.
            colons = text.npos;
        } else if (c == ':' && text[i + 1] == ':') {
            colons = i;
            ++i;
        } else if (c == '(' || c == ')' || c == ',') {
            end = i;
            break;
        }
    }
    // The tag of a constructor names just the class, so there is no method name to split off.
    if (tag.starts_with("CtorSlot<")) return {ClassName(text.substr(0, end)), ".ctor"};
    return {ClassName(text.substr(start, colons - start)), text.substr(colons + 2, end - colons - 2)};
}

// Caches the result of Read for each type: demangling is slow, and calls from templates, scripts and patches need it often.
template <auto Read>
static const auto& Cached(const std::type_info& type) {
    // Each Read function has a map of its own. References to its elements survive rehashing, so
    // callers may keep what they get.
    static auto& known = *new std::unordered_map<const std::type_info*, decltype(Read(type))>;
    auto [found, isNew] = known.try_emplace(&type);
    if (isNew) found->second = Read(type);
    return found->second;
}

const MethodName& ReadMethodName(const std::type_info& nameTag) { return Cached<Read>(nameTag); }

// Translates the C++ name of a type into the one that patches use.
static std::string ReadFullName(const std::type_info& pointer) {
    // The order matters: "unsigned long" must come before "long", which would otherwise match
    // inside it as a whole word.
    static const std::pair<std::string_view, std::string_view> names[] = {
        {"std::__cxx11::basic_string<char, std::char_traits<char>, std::allocator<char> >", "System.String"},
        {"unsigned long", "System.UInt64"},
        {"unsigned int", "System.UInt32"},
        {"unsigned short", "System.UInt16"},
        {"unsigned char", "System.Byte"},
        {"signed char", "System.SByte"},
        {"long", "System.Int64"},
        {"int", "System.Int32"},
        {"short", "System.Int16"},
        {"bool", "System.Boolean"},
        {"float", "System.Single"},
        {"double", "System.Double"},
        {"void", "System.Void"},
        {"Value", "System.Object"},
        {"std::vector", "System.Collections.Generic.List`1"}};
    // A colon counts as part of a word, so that "Value" is not replaced in "Bag::Value".
    auto word = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_' || c == ':' || c == '.'; };
    std::string text = Demangle(pointer);
    text.pop_back();  // the '*'
    // An out parameter is written with an ampersand: RefOutParam<int> becomes "int&" and then
    // "System.Int32&".
    if (text.starts_with("RefOutParam<")) text = TemplateArguments(text) + '&';
    for (const auto& [from, to] : names)
        for (std::size_t at = 0; (at = text.find(from, at)) != std::string::npos;) {
            const std::size_t end = at + from.size();
            const bool whole = (at == 0 || !word(text[at - 1])) && (end == text.size() || !word(text[end]));
            if (whole) text.replace(at, from.size(), to);
            at += whole ? to.size() : from.size();
        }
    return text;
}

const std::string& FullName(const std::type_info& pointer) { return Cached<ReadFullName>(pointer); }

std::string MethodKey(const Method& method) {
    // The result comes first, then each parameter followed by a comma, so overloads with different
    // parameter types get different keys.
    std::string key = FullName(*method.types[0]) + '(';
    for (const std::type_info* t : method.types.subspan(1)) key += FullName(*t) + ',';
    return key;
}

namespace {
// The methods registered for one class itself, without those of its base classes. `byName` is
// empty until `named` is set.
struct ClassMethods {
    std::vector<Method*> all;
    std::unordered_map<std::string, std::vector<Method*>> byName;
    bool named = false;
};
}  // namespace

static ClassMethods* MethodsOf(const std::type_info& pointer) {
    // Built once, at the first search. A Method constructed later is not found, so registration
    // must be complete by then.
    static auto& classes = *[] {
        auto* map = new std::unordered_map<std::type_index, ClassMethods>;
        for (Method* m = Method::first; m; m = m->next) (*map)[m->self].all.push_back(m);
        return map;
    }();
    auto found = classes.find(pointer);
    if (found == classes.end()) return nullptr;
    ClassMethods& own = found->second;
    if (!own.named) {  // on demand: reading names is slow, and most classes are never searched
        own.named = true;
        // A name given at registration takes precedence over the one in the type's name.
        for (Method* m : own.all) own.byName[m->name ? m->name : ReadMethodName(m->nameTag).method].push_back(m);
    }
    return &own;
}

static void AddMethods(const std::type_info& pointer, std::string_view name, std::vector<Method*>& to) {
    if (ClassMethods* own = MethodsOf(pointer))
        if (auto found = own->byName.find(std::string(name)); found != own->byName.end())
            to.insert(to.end(), found->second.begin(), found->second.end());
}

std::vector<Method*> FindMethods(const std::type_info& objectClass, std::string_view name) {
    std::vector<Method*> result;
    // An overridden method can appear more than once, the version of the most derived class first.
    // CallNamed relies on this order.
    for (const ClassInfo* c = FindClass(objectClass); c; c = c->base) AddMethods(c->pointer, name, result);
    return result;
}

std::vector<Method*> FindMethodsOf(const std::type_info& pointer, std::string_view name) {
    std::vector<Method*> result;
    AddMethods(pointer, name, result);  // also for types without a ClassInfo
    const ClassInfo* own = FindClassByPointer(pointer);
    // Starts at the base, since the class's own methods have been added above.
    for (const ClassInfo* c = own ? own->base : nullptr; c; c = c->base) AddMethods(c->pointer, name, result);
    return result;
}

std::optional<Value> CallNamed(Object& object, std::string_view name, const Args& args) {
    std::vector<Method*> methods = FindMethods(typeid(object), name);
    if (methods.empty()) return std::nullopt;
    // Stable, so that among overloads with equally many parameters the object's own class still
    // comes before its bases. Given one argument and overloads with 3, 1 and 0 parameters, the
    // first is skipped, the second is tried, and the last is called if the argument cannot be
    // converted.
    std::stable_sort(methods.begin(), methods.end(),
                     [](Method* a, Method* b) { return a->ParameterCount() > b->ParameterCount(); });
    Value self = Value::Refer(Ref<Object>(&object));
    for (Method* method : methods) {
        auto wanted = static_cast<std::size_t>(method->ParameterCount());
        if (wanted > args.size()) continue;
        if (auto fitting = ConvertArguments(*method, std::span(args).first(wanted))) return method->Invoke(self, *fitting);
    }
    throw std::invalid_argument(Demangle(typeid(object)) + "." + std::string(name) + " does not take these arguments");
}

std::optional<std::vector<Value>> ConvertArguments(const Method& method, std::span<const Value> args) {
    if (method.ParameterCount() != static_cast<int>(args.size())) return std::nullopt;
    std::vector<Value> fitting;
    try {
        // Index 0 is the result, so parameter i has its type at i + 1. Only std::bad_cast means
        // that the overload does not fit; other exceptions reach the caller.
        for (std::size_t i = 0; i < args.size(); ++i) fitting.push_back(ConvertTo(*method.types[i + 1], args[i]));
    } catch (const std::bad_cast&) {
        return std::nullopt;
    }
    return fitting;
}

// Converts a number to `To` if that is the wanted type. Returns false for other types and values; throws if the number does not
// fit.
template <class To>
static bool TryNumber(const std::type_info& wanted, const Value& value, Value& result) {
    if (wanted != PointerTo<To>) return false;
    // The parameter is a null pointer that is never read; it only tells the lambda which type to
    // try as the source.
    auto convertFrom = [&]<class From>(From*) {
        if (!value.Holds<From>()) return false;
        const From number = value.As<From>();
        const To converted = static_cast<To>(number);
        // Converting there and back does not reveal a lost sign: -1 becomes 4294967295 as
        // unsigned, and -1 again as int.
        const bool keepsSign = number >= 0 || std::is_signed_v<To>;
        // 1.5 comes back from int as 1, and 300 comes back from unsigned char as 44, so both are
        // refused. Floating-point targets accept any number, even if it loses precision.
        const bool fits = std::is_floating_point_v<To> || (static_cast<From>(converted) == number && keepsSign);
        if (!fits) throw std::bad_cast();
        result = Value::Own(converted);
        return true;
    };
    return convertFrom(static_cast<int*>(nullptr)) || convertFrom(static_cast<std::int64_t*>(nullptr)) ||
           convertFrom(static_cast<double*>(nullptr)) || convertFrom(static_cast<float*>(nullptr));
}

template <class... To>
static bool TryNumbers(const std::type_info& wanted, const Value& value, Value& result) {
    // Stops at the first type that matches `wanted` and has converted the value.
    return (TryNumber<To>(wanted, value, result) || ...);
}

static bool IsEnumeration(const std::type_info& pointer) {
    // `pointer` describes T*, so the enumeration is looked up behind it, through the type
    // information of the Itanium C++ ABI.
    const auto* to = dynamic_cast<const abi::__pointer_type_info*>(&pointer);
    return to && dynamic_cast<const abi::__enum_type_info*>(to->__pointee);
}

Value ConvertTo(const std::type_info& wanted, const Value& value) {
    // An empty value passes for any type; RunBoxed later turns it into an empty callback where the
    // parameter takes one.
    if (!value.type || *value.type == wanted || wanted == PointerTo<Value>) return value;
    Value number;
    if (TryNumbers<int, std::int64_t, float, double, short, unsigned, unsigned char, unsigned short, std::uint64_t, signed char>(
            wanted, value, number))
        return number;
    if (value.ObjectRef()) {
        value.Address(wanted);  // throws if the object is of another class
        return value;
    }
    // Enumerations take the same numbers as int, so 2.0 is accepted and 1.5 throws. A converted
    // number is held as an int, not as the enumeration.
    if (IsEnumeration(wanted)) return ConvertTo(PointerTo<int>, value);
    value.Address(wanted);  // converts a script's function or table, or throws
    return value;
}
