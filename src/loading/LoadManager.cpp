#include "loading/LoadManager.h"

#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "hotpatch/Hotfix.h"
#include "loading/ABManager.h"
#include "loading/BundleName.h"
#include "loading/MyStrPath.h"
#include "platform/assets/Template.h"

// ---- Names
std::string LoadManager::GetBundleName(const std::string& path) {
    HOTFIX_STATIC(LoadManager, GetBundleName, path);
    return BundleNameOf(path);
}

std::string LoadManager::GetAssetName(const std::string& path) {
    HOTFIX_STATIC(LoadManager, GetAssetName, path);
    return path;
}

std::string LoadManager::BundleOf(const std::string& path) {
    HOTFIX_STATIC(LoadManager, BundleOf, path);
    return LowerCase(MyStrPath::GetResTarPath(GetBundleName(path)));
}

// ---- Assets
static Ref<ABManager> Bundles() {
    if (!ABManager::Active) ABManager::Init();
    return ABManager::Active;
}

static Routine LoadFromBundle(const std::type_info& kind, std::string bundle, std::string name,
                              std::function<void(const Ref<Asset>&)> onLoaded) {
    Ref<Asset> asset;
    if (Ref<Bundle> open = Bundles()->LoadABSync(bundle)) asset = open->Load(kind, name);
    else {
        auto operation = Bundles()->LoadAssetAsync(bundle, name, kind);
        co_await *operation;
        asset = operation->GetAsset();
    }
    if (!asset) Log::Warning("the bundle " + bundle + " has no " + name);
    Guarded([&] { onLoaded(asset); });
    co_yield Value::Refer(kind, asset);
}

Routine LoadManager::_LoadAsset(const std::type_info& kind, std::string bundle, std::string path, OnLoaded onLoaded) {
    HOTFIX_STATIC(LoadManager, _LoadAsset, kind, bundle, path, onLoaded);
    return LoadFromBundle(kind, std::move(bundle), GetAssetName(path), std::move(onLoaded));
}

void LoadManager::Release(const std::string& bundle) {
    HOTFIX_STATIC(LoadManager, Release, bundle);
    if (ABManager::Active) ABManager::Active->UnloadAssetBundle(bundle);
}

void LoadManager::UnLoadAsset(const std::string& path, float delayTime) {
    HOTFIX_STATIC(LoadManager, UnLoadAsset, path, delayTime);
    if (!path.empty()) Release(BundleOf(path));
}

// ---- Templates
static std::string WindowPath(int id) { return "Assets/" + TableWrapper<UIFormData>::Instance->GetData(id)->Path + ".prefab"; }

Coroutine<Ref<Template>> LoadManager::LoadUIPrefab(int id) {
    HOTFIX_STATIC(LoadManager, LoadUIPrefab, id);
    return LoadAsset<Template>(WindowPath(id));
}

Coroutine<Ref<Template>> LoadManager::LoadUIPrefab(int id, Loads& holder) {
    HOTFIX_STATIC(LoadManager, LoadUIPrefab, id, holder);
    return holder.Load<Template>(WindowPath(id));
}

void LoadManager::UnLoadUIPrefab(int id) {
    HOTFIX_STATIC(LoadManager, UnLoadUIPrefab, id);
    UnLoadAsset(WindowPath(id));
}

Coroutine<Ref<Template>> LoadManager::Load3DPrefab(Loads& holder) {
    HOTFIX_STATIC(LoadManager, Load3DPrefab, holder);
    return holder.Load<Template>("Assets/Prefabs/UI/RP_MainObj.prefab");
}

Ref<Template> LoadManager::LoadLaunchUIPrefab() {
    HOTFIX_STATIC(LoadManager, LoadLaunchUIPrefab);
    return BuiltIn::Load<Template>("LaunchPanel");
}

// ---- Tables
std::string LoadManager::table_d(std::string data) {
    HOTFIX_STATIC(LoadManager, table_d, data);
    Utility::XorDecryptBytes(data);
    return data;
}

std::string LoadManager::table_e(std::string data) {
    HOTFIX_STATIC(LoadManager, table_e, data);
    return table_d(std::move(data));
}

RoutineRef LoadManager::LoadTable(const std::string& path, Slot<const std::string&> cb) {
    HOTFIX_STATIC(LoadManager, LoadTable, path, cb);
    const std::string file = "Assets/" + path + ".bytes";
    const std::string bundle = BundleOf(file);
    auto onLoaded = [file, bundle, cb = std::move(cb)](const Ref<Asset>& asset) {
        constexpr float kUnloadDelay = 5;  // seconds
        Utility::StartCoroutine(DelayUnloadAsset(bundle, kUnloadDelay));
        if (!asset) return Log::Error(file + ": the table is missing");
        cb.Call(table_d(Ref<TextAsset>(asset)->text));
    };
    return Utility::StartCoroutine(_LoadAsset(PointerTo<TextAsset>, bundle, file, std::move(onLoaded)));
}

static Routine ReleaseLater(std::string bundle, float seconds, void (*release)(const std::string&)) {
    co_await Seconds(seconds);
    release(bundle);
}

Routine LoadManager::DelayUnloadAsset(std::string abName, float delayTime) {
    HOTFIX_STATIC(LoadManager, DelayUnloadAsset, abName, delayTime);
    return ReleaseLater(std::move(abName), delayTime, &Release);
}

namespace {
struct TableFiles : Object, TableSource {
    RoutineRef Load(const std::string& file, std::function<void(const std::string&)> onLoaded) override {
        HOTFIX(Load, file, onLoaded);
        return LoadManager::LoadTable(file, {this, std::move(onLoaded)});
    }
};
}  // namespace

static bool Register() {
    TableSource::current = new TableFiles;
    return true;
}

static const bool registered = Register();

// ---- Scenes
static Routine LoadSceneFromBundle(std::string name, bool additive) {
    co_await Bundles()->Preload();
    const std::string bundle = LowerCase(MyStrPath::GetResTarPath("Scenes"));

    struct DisposeGuard {  // ends the operation, even if this routine is stopped before the scene is loaded
        std::shared_ptr<ABLoadSceneOperation> operation;

        ~DisposeGuard() { operation->Dispose(); }
    } guard{Bundles()->LoadSceneAsync(bundle, name, additive)};

    co_await *guard.operation;
    static bool keptLoaded = false;  // the bundle stays open until the client quits: its first reference is never released
    if (std::exchange(keptLoaded, true)) Bundles()->UnloadAssetBundle(bundle);
}

Routine LoadManager::LoadScene(std::string name, bool additive) {
    HOTFIX_STATIC(LoadManager, LoadScene, name, additive);
    return LoadSceneFromBundle(std::move(name), additive);
}

// ---- Loads
Loads::Entry Loads::AddReference(const std::string& path) {
    HOTFIX(AddReference, path);
    Entry& entry = m_entries[path];
    if (++entry.count == 1) entry.bundle = LoadManager::BundleOf(path);
    return entry;
}

void Loads::Unload(const std::string& path) {
    HOTFIX(Unload, path);
    auto entry = m_entries.find(path);
    if (entry == m_entries.end() || --entry->second.count > 0) return;
    LoadManager::Release(m_entries.extract(entry).mapped().bundle);
}

void Loads::Clear() {
    HOTFIX(Clear);
    for (const auto& [path, entry] : std::exchange(m_entries, {})) LoadManager::Release(entry.bundle);
}
