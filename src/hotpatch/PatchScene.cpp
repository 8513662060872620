#include "hotpatch/PatchRegister.h"
#include "platform/scene/Node.h"
#include "platform/script/TypeInfo.h"
#include "platform/ui/Layout.h"
#include "platform/ui/LoopList.h"

// The methods of nodes and components that patches can call, much as the client's own code does:
//
//     window.m_Close:SetActive(false)
//     local copy = window.m_Close:node():Copy(window:node())
//     copy:Get(Button).onClick:Subscribe(function() … end)
//     copy:Get(Layout).at = { 0, 120 }
//     list:Init(#names, function(list, i) local row = list:NewRow("NameItem") … return row end, 0)

// ---- Components
static Ref<Node> NodeOf(Component& component) { return component.node(); }

// Patches pass a coroutine.
static void StartRoutine(Component& component, Routine routine) { component.StartRoutine(std::move(routine)); }

static struct {
    NamedMethod<&Component::SetActive> setActive{"SetActive"};
    NamedMethod<&Component::Enabled> enabled{"Enabled"};
    NamedMethod<&Component::SetEnabled> setEnabled{"SetEnabled"};
    NamedMethod<&NodeOf> node{"node"};
    NamedMethod<&StartRoutine> startRoutine{"StartRoutine"};
} g_components;

// ---- Nodes
static std::string Name(Node& node) { return node.name; }
static Ref<Node> ChildAt(Node& node, int i) { return node.Child(i); }
static Ref<Node> ChildNamed(Node& node, const std::string& path) { return node.Child(path); }
static Ref<Node> Search(Node& node, const std::string& path) { return node.Search(path); }
static void SetParent(Node& node, Ref<Node> parent) { node.SetParent(parent); }
static Ref<Component> Get(Node& node, const TypeInfo& type) { return type.native ? node.Get(*type.native) : Ref<Component>(); }

static struct {
    NamedMethod<&Name> name{"Name"};
    NamedMethod<&Node::Active> active{"Active"};
    NamedMethod<&Node::SetActive> setActive{"SetActive"};
    NamedMethod<&Node::Parent> parent{"Parent"};
    NamedMethod<&Node::Count> count{"Count"};
    NamedMethod<&ChildAt> childAt{"Child"};  // from 0
    NamedMethod<&ChildNamed> childNamed{"Child"};
    NamedMethod<&Search> search{"Search"};
    NamedMethod<&SetParent> setParent{"SetParent"};
    NamedMethod<&Node::SetOrder> setOrder{"SetOrder"};
    NamedMethod<&Get> get{"Get"};
    NamedMethod<&Node::Copy> copy{"Copy"};
    NamedMethod<&Node::Destroy> destroy{"Destroy"};
    NamedMethod<&Node::LocalPos> localPos{"LocalPos"};
    NamedMethod<&Node::SetLocalPos> setLocalPos{"SetLocalPos"};
    NamedMethod<&Node::LocalScale> localScale{"LocalScale"};
    NamedMethod<&Node::SetLocalScale> setLocalScale{"SetLocalScale"};
    NamedMethod<&Node::Angles> angles{"Angles"};
    NamedMethod<&Node::SetAngles> setAngles{"SetAngles"};
} g_nodes;

// ---- Lists
static Ref<ListRow> NewRow(LoopList& list, const std::string& name) { return list.NewRow<ListRow>(name); }

static NamedMethod<&NewRow> g_newRow("NewRow");
static const PatchDelegateRegister::Signatures g_listSignatures([](ScriptDomain& domain) {
    domain.RegisterCallback<Ref<Component>(LoopList&, int)>();
});
