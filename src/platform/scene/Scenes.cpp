/*
 * Keeps the loaded scenes and the lists of their top-level nodes in one World. AddRoot, RemoveRoot
 * and Keep change a node's scene and that scene's list together, so the two agree. Loops that
 * destroy or visit nodes first copy the lists into Refs, because that work can change the lists.
 * Timed destruction is queued here and done in the removal step of a frame.
 */
#include "platform/scene/Scenes.h"

#include <algorithm>

#include "platform/scene/Frame.h"

namespace {
struct World {
    Owned<Scene> kept = MakeOwned<Scene>("kept");  // nodes with KeepAcrossScenes
    std::vector<Owned<Scene>> scenes;
    Ref<Scene> active;
    std::vector<std::pair<double, Ref<Node>>> toDestroy;  // with the time, see Node::DestroyAfter
};
}  // namespace

static World& GetWorld() {
    static auto& world = *new World;  // never destroyed: objects may still use it during static destruction
    return world;
}

Ref<Scene> Scenes::Make(const std::string& name) {
    GetWorld().scenes.push_back(MakeOwned<Scene>(name));
    return GetWorld().scenes.back();
}

std::vector<Ref<Scene>> Scenes::Loaded() { return {GetWorld().scenes.begin(), GetWorld().scenes.end()}; }

Ref<Scene> Scenes::Active() {
    World& world = GetWorld();
    // Once the active scene is gone, the last loaded one takes its place, or a new unnamed one, so
    // AddRoot always has a scene to add to.
    if (!world.active) world.active = world.scenes.empty() ? Make("") : Ref<Scene>(world.scenes.back());
    return world.active;
}

void Scenes::Activate(Ref<Scene> scene) { GetWorld().active = scene; }

Event<Scene&, bool>& Scenes::onLoaded() {
    static auto& event = *new Event<Scene&, bool>;
    return event;
}

static void DestroyNodes(Scene& scene) {
    std::vector<Ref<Node>> nodes(scene.nodes.begin(), scene.nodes.end());
    for (const Ref<Node>& node : nodes)
        if (node) node->Destroy();
}

void Scenes::Remove(Ref<Scene> scene) {
    if (!scene) return;
    // The nodes go first, while the scene that they point to still exists.
    DestroyNodes(*scene);
    std::erase_if(GetWorld().scenes, [&](const Owned<Scene>& s) { return s.get() == scene.get(); });
}

void Scenes::Clear() {
    World& world = GetWorld();
    while (!world.scenes.empty()) Remove(world.scenes.back());
    DestroyNodes(*world.kept);
    world.toDestroy.clear();
    Routine::StopOrphans();
    Object::FreeEnded();
}

void Scenes::ForEachRoot(FunctionRef<void(Node&)> visit) {
    World& world = GetWorld();
    std::vector<Ref<Node>> nodes(world.kept->nodes.begin(), world.kept->nodes.end());
    for (const auto& scene : world.scenes) nodes.insert(nodes.end(), scene->nodes.begin(), scene->nodes.end());
    for (const Ref<Node>& node : nodes)
        if (node) visit(*node);
}

Ref<Node> Scenes::Find(std::string_view name) {
    auto search = [&](auto& self, Node& node) -> Ref<Node> {
        // This also hides everything below an inactive or internal node.
        if (!node.ActiveInScene() || node.internal) return {};
        if (node.name == name) return node;
        for (Node* child : node.Children())
            if (Ref<Node> found = self(self, *child)) return found;
        return {};
    };
    Ref<Node> result;
    ForEachRoot([&](Node& node) {
        if (!result) result = search(search, node);
    });
    return result;
}

void Scenes::AddRoot(Node& node) {
    // Remembered in the node, because another scene may be active by the time RemoveRoot looks for
    // the list.
    node.m_scene = Active();
    node.m_scene->nodes.push_back(&node);
}

void Scenes::RemoveRoot(Node& node) {
    if (node.m_scene) std::erase(node.m_scene->nodes, &node);
    node.m_scene = {};
}

void Scenes::Keep(Node& node) {
    // Without this the node would stay in its old scene's list too and be destroyed with that
    // scene.
    RemoveRoot(node);
    node.m_scene = GetWorld().kept;
    node.m_scene->nodes.push_back(&node);
}

void Scenes::DestroyAt(Node& node, double time) { GetWorld().toDestroy.emplace_back(time, node); }

static void DestroyDueNodes() {
    auto& toDestroy = GetWorld().toDestroy;
    // The index stays put after a removal, since the next entry moves into its place. At time 3,
    // entries for 2, 5 and 3 leave only the one for 5.
    for (std::size_t i = 0; i < toDestroy.size();) {
        if (toDestroy[i].first > Clock::time) ++i;
        else {
            Ref<Node> node = toDestroy[i].second;
            // Removed before Destroy, which may run code that adds entries to this vector and so
            // moves its contents.
            toDestroy.erase(toDestroy.begin() + static_cast<std::ptrdiff_t>(i));
            if (node) node->Destroy();
        }
    }
}

static const bool registered = Frame::Add(Frame::Removals, DestroyDueNodes);
