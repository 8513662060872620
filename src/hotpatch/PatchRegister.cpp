#include "hotpatch/PatchRegister.h"

#include "hotpatch/PatchHotFixer.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Toggle.h"

template struct Registered<BehaviourAdapter::Adaptor>;

// ---- Components
static Ref<Node> g_node;  // where the patch is now adding one
static ScriptTable g_instance;  // and the object that it is for

BehaviourAdapter::Adaptor::Adaptor() : instance(std::exchange(g_instance, {})) {}
void BehaviourAdapter::Adaptor::Forward(const char* method) {
    if (!instance) return;
    auto [found, isNew] = m_methods.try_emplace(method);
    if (isNew)
        found->second = instance.Get("class").As<ScriptTable>().Get(method).Get<ScriptFunction>().value_or(ScriptFunction());
    if (found->second) found->second.Call({Value::Own(instance)});
}
static Value AddComponent(const Args& arguments) {
    g_node = arguments.at(0).As<Ref<Node>>();
    if (!g_node) throw std::invalid_argument("AddComponent needs a node");
    Value made =
        arguments.at(1).As<ScriptTable>().Get("new").As<ScriptFunction>().Call(Args(arguments.begin() + 2, arguments.end()));
    g_node = {};
    return made;
}
void PatchAdapterRegister::RegisterAdapters(ScriptDomain& domain) {
    domain.Adapt(TypeInfo::Of<Component>(), [](const ScriptTable& instance) {
        if (!g_node) throw std::invalid_argument("a component is made with AddComponent(node, class)");
        g_instance = instance;
        return Value(std::exchange(g_node, {})->Add<BehaviourAdapter::Adaptor>());
    });
    domain.Global("AddComponent", NativeFunction(AddComponent));
}

// ---- Classes, and slots that a patch fills by itself
static TypeInfo& ClassOf(const Value& value) {
    if (!value.Holds<std::string>()) return value.As<TypeInfo&>();
    return TypeInfo::Get(value.As<std::string>());
}
template <auto Replace>
static Value ReplaceBy(const Args& arguments) {  // class, name, function or nil
    MethodInfo method{.name = arguments.at(1).As<std::string>(), .isStatic = true};
    bool has = arguments.size() > 2 && arguments[2];
    if (has) method.script = arguments[2].As<ScriptFunction>();
    return Replace(ClassOf(arguments.at(0)), method.name, has ? &method : nullptr);
}
void PatchBindingRegister::RegisterBindings(ScriptDomain& domain) {
    domain.BindAll();
    domain.Global("ReplaceFunc", NativeFunction(ReplaceBy<PatchHotFixer::ReplaceFunc>));
    domain.Global("ReplaceField", NativeFunction(ReplaceBy<PatchHotFixer::ReplaceField>));
}

// ---- Callbacks
void PatchDelegateRegister::Register(ScriptDomain& domain) {
    domain.Convert<void()>();
    domain.Convert<void(bool)>();
    domain.Convert<void(int)>();
    domain.Convert<void(float)>();
    domain.Convert<void(const std::string&)>();
    domain.Convert<void(std::string)>();  // input fields
    domain.Convert<void(Button&)>();
    domain.Convert<void(bool, Toggle&)>();
    domain.Convert<void(const Args&)>();
    domain.Convert<bool()>();
}
