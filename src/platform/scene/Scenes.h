#pragma once
#include "platform/scene/Node.h"

// A set of top-level nodes that are loaded and removed together.
struct Scene : Object {
    explicit Scene(std::string itsName) : name(std::move(itsName)) {}
    std::string name;
    std::vector<Node*> nodes;
    bool fog = false;
};

struct Template;

class SceneLoad {  // the handle of a pending scene change; routines can co_await it
public:
    bool Done() const { return !m_done || *m_done; }
    float Progress() const { return Done() ? 1.0F : 0.0F; }

private:
    friend struct Scenes;
    std::shared_ptr<bool> m_done;
};

// Loads, removes and searches the scenes.
struct Scenes {
    // Scenes are loaded and unloaded at the end of the frame. Unless it is `added`, a new scene replaces all others: only nodes
    // with KeepAcrossScenes stay.
    static SceneLoad Load(const std::string& name);  // from the package's built-in files
    static SceneLoad Load(const std::string& name, Ref<Template> scene, bool added);
    static SceneLoad Unload(Ref<Scene> scene);

    static Ref<Scene> Active();  // new top-level nodes are added to it
    static void Activate(Ref<Scene> scene);
    static Ref<Scene> Make(const std::string& name);
    static std::vector<Ref<Scene>> Loaded();  // without the internal scene of the nodes with KeepAcrossScenes
    static void Remove(Ref<Scene> scene);  // destroys its nodes at once
    static void Clear();  // destroys all nodes, also those with KeepAcrossScenes: at the end of the program or of a test
    static Event<Scene&, bool>& onLoaded();  // passes the scene, and whether it was added to others

    static Ref<Node> Find(std::string_view name);  // the first active node of exactly that name
    template <class T>
    static std::vector<Ref<T>> All(bool inactiveToo = false) {
        std::vector<Ref<T>> found;
        ForEachRoot([&](Node& node) {
            for (const Ref<T>& component : node.Below<T>(inactiveToo)) found.push_back(component);
        });
        return found;
    }
    static void ForEachRoot(FunctionRef<void(Node&)> visit);

private:
    friend class Node;
    static void AddRoot(Node& node);
    static void RemoveRoot(Node& node);
    static void Keep(Node& node);
    static void DestroyAt(Node& node, double time);
};
