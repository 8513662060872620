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

    struct ResetNode {  // also if creating the object fails
        ~ResetNode() { g_node = {}; }
    } resetNode;

    Value made =
        arguments.at(1).As<ScriptTable>().Get("new").As<ScriptFunction>().Call(Args(arguments.begin() + 2, arguments.end()));
    if (g_node) throw std::invalid_argument("the class of a component must derive from Component");
    return made;
}

void PatchAdapterRegister::RegisterAdapters(ScriptDomain& domain) {
    HOTFIX_STATIC(PatchAdapterRegister, RegisterAdapters, domain);
    domain.RegisterBaseClass(TypeInfo::Of<Component>(), [](const ScriptTable& instance) {
        if (!g_node) throw std::invalid_argument("use AddComponent(node, class) to create a component");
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
static const PatchDelegateRegister::Signatures* g_signatures = nullptr;

PatchDelegateRegister::Signatures::Signatures(void (*itsAdd)(ScriptDomain&))
    : add(itsAdd), next(std::exchange(g_signatures, this)) {}

void PatchDelegateRegister::Register(ScriptDomain& domain) {
    HOTFIX_STATIC(PatchDelegateRegister, Register, domain);
    domain.RegisterCallback<void()>();
    domain.RegisterCallback<void(bool)>();
    domain.RegisterCallback<void(int)>();
    domain.RegisterCallback<void(float)>();
    domain.RegisterCallback<void(int, int)>();
    domain.RegisterCallback<void(int, std::int64_t)>();
    domain.RegisterCallback<void(int, const std::string&)>();
    domain.RegisterCallback<void(const std::string&)>();
    domain.RegisterCallback<void(std::string)>();  // input fields
    domain.RegisterCallback<void(std::string, std::string)>();
    domain.RegisterCallback<void(Vec2)>();  // scrolled lists
    domain.RegisterCallback<void(Ref<Node>)>();
    domain.RegisterCallback<void(Ref<Node>, bool)>();
    domain.RegisterCallback<void(int, Ref<Node>)>();  // cells of items
    domain.RegisterCallback<void(int, std::int64_t, Ref<Node>)>();
    domain.RegisterCallback<void(const Ref<Asset>&)>();
    domain.RegisterCallback<void(Button&)>();
    domain.RegisterCallback<void(PointerData&)>();  // drags
    domain.RegisterCallback<void(bool, Toggle&)>();
    domain.RegisterCallback<void(const Args&)>();
    domain.RegisterCallback<bool()>();
    domain.RegisterCallback<bool(const std::string&)>();
    domain.RegisterCallback<TweenRef(int, int)>();  // carousels
    domain.RegisterCallback<void(TypeInfo&)>();
    domain.RegisterCallback<void(std::int64_t)>();
    domain.RegisterCallback<void(std::int64_t, std::int64_t)>();  // countdowns
    for (const Signatures* signatures = g_signatures; signatures; signatures = signatures->next) signatures->add(domain);
}
