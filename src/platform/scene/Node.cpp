/*
 * Manages the tree of nodes: who is whose child, which nodes are active, and how nodes are copied
 * and destroyed. m_activeInScene caches whether a node and all above it are active; RefreshActive
 * brings it up to date after a change and then calls the hooks of the affected components. Hooks
 * may change the tree themselves, so the code first finishes its own changes, holds components as
 * Ref and checks them before use. Copies are built inactive and get their Awake only when
 * AddToScene links them. Destruction runs all hooks first and ends the objects afterwards.
 */
#include "platform/scene/Node.h"

#include <algorithm>

#include "platform/scene/Scenes.h"
#include "platform/ui/Layout.h"

template struct Registered<Node>;

static int g_lastId = 0;

Node::Node(std::string itsName) : name(std::move(itsName)), m_id(++g_lastId) {}

Node::~Node() = default;

Ref<Node> Node::Make(const std::string& name, Ref<Node> parent) {
    Ref<Node> made(new Node(name));
    if (parent) made->SetParent(parent);
    else Scenes::AddRoot(*made);
    return made;
}

// ---- Active
void Node::SetActive(bool active) {
    if (m_active == active) return;
    m_active = active;
    RefreshActive();
}

// Updates m_activeInScene of the node and of all nodes below, and only then calls the hooks, parents first.
void Node::RefreshActive() {
    bool wanted = m_active && (!m_parent || m_parent->m_activeInScene);
    // A node that is being destroyed is left alone, as CallDestroyHooks turns its components off.
    if (m_destroying || wanted == m_activeInScene) return;
    std::vector<Ref<Component>> changed;
    auto walk = [&](auto& self, Node& node) -> void {
        bool now = node.m_active && (!node.m_parent || node.m_parent->m_activeInScene);
        // Nothing below can change either: under a child that is itself switched off, all nodes
        // were inactive before and stay so.
        if (now == node.m_activeInScene) return;
        node.m_activeInScene = now;
        for (Component* c : node.m_components) changed.emplace_back(c);
        for (Node* child : node.m_children) self(self, *child);
    };
    walk(walk, *this);
    // Awake is also called on nodes that a parent's Awake has just deactivated, as other code relies on the objects that it
    // creates.
    if (wanted)
        for (const Ref<Component>& c : changed)
            if (c) c->CallAwake();
    for (const Ref<Component>& c : changed) {
        if (!c) continue;
        // The state is read again for each component, because an Awake above may have switched the
        // node off in the meantime.
        if (!c->node().ActiveInScene()) c->StopRoutines();
        c->UpdateRunning();
    }
}

// Calls Awake early on an active node below an inactive one, and on its active descendants. A
// later activation does not repeat it, as CallAwake remembers that it has run. The loops use
// indices because an Awake may add components or children.
void Node::AwakeNow() {
    if (!m_active || m_activeInScene) return;
    for (std::size_t i = 0; i < m_components.size(); ++i) m_components[i]->CallAwake();
    for (std::size_t i = 0; i < m_children.size(); ++i) m_children[i]->AwakeNow();
}

// ---- Tree
Ref<Node> Node::Child(int i) const {
    if (i < 0 || i >= Count()) return {};
    return m_children[static_cast<std::size_t>(i)];
}

// Follows the path one name per level. Siblings with the same name are tried in turn: with two
// children "a" of which only the second has a "b", "a/b" still finds it.
Ref<Node> Node::Child(std::string_view path) const {
    auto slash = path.find('/');
    std::string_view first = path.substr(0, slash);
    for (Node* child : m_children) {
        if (child->internal || child->name != first) continue;
        if (slash == path.npos) return child;
        if (Ref<Node> found = child->Child(path.substr(slash + 1))) return found;
    }
    return {};
}

// A path that starts directly below this node wins over one further down; after that the children
// are searched depth first. Internal nodes are skipped with all that is below them.
Ref<Node> Node::Search(std::string_view path) const {
    if (Ref<Node> found = Child(path)) return found;
    for (Node* child : m_children)
        if (Ref<Node> found = child->internal ? Ref<Node>() : child->Search(path)) return found;
    return {};
}

// A node counts as below itself, which SetParent relies on to refuse a node as its own parent.
bool Node::IsBelow(const Node& other) const {
    const Node* n = this;
    while (n && n != &other) n = n->m_parent;
    return n != nullptr;
}

// Splits a matrix into scale, rotation and position. The length of each column is the scale: (0,
// 2, 0) gives 2 and the direction (0, 1, 0). If a scale is 0 the direction is lost, so the old
// rotation stays.
static void SetLocalMatrix(Node& node, const Mat4& matrix) {
    const Vec3 x(matrix[0]), y(matrix[1]), z(matrix[2]);
    const Vec3 scale(glm::length(x), glm::length(y), glm::length(z));
    node.SetLocalScale(scale);
    if (scale.x > 0 && scale.y > 0 && scale.z > 0)
        node.SetLocalRot(glm::quat_cast(glm::mat3(x / scale.x, y / scale.y, z / scale.z)));
    node.SetLocalPos(Vec3(matrix[3]));
}

void Node::SetParent(Ref<Node> parent, Keep keep) {
    Node* to = parent.get();
    if (to == m_parent && (to || m_scene)) return;  // a new node has neither a parent nor a scene
    if (to && to->IsBelow(*this)) throw std::logic_error(name + " cannot become a child of itself or of a node below it");
    Notify(Notice::BeforeTransformParentChanged);
    // Has to be read before the parent changes, since Matrix goes through m_parent.
    Mat4 world = keep == Keep::World ? Matrix() : Mat4(1);
    if (m_parent) std::erase(m_parent->m_children, this);
    else Scenes::RemoveRoot(*this);
    Ref<Node> before(m_parent);
    m_parent = to;
    if (to) LinkTo(*to);
    else Scenes::AddRoot(*this);
    // Undoes the new parent's transform: a node at x = 15 under a plain parent at x = 10 gets the
    // local x = 5.
    if (keep == Keep::World) SetLocalMatrix(*this, to ? glm::inverse(to->Matrix()) * world : world);
    RefreshActive();
    NotifyBelow(Notice::TransformParentChanged);
    if (before) before->Notify(Notice::TransformChildrenChanged);
    if (to) to->Notify(Notice::TransformChildrenChanged);
}

// Adds the node as the last child. It does not take it out of an earlier list, so callers do that
// first. Below a parent with a layout the node gets one too, unless it has one or was made
// without.
void Node::LinkTo(Node& parent) {
    m_parent = &parent;
    parent.m_children.push_back(this);
    if (!parent.m_layout || m_layout || m_withoutLayout) return;
    GetOrAdd<Layout>();
    // From now on LocalPos takes x and y from the new layout, so the position is handed over to
    // it.
    SetLocalPos(m_pos);
}

// A node without a parent must already belong to a scene, whose root nodes are then its siblings.
std::vector<Node*>& Node::Siblings() const { return m_parent ? m_parent->m_children : m_scene->nodes; }
int Node::Order() const { return static_cast<int>(std::find(Siblings().begin(), Siblings().end(), this) - Siblings().begin()); }

// The node is taken out first, so the index counts among the others: SetOrder(1) on A in A, B, C
// gives B, A, C. Indices out of range are clamped, which ToLast makes use of.
void Node::SetOrder(int i) {
    auto& siblings = Siblings();
    std::erase(siblings, this);
    siblings.insert(siblings.begin() + std::clamp(i, 0, static_cast<int>(siblings.size())), this);
}

void Node::ToLast() { SetOrder(std::numeric_limits<int>::max()); }

static Ref<Component> CopyComponent(const Component& from, Node& to) {
    const ClassInfo* type = FindClass(typeid(from));
    if (type && type->make) return to.Add(*type);
    Log::Error("a copy of " + to.name + " lacks its " + Demangle(typeid(from)) + ": its class has no FIELDS");
    return {};
}

// Both components have the same class, so each field has the same offset in both.
static void CopyFields(const Component& from, Component& to, FunctionRef<RefBase(const RefBase&)> redirect) {
    EachField(*FindClass(typeid(from)), const_cast<Component*>(&from), [&](const NamedField& field) {
        auto offset = static_cast<std::byte*>(field.address) - reinterpret_cast<const std::byte*>(&from);
        CopyField({reinterpret_cast<std::byte*>(&to) + offset, field.type}, field, redirect);
    });
}

// The fields are filled before the copy joins the scene, so Awake and OnEnable already see the
// copied values.
Ref<Node> Node::Copy(Ref<Node> parent) {
    Copies copies;
    Ref<Node> made = CopyDetached(copies);
    made->AddToScene(parent);
    return made;
}

// The node stays inactive even below an active parent, so components can be added without any hook
// being called, until AddToScene refreshes it.
Ref<Node> Node::MakeDetached(const std::string& name, Node* parent, bool withoutLayout) {
    Ref<Node> made(new Node(name));
    made->m_activeInScene = false;
    made->m_withoutLayout = withoutLayout;
    if (parent) made->LinkTo(*parent);
    return made;
}

// Copies this node and all below it into `to`, with new components whose fields still have their default values.
void Node::CopyTree(Node& to, Copies& copies, CopiedComponents& components) const {
    copies[const_cast<Node*>(this)] = &to;
    to.tag = tag;
    to.layer = layer;
    to.internal = internal;
    to.m_active = m_active;
    to.m_withoutLayout = m_withoutLayout;
    to.m_components.reserve(m_components.size());
    for (Component* c : m_components) {
        Ref<Component> copy = CopyComponent(*c, to);
        if (!copy) continue;
        copies[c] = &*copy;
        copy->m_enabled = c->m_enabled;
        components.emplace_back(c, copy);
    }
    to.m_pos = m_pos;
    to.m_rot = m_rot;
    to.m_scale = m_scale;
    to.m_children.reserve(m_children.size());
    for (Node* child : m_children) {
        Node* made = new Node(child->name);
        made->m_activeInScene = false;
        // Linked by hand, because LinkTo could add a layout and the child's own layout would then
        // be copied as a second one.
        made->m_parent = &to;
        to.m_children.push_back(made);
        child->CopyTree(*made, copies, components);
    }
}

Ref<Node> Node::CopyDetached(Copies& copies) const {
    Ref<Node> made = MakeDetached(name + "(Clone)");
    CopiedComponents components;
    CopyTree(*made, copies, components);
    // The fields are copied last, as they may refer to any object of the tree.
    auto redirect = [&](const RefBase& ref) {  // from an original to its copy
        auto found = copies.find(ref.Find());
        // References to objects outside the copied tree stay as they are, so the copy shares those
        // objects with the original.
        return found == copies.end() ? ref : RefBase{found->second->self};
    };
    for (const auto& [from, to] : components) {
        CopyFields(*from, *to, redirect);
        // Only the components up to this one have their fields by now; those later in the list
        // still hold default values.
        to->OnCopied(*from, redirect);
    }
    return made;
}

void Node::AddToScene(Ref<Node> parent) {
    if (m_parent) std::erase(m_parent->m_children, this);
    m_parent = nullptr;
    if (parent) LinkTo(*parent);
    else Scenes::AddRoot(*this);
    // The hooks may destroy the node, so this is checked before m_parent is read again.
    Ref<Node> alive(this);
    RefreshActive();
    if (alive && m_parent) m_parent->Notify(Notice::TransformChildrenChanged);
}

// ---- Destruction
void Node::Destroy() {
    // A hook that destroys the same node again ends up here, as m_destroying is set before the
    // first hook runs.
    if (m_destroying || Ended()) return;
    CallDestroyHooks();
    if (m_parent) std::erase(m_parent->m_children, this);
    else Scenes::RemoveRoot(*this);
    Ref<Node> parent(m_parent);
    EndAll();
    if (parent && !parent->m_destroying) parent->Notify(Notice::TransformChildrenChanged);
}

// Calls OnDisable and OnDestroy on the whole subtree, parents first. All its nodes can still be used in these hooks.
void Node::CallDestroyHooks() {
    std::vector<Ref<Component>> all;
    auto walk = [&](auto& self, Node& node) -> void {
        // Set on the whole subtree before any hook, which makes UpdateRunning below turn every
        // running component off. All OnDisable calls thus come before the first OnDestroy.
        node.m_destroying = true;
        for (Component* c : node.m_components) all.emplace_back(c);
        for (Node* child : node.m_children) self(self, *child);
    };
    walk(walk, *this);
    for (const Ref<Component>& c : all) {
        if (!c) continue;
        c->StopRoutines();
        c->UpdateRunning();
    }
    // A component that never had its Awake gets no OnDestroy, and clearing the flag prevents a
    // second one.
    for (const Ref<Component>& c : all)
        if (c && std::exchange(c->m_awake, false)) Guarded([&] { c->OnDestroy(); });
}

// Calls no hooks, so CallDestroyHooks must have run before. Children end before their parent, and
// components before their node.
void Node::EndAll() {
    for (Node* child : m_children) child->EndAll();
    for (Component* c : m_components) c->End();
    End();
}

void Node::DestroyAfter(double seconds) { Scenes::DestroyAt(*this, Clock::time + seconds); }

void Node::DestroyChildren() {
    // A copy, since Destroy takes each child out of m_children; a child's hooks may also destroy
    // its siblings.
    std::vector<Ref<Node>> children(m_children.begin(), m_children.end());
    for (const Ref<Node>& child : children)
        if (child) child->Destroy();
}

void Node::KeepAcrossScenes() {
    if (!m_parent) Scenes::Keep(*this);
}

Ref<Scene> Node::GetScene() const {
    const Node* n = this;
    while (n->m_parent) n = n->m_parent;
    return n->m_scene;
}

// ---- Components
void Node::Attach(Component* component) {
    component->m_node = this;
    m_components.push_back(component);
    if (auto* layout = dynamic_cast<Layout*>(component)) m_layout = layout;
    // On an inactive node the component waits for RefreshActive or AwakeNow to call its Awake.
    if (!m_activeInScene || m_destroying) return;
    Ref<Component> alive(component);
    component->CallAwake();
    if (alive) component->UpdateRunning();
}

void Node::RemoveComponent(Component* component) {
    component->StopRoutines();
    // Makes UpdateRunning call OnDisable if the component was running. It is still attached during
    // OnDisable and OnDestroy, so node() works in both.
    component->m_enabled = false;
    component->UpdateRunning();
    if (std::exchange(component->m_awake, false)) Guarded([&] { component->OnDestroy(); });
    std::erase(m_components, component);
    bool wasLayout = m_layout == component;
    if (wasLayout) m_layout = nullptr;
    component->End();
    if (wasLayout) Notify(Notice::RectTransformRemoved);
}

Ref<Component> Node::Add(const ClassInfo& type) {
    Object* made = type.make ? type.make() : nullptr;
    auto* component = dynamic_cast<Component*>(made);
    if (!component) {
        // An object of another class has already been created here, so it is ended before the
        // exception leaves.
        if (made) made->End();
        throw std::invalid_argument(std::string(type.name) + " is not a component that can be created");
    }
    Attach(component);
    return Ref<Component>(component);
}

Ref<Component> Node::Get(const ClassInfo& type) const {
    for (Component* c : m_components) {
        const ClassInfo* own = FindClass(typeid(*c));
        if (own && own->Is(type)) return c;
    }
    return {};
}

// Calls the method on every component that has it, not just the first, and returns whether there
// was one. It walks a copy of the list, as the methods may add or remove components.
bool Node::Send(std::string_view method, const Args& args) {
    bool any = false;
    std::vector<Ref<Component>> all(m_components.begin(), m_components.end());
    for (const Ref<Component>& c : all)
        if (c) Guarded([&] { any |= CallNamed(*c, method, args).has_value(); });
    return any;
}

void Node::Notify(Notice notice, const Args& args) {
    // By index, because a hook may add components, which can move the vector's contents.
    for (std::size_t i = 0; i < m_components.size(); ++i) Guarded([&] { m_components[i]->OnNotice(notice, args); });
}

void Node::NotifyBelow(Notice notice, const Args& args) {
    Notify(notice, args);
    for (std::size_t i = 0; i < m_children.size(); ++i) m_children[i]->NotifyBelow(notice, args);
}

// ---- Position, rotation and scale
Vec3 Node::LocalPos() const { return m_layout ? Vec3(m_layout->PivotPosition(), m_pos.z) : m_pos; }

// With a layout, x and y are read back from it and only z from m_pos.
void Node::SetLocalPos(Vec3 pos) {
    if (m_layout) m_layout->SetPivotPosition({pos.x, pos.y});
    m_pos = pos;
}

void Node::SetLocalX(float x) { SetLocalPos({x, LocalPos().y, LocalPos().z}); }
void Node::SetLocalY(float y) { SetLocalPos({LocalPos().x, y, LocalPos().z}); }
void Node::SetLocalZ(float z) { SetLocalPos({LocalPos().x, LocalPos().y, z}); }
void Node::SetPos(Vec3 pos) { SetLocalPos(m_parent ? m_parent->ToLocal(pos) : pos); }
Quat Node::Rot() const { return m_parent ? m_parent->Rot() * m_rot : m_rot; }
// Takes the parent's rotation out again: for 90 degrees in the world below a parent turned by 30
// about the same axis, 60 are stored.
void Node::SetRot(Quat rot) { m_rot = m_parent ? glm::inverse(m_parent->Rot()) * rot : rot; }
Vec3 Node::Scale() const { return m_parent ? m_parent->Scale() * m_scale : m_scale; }

Mat4 Node::LocalMatrixAt(Vec3 pos) const {
    Mat4 m = m_rot == Quat(1, 0, 0, 0) ? Mat4(1) : glm::mat4_cast(m_rot);
    // Scaling the columns applies the scale before the rotation, so it acts along the node's own
    // axes.
    for (int axis = 0; axis < 3; ++axis) m[axis] *= m_scale[axis];
    m[3] = Vec4(pos, 1);
    return m;
}

Mat4 Node::Matrix() const { return m_parent ? m_parent->Matrix() * LocalMatrix() : LocalMatrix(); }

void Node::Turn(Vec3 axis, float degrees, Space space) {
    // The axis must not have length 0, as it is normalised. A local turn is multiplied on the
    // right and so uses the node's own axes; on the left it uses those of the world.
    Quat turn = glm::angleAxis(glm::radians(degrees), glm::normalize(axis));
    if (space == Space::Local) m_rot = m_rot * turn;
    else SetRot(turn * Rot());
}

void Node::LookAt(Vec3 point) { SetRot(LookRotation(point - Pos())); }

void Node::ResetLocal() {
    SetLocalPos(Vec3(0));
    m_rot = Quat(1, 0, 0, 0);
    m_scale = Vec3(1);
}

// Numbers are handed out in the order in which names are first asked for: "Default" is 0, "UI" is
// 1 and the first other name gets 2. They depend on that order, so they may differ between runs.
int Layer(std::string_view name) {
    static std::vector<std::string> names{"Default", "UI"};
    auto found = std::find(names.begin(), names.end(), name);
    if (found == names.end()) found = names.emplace(names.end(), name);
    return static_cast<int>(found - names.begin());
}
