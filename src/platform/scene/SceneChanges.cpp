/*
 * Queues requests to load or unload scenes and carries them out together in the removal step of a
 * frame. Load and Unload append a Change and return a handle that shares its done flag.
 * ApplyChanges takes over the queue, works through it in order and sets the flags.
 */
#include "platform/assets/Bundle.h"
#include "platform/assets/Prototype.h"
#include "platform/assets/Template.h"
#include "platform/scene/Frame.h"

namespace {
struct Change {  // loads a scene or unloads one, see Scenes::Load and Scenes::Unload
    std::string name;
    Ref<Template> load;
    Ref<Scene> unload;
    bool added;  // false: the loaded scene replaces all others
    std::shared_ptr<bool> done = std::make_shared<bool>(false);  // shared with the SceneLoad
};
}  // namespace

static std::vector<Change>& Changes() {
    static auto& changes = *new std::vector<Change>;
    return changes;
}

SceneLoad Scenes::Load(const std::string& name) {
    Ref<Template> scene = BuiltIn::Load<Template>(name);
    if (!scene) Log::Error("the package has no scene " + name);
    return Load(name, scene, false);
}

SceneLoad Scenes::Load(const std::string& name, Ref<Template> scene, bool added) {
    SceneLoad load;
    // Without a template nothing is queued and the handle stays empty, which Done() reports as
    // finished, so a waiting routine does not hang.
    if (scene) load.m_done = Changes().emplace_back(Change{name, scene, {}, added}).done;
    return load;
}

SceneLoad Scenes::Unload(Ref<Scene> scene) {
    SceneLoad load;
    load.m_done = Changes().emplace_back(Change{"", {}, scene, false}).done;
    return load;
}

static void Build(const Change& change, Scene& scene) {
    const Prototype& file = *change.load->GetPrototype();
    if (auto fog = file.Json().Find("fog")) scene.fog = fog->AsBool();
    Prototype(file.GetSource(), file.Json(), change.name, true).MakeScene();
}

static void EnterScene(const Change& change) {
    Ref<Scene> before = Scenes::Active();
    std::vector<Ref<Scene>> old = change.added ? std::vector<Ref<Scene>>() : Scenes::Loaded();
    for (const Ref<Scene>& scene : old) Scenes::Remove(scene);
    Ref<Scene> scene = Scenes::Make(change.name);
    // AddRoot puts new top-level nodes into the active scene, so this has to come before Build.
    Scenes::Activate(scene);
    Guarded([&] { Build(change, *scene); });
    if (change.added && before) Scenes::Activate(before);
    Scenes::onLoaded().Raise(*scene, change.added);
}

static void ApplyChanges() {
    // Emptying the queue first leaves requests made during this pass, such as by a handler of
    // onLoaded, for the next pass.
    std::vector<Change> changes = std::exchange(Changes(), {});
    // A scene that a later change of this frame replaces is not built at all.
    std::size_t firstBuilt = 0;
    // For load A, add B, load C, add D the result is 2: A and B are skipped but still marked done,
    // C and D are built. Unloads are carried out at any position.
    for (std::size_t i = 0; i < changes.size(); ++i)
        if (changes[i].load && !changes[i].added) firstBuilt = i;
    for (std::size_t i = 0; i < changes.size(); ++i) {
        const Change& change = changes[i];
        if (change.unload) Scenes::Remove(change.unload);
        if (change.load && i >= firstBuilt) EnterScene(change);
        *change.done = true;
    }
}

static const bool registered = Frame::Add(Frame::Removals, ApplyChanges, 10);
