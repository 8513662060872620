#pragma once
#include <string>

#include "platform/scene/Component.h"

enum class Keep { Local, World };
enum class Space { Local, World };
struct Scene;

// A node of the scene tree. Hold nodes by Ref, never by pointer: a Ref reads as empty once the node is destroyed.
class Node : public Object {
    FIELDS(Node, void)
public:
    static Ref<Node> Make(const std::string& name, Ref<Node> parent = {});
    ~Node() override;

    std::string name, tag;
    int layer = 0;
    bool internal = false;  // skipped when nodes are searched by name
    int Id() const { return m_id; }  // unique while the program runs

    bool Active() const { return m_active; }  // the node's own flag; its parents may be inactive
    bool ActiveInScene() const { return m_activeInScene; }  // the node and all its parents are active
    void SetActive(bool active);
    void AwakeNow();  // calls Awake now on this node and those below that are inactive only because of a parent

    Ref<Node> Parent() const { return m_parent; }
    int Count() const { return static_cast<int>(m_children.size()); }
    Ref<Node> Child(int i) const;
    Ref<Node> Child(std::string_view path) const;  // "A/B"; also finds inactive nodes
    Ref<Node> Search(std::string_view path) const;  // tries Child(path) here, then on every node below, depth first
    std::span<Node* const> Children() const { return m_children; }
    void SetParent(Ref<Node> parent, Keep keep = Keep::Local);  // as the last child; no-op if it is a child already
    int Order() const;
    void SetOrder(int i);  // the index among its siblings, which are drawn in this order
    void ToFirst() { SetOrder(0); }
    void ToLast();
    bool IsBelow(const Node& other) const;  // also true for the node itself

    Ref<Node> Copy(Ref<Node> parent = {});  // references within the tree point to the copied objects
    // For templates: trees outside of any scene. Their components get no Awake before AddToScene puts the tree into a scene.
    using Copies = std::unordered_map<Object*, Object*>;  // from each original to its copy
    static Ref<Node> MakeDetached(const std::string& name, Node* parent = nullptr, bool withoutLayout = false);
    Ref<Node> CopyDetached(Copies& copies) const;
    void AddToScene(Ref<Node> parent);
    void Destroy();
    void DestroyAfter(double seconds);  // in game time; 0: at the end of this frame
    void DestroyChildren();
    void KeepAcrossScenes();  // for top-level nodes only; others are not kept

    // Relative to the parent's pivot if the node has a Layout.
    Vec3 LocalPos() const;
    void SetLocalPos(Vec3 pos);
    void SetLocalX(float x);
    void SetLocalY(float y);
    void SetLocalZ(float z);
    Quat LocalRot() const { return m_rot; }
    void SetLocalRot(Quat rot) { m_rot = rot; }
    Vec3 Angles() const { return ToAngles(m_rot); }
    void SetAngles(Vec3 degrees) { m_rot = FromAngles(degrees); }
    Vec3 LocalScale() const { return m_scale; }
    void SetLocalScale(Vec3 scale) { m_scale = scale; }
    Vec3 Pos() const { return ToWorld(Vec3(0)); }
    void SetPos(Vec3 pos);
    Quat Rot() const;
    void SetRot(Quat rot);
    Vec3 Scale() const;  // in world space
    Vec3 Right() const { return Rot() * Vec3(1, 0, 0); }
    Vec3 Up() const { return Rot() * Vec3(0, 1, 0); }
    Vec3 Forward() const { return Rot() * Vec3(0, 0, 1); }
    Mat4 LocalMatrix() const { return LocalMatrixAt(LocalPos()); }
    Mat4 LocalMatrixAt(Vec3 pos) const;  // for callers that have already computed the local position
    float LocalZ() const { return m_pos.z; }
    Mat4 Matrix() const;
    Vec3 ToWorld(Vec3 point) const { return Vec3(Matrix() * Vec4(point, 1)); }
    Vec3 ToWorldDir(Vec3 v) const { return Vec3(Matrix() * Vec4(v, 0)); }  // rotated and scaled, but not moved
    Vec3 ToLocal(Vec3 point) const { return Vec3(glm::inverse(Matrix()) * Vec4(point, 1)); }
    void Turn(Vec3 axis, float degrees, Space space = Space::Local);
    void LookAt(Vec3 point);
    void ResetLocal();

    template <class T>
    Ref<T> Add() {
        auto* component = new T;
        Attach(component);
        return Ref<T>(component);  // empty if its Awake has destroyed the node
    }
    Ref<Component> Add(const ClassInfo& type);
    template <class T>
    Ref<T> Get() const {
        for (Component* c : m_components)
            if (auto* found = dynamic_cast<T*>(c)) return found;
        return {};
    }
    Ref<Component> Get(const ClassInfo& type) const;
    template <class T>
    Ref<T> GetOrAdd() {
        Ref<T> found = Get<T>();
        return found ? found : Add<T>();
    }
    template <class T>
    Ref<T> Above() const {  // the nearest one on this node or a parent, also on inactive nodes
        for (const Node* n = this; n; n = n->m_parent)
            if (Ref<T> found = n->Get<T>()) return found;
        return {};
    }
    template <class T>
    std::vector<Ref<T>> All() const {
        std::vector<Ref<T>> found;
        Collect(found);
        return found;
    }
    template <class T>
    std::vector<Ref<T>> AllAbove() const {
        std::vector<Ref<T>> found;
        for (const Node* n = this; n; n = n->m_parent) n->Collect(found);
        return found;
    }
    template <class T>
    std::vector<Ref<T>> Below(bool inactiveToo = false) const {  // those of this node and of all nodes below it
        std::vector<Ref<T>> found;
        CollectBelow(found, inactiveToo);
        return found;
    }
    template <class T>
    void Remove() {  // removes every component of the type
        for (const Ref<T>& component : All<T>())
            if (component) RemoveComponent(&*component);
    }
    std::span<Component* const> Components() const { return m_components; }

    // Calls the method on every component that has it. Returns false if none does.
    bool Send(std::string_view method, const Args& args = {});
    void Notify(Notice notice, const Args& args = {});  // only this node's components
    void NotifyBelow(Notice notice, const Args& args = {});  // this node's components and those of all nodes below

    Layout* GetLayout() const { return m_layout; }
    Ref<Scene> GetScene() const;

private:
    friend struct Component;
    friend struct Layout;
    friend struct Scenes;
    explicit Node(std::string itsName);
    void Attach(Component* component);
    void RemoveComponent(Component* component);
    void LinkTo(Node& parent);
    void RefreshActive();
    std::vector<Node*>& Siblings() const;
    void CallDestroyHooks();
    void EndAll();
    using CopiedComponents = std::vector<std::pair<const Component*, Ref<Component>>>;
    void CopyTree(Node& to, Copies& copies, CopiedComponents& components) const;
    template <class T>
    void Collect(std::vector<Ref<T>>& found) const {
        for (Component* c : m_components)
            if (auto* component = dynamic_cast<T*>(c)) found.emplace_back(component);
    }
    template <class T>
    void CollectBelow(std::vector<Ref<T>>& found, bool inactiveToo) const {
        if (!inactiveToo && !m_activeInScene) return;
        Collect(found);
        for (Node* child : m_children) child->CollectBelow(found, inactiveToo);
    }

    Node* m_parent = nullptr;
    std::vector<Node*> m_children;
    std::vector<Component*> m_components;
    Layout* m_layout = nullptr;
    Ref<Scene> m_scene;  // only set for top-level nodes
    Vec3 m_pos{0}, m_scale{1};
    Quat m_rot{1, 0, 0, 0};
    int m_id;
    bool m_active = true, m_activeInScene = true, m_destroying = false;
    bool m_withoutLayout = false;  // not even below a parent that has one
};

int Layer(std::string_view name);  // the number of a named layer; a new name gets the next free one
