#include "hotpatch/PatchHotFixer.h"

#include <algorithm>
#include <set>

#include "hotpatch/HotPatchDefine.h"
#include "platform/base/Log.h"

static std::weak_ptr<ScriptDomain> g_patchDomain;
static std::vector<TypeInfo*> g_patchTypes;
static std::vector<PatchableMethod*> g_replacedByDeclaration;
static std::set<PatchableMethod*> g_replacedByCall;  // of ReplaceFunc or ReplaceField

// Returns the invoker for a method. Invokers are never destroyed, so that a replacement that outlives its patch can use its own.
static Ref<PatchToGameInvoker> InvokerOf(PatchableMethod& original) {
    static auto& invokers = *new std::map<PatchableMethod*, Owned<PatchToGameInvoker>>;
    auto& invoker = invokers[&original];
    if (!invoker) invoker = MakeOwned<PatchToGameInvoker>(&original);
    return invoker;
}

static const std::string kPrefix = HotPatchReplaceDefine::HPReplaceFunctionPrefix;

TypeInfo* PatchHotFixer::GetTypeByName(std::string fullName) {
    HOTFIX_STATIC(PatchHotFixer, GetTypeByName, fullName);
    std::replace(fullName.begin(), fullName.end(), '/', '+');
    return RefHelp::GetTypeByFullName(fullName);
}

static TypeInfo* ToClass(const Value& argument) {  // the argument is a class or its name
    const auto name = argument.Get<std::string>();
    if (!name) return argument ? argument.As<TypeInfo*>() : nullptr;
    TypeInfo* type = PatchHotFixer::GetTypeByName(*name);
    if (!type) Log::Warning("there is no class " + *name);
    return type;
}

namespace {
struct Target {
    TypeInfo* type = nullptr;
    std::string slot;
};
}  // namespace

static const AttributeInfo* FindAttribute(const std::vector<AttributeInfo>& attributes, const std::string& name,
                                          std::size_t arguments) {
    for (const AttributeInfo& attribute : attributes)
        if (attribute.name == name && attribute.arguments.size() >= arguments) return &attribute;
    return nullptr;
}

// The arguments are a class, a class and a slot, or only a slot. `ofClass` is used if they do not contain a class.
static Target ReadTarget(const Args& arguments, TypeInfo* ofClass) {
    if (arguments.empty()) return {ofClass, ""};
    const auto text = arguments.Get<std::string>(0);
    if (arguments.size() == 1 && text && text->starts_with(kPrefix)) return {ofClass, *text};
    TypeInfo* type = ToClass(arguments[0]);
    return {type ? type : ofClass, arguments.Get<std::string>(1).value_or("")};
}

// If the patch class has a static field with the name of the slot, sets it to an invoker for calls to the original method.
static void SetInvoker(const TypeInfo& patch, const MethodInfo& method, PatchableMethod& original) {
    for (const FieldInfo& own : patch.fields) {
        if (!own.isStatic || own.name != original.name || own.type != "PatchToGameInvoker") continue;
        if (!original.name.starts_with(kPrefix))
            return Log::Error("Type:" + patch.name + " method:" + method.name + " not find by Field!");
        own.Set({}, InvokerOf(original));
    }
}

// Logs the slots of an overloaded method. They are numbered: __Hotfix_Sum_0 has the fewest parameters.
static void LogOverloads(const Target& target) {
    for (const NamedSlot& named : ListSlots())
        if (named.owner == target.type->name && named.name.starts_with(target.slot + "_"))
            Log::Info("there is " + named.name + ": " + SignatureText(*named.slot));
}

static void Replace(const TypeInfo& patch, TypeInfo* ofClass, const MethodInfo& method, const Args& arguments) {
    std::string which = patch.name + " method:" + method.name;
    if (!method.isStatic) return Log::Error("Type:" + which + " is not static fun!");
    Target target = ReadTarget(arguments, ofClass);
    if (!target.type) return Log::Error("Type:" + which + " not set srcType!");
    if (target.slot.empty()) target.slot = kPrefix + method.name;
    PatchableMethod* original = PatchableMethod::Find(target.type->name, target.slot);
    if (!original) {
        Log::Error("hotType:" + which + " not find srcType:" + target.type->name + "." + target.slot + " hot field!");
        return LogOverloads(target);
    }
    if (original->IsReplaced()) Log::Warning(target.type->name + "." + target.slot + " is replaced twice, now by " + which);
    original->Replace(method);
    g_replacedByDeclaration.push_back(original);
    SetInvoker(patch, method, *original);
}

void PatchHotFixer::SetDomain(const std::shared_ptr<ScriptDomain>& domain) {
    HOTFIX_STATIC(PatchHotFixer, SetDomain, domain);
    g_patchDomain = domain;
}

void PatchHotFixer::Init(const std::shared_ptr<ScriptDomain>& domain) {
    HOTFIX_STATIC(PatchHotFixer, Init, domain);
    SetDomain(domain);
    RefHelp::Init(*domain);
    g_patchTypes = domain->Types();
    for (TypeInfo* type : g_patchTypes) {
        if (!type->script) continue;
        const AttributeInfo* replaced = ::FindAttribute(type->attributes, HotPatchReplaceDefine::HPReplaceTypeAttribute, 1);
        TypeInfo* ofClass = replaced ? ToClass(replaced->arguments[0]) : nullptr;
        for (const MethodInfo& method : type->methods)
            if (const AttributeInfo* attribute =
                    ::FindAttribute(method.attributes, HotPatchReplaceDefine::HPReplaceFunctionAttribute, 0))
                Replace(*type, ofClass, method, attribute->arguments);
    }
}

void PatchHotFixer::Release() {
    HOTFIX_STATIC(PatchHotFixer, Release);
    RefHelp::ReleaseAll();
    g_patchTypes.clear();
    for (PatchableMethod* original : std::exchange(g_replacedByDeclaration, {})) original->Restore();
    g_replacedByCall.clear();
}

void PatchHotFixer::RestoreMethods() {
    HOTFIX_STATIC(PatchHotFixer, RestoreMethods);
    for (PatchableMethod* original : std::exchange(g_replacedByCall, {})) original->Restore();
}

bool PatchHotFixer::ReplaceFunc(const TypeInfo& type, const std::string& functionName, const MethodInfo* info) {
    HOTFIX_STATIC(PatchHotFixer, ReplaceFunc, type, functionName, info);
    return ReplaceField(type, kPrefix + functionName, info);
}

bool PatchHotFixer::ReplaceField(const TypeInfo& type, const std::string& fieldName, const MethodInfo* info) {
    HOTFIX_STATIC(PatchHotFixer, ReplaceField, type, fieldName, info);
    PatchableMethod* original = PatchableMethod::Find(type.name, fieldName);
    std::string which = "Type:" + type.name + " fieldName:" + fieldName;
    auto fail = [&](const char* problem) {
        Log::Error("ReplaceField " + which + problem);
        return false;
    };
    if (!original) return fail(" not find!");
    if (info && !info->isStatic) return fail(" methodInfo is not static!");
    if (info && !info->script) return fail(" methodInfo is of no loaded patch!");
    if (info) {
        original->Replace(*info, g_patchDomain.lock());
        g_replacedByCall.insert(original);
    } else {
        original->Restore();
        Log::Info("ReplaceFunction " + which + " Cannel!");
    }
    return true;
}

void PatchHotFixer::FindAttribute(const std::string& attribute, const std::function<void(TypeInfo&)>& visit) {
    HOTFIX_STATIC(PatchHotFixer, FindAttribute, attribute, visit);
    auto keep = g_patchDomain.lock();  // `visit` may release the patch
    for (TypeInfo* type : std::vector(g_patchTypes))
        for (const AttributeInfo& own : type->attributes)
            if (type->script && own.name == attribute) visit(*type);
}
