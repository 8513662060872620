#include "platform/assets/Bundle.h"

#include <deque>

#include "platform/assets/Memory.h"
#include "platform/assets/Template.h"
#include "platform/assets/Zip.h"
#include "platform/device/App.h"
#include "platform/files/Files.h"

static std::vector<Owned<Bundle>>& OpenBundles() {
    static auto& bundles = *new std::vector<Owned<Bundle>>;
    return bundles;
}

Bundle::Bundle(std::unique_ptr<ZipReader> files, std::string name) : m_files(std::move(files)), m_name(std::move(name)) {}

Bundle::~Bundle() = default;

Ref<Bundle> Bundle::Open(std::string bytes, const std::string& name) {
    try {
        auto files = std::make_unique<ZipReader>(std::move(bytes));
        return OpenBundles().emplace_back(new Bundle(std::move(files), name));
    } catch (const std::exception& error) {
        Log::Error(name + " is not a valid bundle: " + error.what());
    }
    return {};
}

std::vector<Ref<Bundle>> Bundle::All() { return {OpenBundles().begin(), OpenBundles().end()}; }

// An asset may be a part of a file: "Assets/ada.glb#torso" is in "Assets/ada.glb".
static std::string FileOf(const std::string& path) { return path.substr(0, path.find('#')); }
bool Bundle::Has(const std::string& path) const { return m_files->Has(FileOf(path)); }

std::string Bundle::Find(const std::type_info& type, std::string_view baseName) const {
    for (const auto& [path, index] : m_files->Entries())
        if (BaseName(path) == baseName && AssetKind::Find(type, path)) return path;
    return "";
}

Ref<Asset> Bundle::Load(const std::type_info& type, const std::string& path) {
    const AssetKind* kind = Has(path) ? AssetKind::Find(type, FileOf(path)) : nullptr;
    if (!kind) return {};
    auto known = m_assets.find({path, kind});
    if (known != m_assets.end() && known->second) return known->second;
    Owned<Asset> made = Read(*kind, path);
    Ref<Asset> result = made;
    m_assets[{path, kind}] = std::move(made);
    return result;
}

Owned<Asset> Bundle::Read(const AssetKind& kind, const std::string& path) {
    try {
        Owned<Asset> made = kind.make({path, m_files->Read(FileOf(path))});
        if (made->name.empty()) made->name = BaseName(path);
        return made;
    } catch (const std::exception& error) {
        Log::Error(m_name + ": " + path + ": " + error.what());
    }
    return {};
}

// ---- Deferred loading
static std::deque<std::function<void()>>& PendingLoads() {
    static auto& waiting = *new std::deque<std::function<void()>>;
    return waiting;
}

void StepLoads() {  // called once per frame, see Frame.cpp
    constexpr double kTimePerFrame = 0.008;  // in seconds; at least one load is done in each frame
    double start = Clock::Now();
    std::size_t count = PendingLoads().size();  // loads that are requested meanwhile wait for the next frame
    for (std::size_t i = 0; i < count; ++i) {
        auto work = std::move(PendingLoads().front());
        PendingLoads().pop_front();
        Guarded(work);
        if (Clock::Now() - start > kTimePerFrame) return;
    }
}

AssetLoad Bundle::LoadAsync(const std::type_info& type, const std::string& path) {
    AssetLoad load;
    load.m_state = std::make_shared<AssetLoad::State>();
    PendingLoads().push_back([self = Ref<Bundle>(this), &type, path, state = load.m_state] {
        if (self) state->result = self->Load(type, path);
        state->done = true;
    });
    return load;
}

SceneLoad Bundle::LoadScene(const std::string& name, bool added) {
    std::string path = Find(PointerTo<Template>, name);
    if (path.empty()) Log::Error(m_name + " has no scene " + name);
    Ref<Template> scene = path.empty() ? Ref<Template>() : Load<Template>(path);
    return Scenes::Load(name, scene, added);
}

void Bundle::Unload(bool withAssets) {
    for (auto& [key, asset] : std::exchange(m_assets, {}))
        if (!withAssets) Memory::TakeOwnership(std::move(asset));
    std::erase_if(OpenBundles(), [this](const Owned<Bundle>& bundle) { return bundle.get() == this; });
}

bool Bundle::DropUnused() {
    auto unused = [](const auto& entry) {
        return !entry.second || entry.second->self.use_count() == 2;  // referenced only by itself and by m_assets
    };
    bool dropped = false;
    for (const Owned<Bundle>& bundle : OpenBundles()) dropped |= std::erase_if(bundle->m_assets, unused) > 0;
    return dropped;
}

// ---- All bundles
// Built-in files come last, since updates replace only the other bundles.
Ref<Asset> FindAsset(const std::type_info& type, const std::string& path) {
    const Ref<Bundle> builtIn = BuiltIn::Files();
    for (const Ref<Bundle>& bundle : Bundle::All())
        if (bundle && bundle != builtIn)
            if (Ref<Asset> found = bundle->Load(type, path)) return found;
    return builtIn ? builtIn->Load(type, path) : Ref<Asset>();
}

bool HasAsset(const std::string& path) {
    return std::any_of(OpenBundles().begin(), OpenBundles().end(),
                       [&](const Owned<Bundle>& bundle) { return bundle->Has(path); });
}

Ref<Bundle> BuiltIn::Files() {
    static Ref<Bundle> files;
    static std::string openedFrom;
    if (files || openedFrom == App::packageFolder) return files;
    openedFrom = App::packageFolder;
    if (auto bytes = Files::Read(App::packageFolder + "/builtin")) files = Bundle::Open(std::move(*bytes), "builtin");
    return files;
}

Ref<Asset> BuiltIn::Load(const std::type_info& type, const std::string& name) {
    Ref<Bundle> files = Files();
    std::string path = files ? files->Find(type, name) : "";
    return path.empty() ? Ref<Asset>() : files->Load(type, path);
}
