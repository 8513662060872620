#include "hotpatch/PatchRegister.h"

#include "hotpatch/Hotfix.h"
#include "platform/assets/Asset.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/Toggle.h"

template struct Registered<BehaviourAdapter::Adaptor>;

// ---- Components
static Ref<Node> g_node;  // the node to which the patch is adding a component
static ScriptTable g_instance;  // the patch's object for this component

BehaviourAdapter::Adaptor::Adaptor() : instance(std::exchange(g_instance, {})) { HOTFIX_CTOR(); }
void BehaviourAdapter::Adaptor::Forward(const std::string& method) {
    HOTFIX(Forward, method);
    if (!instance) return;
    auto [found, isNew] = m_methods.try_emplace(method);
    if (isNew)
        found->second = instance.Get("class").As<ScriptTable>().Get(method).Get<ScriptFunction>().value_or(ScriptFunction());
    if (found->second) found->second.Call({Value::Own(instance)});
}
void BehaviourAdapter::Adaptor::Awake() {
    HOTFIX(Awake);
    // On an active node, Awake runs before `class.new` can set this.
    if (instance) instance.Set("native", Ref<Adaptor>(this));
    Forward("Awake");
}
void BehaviourAdapter::Adaptor::OnEnable() {
    HOTFIX(OnEnable);
    Forward("OnEnable");
}
void BehaviourAdapter::Adaptor::Start() {
    HOTFIX(Start);
    Forward("Start");
}
void BehaviourAdapter::Adaptor::Update() {
    HOTFIX(Update);
    Forward("Update");
}
void BehaviourAdapter::Adaptor::LateUpdate() {
    HOTFIX(LateUpdate);
    Forward("LateUpdate");
}
void BehaviourAdapter::Adaptor::OnDisable() {
    HOTFIX(OnDisable);
    Forward("OnDisable");
}
void BehaviourAdapter::Adaptor::OnDestroy() {
    HOTFIX(OnDestroy);
    Forward("OnDestroy");
}
void BehaviourAdapter::Adaptor::OnNotice(Notice notice, const Args& arguments) {
    HOTFIX(OnNotice, notice, arguments);
    if (notice == Notice::WillRenderObject) Forward("OnWillRenderObject");
}
const ScriptTable& BehaviourAdapter::Adaptor::ILInstance() const {
    HOTFIX(ILInstance);
    return instance;
}
static Value AddComponent(const Args& arguments) {
    g_node = arguments.at(0).As<Ref<Node>>();
    if (!g_node) throw std::invalid_argument("AddComponent needs a node");
    struct Forget {  // also if creating the object fails
        ~Forget() { g_node = {}; }
    } forget;
    Value made =
        arguments.at(1).As<ScriptTable>().Get("new").As<ScriptFunction>().Call(Args(arguments.begin() + 2, arguments.end()));
    if (g_node) throw std::invalid_argument("a component's class derives from Component");
    return made;
}
void PatchAdapterRegister::RegisterAdapters(ScriptDomain& domain) {
    HOTFIX_STATIC(PatchAdapterRegister, RegisterAdapters, domain);
    domain.Adapt(TypeInfo::Of<Component>(), [](const ScriptTable& instance) {
        if (!g_node) throw std::invalid_argument("a component is made with AddComponent(node, class)");
        g_instance = instance;
        return Value(std::exchange(g_node, {})->Add<BehaviourAdapter::Adaptor>());
    });
    domain.Global("AddComponent", NativeFunction(AddComponent));
}

void PatchBindingRegister::RegisterBindings(ScriptDomain& domain) {
    HOTFIX_STATIC(PatchBindingRegister, RegisterBindings, domain);
    domain.BindAll();
}

// ---- Callbacks
static const PatchDelegateRegister::Shapes* g_shapes = nullptr;
PatchDelegateRegister::Shapes::Shapes(void (*itsAdd)(ScriptDomain&)) : add(itsAdd), next(std::exchange(g_shapes, this)) {}
void PatchDelegateRegister::Register(ScriptDomain& domain) {
    HOTFIX_STATIC(PatchDelegateRegister, Register, domain);
    domain.Convert<void()>();
    domain.Convert<void(bool)>();
    domain.Convert<void(int)>();
    domain.Convert<void(float)>();
    domain.Convert<void(int, int)>();
    domain.Convert<void(int, std::int64_t)>();
    domain.Convert<void(int, const std::string&)>();
    domain.Convert<void(const std::string&)>();
    domain.Convert<void(std::string)>();  // input fields
    domain.Convert<void(std::string, std::string)>();
    domain.Convert<void(Vec2)>();  // scrolled lists
    domain.Convert<void(Ref<Node>)>();
    domain.Convert<void(Ref<Node>, bool)>();
    domain.Convert<void(int, Ref<Node>)>();  // cells of items
    domain.Convert<void(int, std::int64_t, Ref<Node>)>();
    domain.Convert<void(const Ref<Asset>&)>();
    domain.Convert<void(Button&)>();
    domain.Convert<void(PointerData&)>();  // drags
    domain.Convert<void(bool, Toggle&)>();
    domain.Convert<void(const Args&)>();
    domain.Convert<bool()>();
    domain.Convert<bool(const std::string&)>();
    domain.Convert<TweenRef(int, int)>();  // carousels
    domain.Convert<void(TypeInfo&)>();
    domain.Convert<void(std::int64_t)>();
    domain.Convert<void(std::int64_t, std::int64_t)>();  // countdowns
    for (const Shapes* shapes = g_shapes; shapes; shapes = shapes->next) shapes->add(domain);
}
