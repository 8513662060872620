#pragma once
#include "platform/scene/Node.h"

// A set of top nodes that come and go together.
struct Scene : Object {
    explicit Scene(std::string itsName) : name(std::move(itsName)) {}
    std::string name;
    std::vector<Node*> nodes;
    bool fog = false;
};

struct Template;

class SceneLoad {  // can be waited on
public:
    bool Done() const { return !m_over || *m_over; }
    float Progress() const { return Done() ? 1.0F : 0.0F; }

private:
    friend struct Scenes;
    std::shared_ptr<bool> m_over;
};

struct Scenes {
    // At the end of this frame. A scene that is not added replaces all others and everything but kept nodes.
    static SceneLoad Load(const std::string& name);  // from the package
    static SceneLoad Load(const std::string& name, Ref<Template> scene, bool added);
    static SceneLoad Unload(Ref<Scene> scene);

    static Ref<Scene> Active();  // new nodes go there
    static void Activate(Ref<Scene> scene);
    static Ref<Scene> Make(const std::string& name);
    static std::vector<Ref<Scene>> Loaded();  // without the kept nodes' own
    static void Remove(Ref<Scene> scene);  // with its nodes, now
    static void Clear();  // everything, also what is kept: the end of the program or of a test
    static Event<Scene&, bool>& onLoaded();  // the scene; whether it was added to others

    static Ref<Node> Find(std::string_view name);  // an active node of exactly that name
    template <class T>
    static std::vector<Ref<T>> All(bool inactiveToo = false) {
        std::vector<Ref<T>> found;
        EachTop([&](Node& node) {
            for (const Ref<T>& one : node.Below<T>(inactiveToo)) found.push_back(one);
        });
        return found;
    }
    static void EachTop(FunctionRef<void(Node&)> visit);

private:
    friend class Node;
    static void AddTop(Node& node);
    static void RemoveTop(Node& node);
    static void Keep(Node& node);
    static void DestroyAt(Node& node, double time);
};
