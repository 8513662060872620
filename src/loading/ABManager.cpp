#include "loading/ABManager.h"

#include <filesystem>

#include "core/PackageKeys.h"
#include "core/ProfilerHelper.h"
#include "core/SysDialog.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "hotpatch/Hotfix.h"
#include "loading/ABVersionHelper.h"
#include "loading/BundleName.h"
#include "loading/MyStrPath.h"
#include "platform/assets/Memory.h"
#include "platform/assets/Zip.h"
#include "platform/device/App.h"
#include "platform/files/Files.h"

// Runs after GameManager, which starts to measure the frame's time.
UPDATE_ORDER(ABManager, -50);

std::string ABManager::StreamingPath() {
    HOTFIX_STATIC(ABManager, StreamingPath);
    return App::packageFolder;
}

std::string ABManager::DownloadPath() {
    HOTFIX_STATIC(ABManager, DownloadPath);
    return App::dataFolder + "/bundles";  // a separate folder, so that the names in a manifest cannot refer to other files
}

// ---- The manifest
void ABManager::Init(const Ref<::Manifest>& mani) {
    HOTFIX_STATIC(ABManager, Init, mani);
    if (!Active) {
        Ref<Node> node = Node::Make("ABManager");
        node->KeepAcrossScenes();
        Active = node->Add<ABManager>();
        ABVersionHelper::Init();  // must precede the first bundle, which may be a damaged download
        Guarded(&OpenPendingManifests);
    }
    Ref<::Manifest>& list = Active->m_AssetBundleManifest;  // read it again if that failed before
    if (!list) list = mani ? mani : LoadManifest();
}

// Reads a manifest and verifies its signature. Limits the sizes, as a forged file of a few kilobytes might unpack to gigabytes.
static Owned<::Manifest> ReadSigned(std::string bytes) {
    constexpr std::uint64_t kMaxListSize = 32 << 20;
    constexpr std::uint64_t kMaxSignatureSize = 1024;
    const ZipReader files(std::move(bytes));
    auto read = [&files](const char* file, std::uint64_t maxSize) { return files.Has(file) ? files.Read(file, maxSize) : ""; };
    const std::string list = read(::Manifest::fileName, kMaxListSize);
    if (!VerifySignature(list, read(::Manifest::signatureFile, kMaxSignatureSize), OwnerPublicKey()))
        throw std::runtime_error("it is not signed by the game's owner");
    return ::Manifest::Read(list);
}

Ref<::Manifest> ABManager::OpenManifest(std::string bytes, const std::string& name) {
    HOTFIX_STATIC(ABManager, OpenManifest, bytes, name);
    Ref<::Manifest> list;
    try {
        Owned<::Manifest> read = ReadSigned(std::move(bytes));
        list = read;
        Memory::TakeOwnership(std::move(read));
        for (const auto& entry : list->bundles) s_signedBundles.emplace(entry.name, Hash128::Parse(entry.hash).Text());
    } catch (const std::exception& error) {
        Log::Error(name + " is not a valid bundle: " + error.what());
    }
    return list;
}

// Returns the manifests of unfinished updates. Skips temporary files, which another client on this device may be writing.
static std::vector<std::string> PendingManifests() {
    std::vector<std::string> files;
    std::error_code none;
    for (const auto& file : std::filesystem::directory_iterator(ABManager::DownloadPath() + "/" + ABManager::pendingFolder, none))
        if (file.path().extension() != ".new") files.push_back(file.path());
    return files;
}

// Opens the manifests of interrupted updates, so that the bundles which they have downloaded can be used.
void ABManager::OpenPendingManifests() {
    HOTFIX_STATIC(ABManager, OpenPendingManifests);
    for (const std::string& file : PendingManifests())
        if (!OpenManifest(Files::Read(file).value_or(""), file)) Files::Delete(file);
}

void ABManager::DeletePendingManifests() {
    HOTFIX_STATIC(ABManager, DeletePendingManifests);
    for (const std::string& file : PendingManifests()) Files::Delete(file);
}

Ref<::Manifest> ABManager::LoadManifest() {
    HOTFIX_STATIC(ABManager, LoadManifest);
    const std::string downloaded = DownloadPath() + "/" + manifest;
    if (auto bytes = Files::Read(downloaded)) {
        if (auto list = OpenManifest(std::move(*bytes), downloaded)) return list;
        Files::Delete(downloaded);
    }
    const std::string packaged = StreamingPath() + "/" + manifest;
    if (auto bytes = Files::Read(packaged)) return OpenManifest(std::move(*bytes), packaged);
    Log::Error(packaged + " cannot be read, so the list of bundles is missing");
    return {};
}

Ref<::Manifest> ABManager::Manifest() const {
    HOTFIX(Manifest);
    return m_AssetBundleManifest;
}

void ABManager::UpdateManifest(const Ref<::Manifest>& main) {
    HOTFIX_STATIC(ABManager, UpdateManifest, main);
    Active->UnLoadAll();
    for (const std::string& name : std::exchange(Active->m_preloaded, {})) --Active->m_loadCounts[name];
    Active->m_AssetBundleManifest = main;
    Active->m_Dependencies.clear();
    Active->m_ABRefNeedCount.clear();
    for (const auto& [name, count] : Active->m_loadCounts) Active->ChangeRefCount(name, count);
    // Reopen the bundles in use at once, because existing templates look up their pictures there.
    for (const auto& [name, count] : Active->RefCounts()) Active->m_LoadedAssetBundles[name] = {Active->Read(name)};
}

void ABManager::UnLoadAll() {
    HOTFIX(UnLoadAll);
    m_queue.clear();
    for (auto& [name, loaded] : std::exchange(m_LoadedAssetBundles, {}))
        if (loaded.m_AssetBundle) loaded.m_AssetBundle->Unload(false);
    for (auto& operation : std::exchange(m_InProgressOperations, {})) operation->Dispose();
}

// ---- References and dependencies
const std::vector<std::string>& ABManager::Dependencies(const std::string& assetBundleName) {
    HOTFIX(Dependencies, assetBundleName);
    auto [known, isNew] = m_Dependencies.try_emplace(assetBundleName);
    if (isNew && m_AssetBundleManifest) known->second = m_AssetBundleManifest->Dependencies(assetBundleName);
    return known->second;
}

void ABManager::ChangeRefCount(const std::string& assetBundleName, int change) {
    HOTFIX(ChangeRefCount, assetBundleName, change);
    for (const std::string& dependency : Dependencies(assetBundleName)) m_ABRefNeedCount[dependency] += change;
    m_ABRefNeedCount[assetBundleName] += change;
}

std::map<std::string, int> ABManager::RefCounts() const {
    HOTFIX(RefCounts);
    std::map<std::string, int> counts = m_ABRefNeedCount;
    std::erase_if(counts, [](const auto& entry) { return entry.second == 0; });
    return counts;
}

void ABManager::LoadAssetBundle(const std::string& assetBundleName) {
    HOTFIX(LoadAssetBundle, assetBundleName);
    ++m_loadCounts[assetBundleName];
    ChangeRefCount(assetBundleName, 1);
    auto queue = [this](const std::string& name) {
        if (!m_LoadedAssetBundles.contains(name) && std::find(m_queue.begin(), m_queue.end(), name) == m_queue.end())
            m_queue.push_back(name);
    };
    for (const std::string& dependency : Dependencies(assetBundleName)) queue(dependency);
    queue(assetBundleName);
}

void ABManager::UnloadAssetBundle(const std::string& assetBundleName) {
    HOTFIX(UnloadAssetBundle, assetBundleName);
    int& count = m_loadCounts[assetBundleName];
    if (count == 0) return Log::Warning(assetBundleName + " is released more often than it was loaded");
    --count;
    ChangeRefCount(assetBundleName, -1);
    UnloadIfUnused(assetBundleName);
    for (const std::string& dependency : Dependencies(assetBundleName)) UnloadIfUnused(dependency);
}

void ABManager::UnloadIfUnused(const std::string& assetBundleName) {
    HOTFIX(UnloadIfUnused, assetBundleName);
    if (m_ABRefNeedCount[assetBundleName] > 0) return;
    ForceDoneInProgressOperation(assetBundleName);  // operations that still wait for this bundle end without a result
    auto loaded = m_LoadedAssetBundles.extract(assetBundleName);
    if (loaded && loaded.mapped().m_AssetBundle) loaded.mapped().m_AssetBundle->Unload(true);
}

// ---- Reading
void ABManager::Update() {
    HOTFIX(Update);
    ReadQueued();
    for (std::size_t i = 0; i < m_InProgressOperations.size();) {  // an operation may start others
        auto operation = m_InProgressOperations[i];
        bool running = false;
        Guarded([&] { running = operation->Update(); });
        if (running) ++i;
        else std::erase(m_InProgressOperations, operation);
    }
}

// Reads as many bundles as the frame has time for, but at least one, so that loading always continues.
void ABManager::ReadQueued() {
    HOTFIX(ReadQueued);
    for (bool first = true; !m_queue.empty() && (first || !ProfilerHelper::IsElapsedTimeOverLimit()); first = false) {
        std::string name = m_queue.front();
        m_queue.pop_front();
        if (m_ABRefNeedCount[name] > 0) m_LoadedAssetBundles[name] = {Read(name)};
    }
}

// Reads the downloaded copy of a bundle, or else the packaged one. Deletes a damaged copy, so that the next update replaces it.
Ref<Bundle> ABManager::Read(const std::string& assetBundleName) {
    HOTFIX(Read, assetBundleName);
    std::string downloaded;
    if (!Guarded([&] { downloaded = ABVersionHelper::DownloadFile(assetBundleName); })) return {};
    if (auto bytes = Files::Read(downloaded)) {
        const std::pair version(assetBundleName, Hash128(*bytes).Text());
        // Another client on this device may have downloaded this bundle and its manifest in the meantime.
        if (!s_signedBundles.contains(version))
            Guarded([] {
                OpenPendingManifests();
                LoadManifest();
            });
        if (!s_signedBundles.contains(version)) Log::Error(downloaded + " is damaged, or not signed by the game's owner");
        else if (Ref<Bundle> bundle = Bundle::Open(std::move(*bytes), downloaded)) return bundle;
        ABVersionHelper::RemoveFromDownload(assetBundleName);
    }
    return ReadPackaged(assetBundleName);
}

Ref<Bundle> ABManager::ReadPackaged(const std::string& assetBundleName) {
    HOTFIX(ReadPackaged, assetBundleName);
    const std::string packaged = Files::SafePath(StreamingPath(), assetBundleName);
    auto bytes = Files::Read(packaged);
    const bool listed = m_AssetBundleManifest && m_AssetBundleManifest->Hash(assetBundleName) != Hash128();
    if (!bytes && !listed) Log::Warning("there is no bundle " + assetBundleName);
    if (!bytes && listed) Log::Error(packaged + " is missing");
    Ref<Bundle> bundle = bytes ? Bundle::Open(std::move(*bytes), packaged) : Ref<Bundle>();
    if (!bundle && (bytes || listed)) StartRoutine(ReportMissingBundle(assetBundleName));
    return bundle;
}

Routine ABManager::ReportMissingBundle(std::string assetBundleName) {
    HOTFIX_ROUTINE(ReportMissingBundle, assetBundleName);
    auto canReport = [] { return static_cast<bool>(SysDialog::mInstance); };  // the login's pictures are loaded before it
    co_await Until(canReport);
    SysDialog::ReportUnusableFile(assetBundleName);
}

bool ABManager::DeleteDownloadedTables() {
    HOTFIX_STATIC(ABManager, DeleteDownloadedTables);
    const std::string name = LowerCase(MyStrPath::GetResTarPath(BundleNameOf("Assets/Table/GameConfig.bytes")));
    if (!Active || !Files::Exists(ABVersionHelper::DownloadFile(name))) return false;
    Log::Error("the downloaded tables cannot be used");
    ABVersionHelper::RemoveFromDownload(name);
    auto open = Active->m_LoadedAssetBundles.extract(name);
    if (open && open.mapped().m_AssetBundle) open.mapped().m_AssetBundle->Unload(false);
    if (Active->m_ABRefNeedCount[name] > 0) Active->m_queue.push_back(name);
    return true;
}

void ABManager::DeleteDownloads() {
    HOTFIX_STATIC(ABManager, DeleteDownloads);
    if (Active && ABVersionHelper::RemoveAll()) UpdateManifest(LoadManifest());
}

void ABManager::ForceDoneInProgressOperation(const std::string& abName) {
    HOTFIX(ForceDoneInProgressOperation, abName);
    for (auto& operation : m_InProgressOperations)
        if (operation->AssetBundleName() == abName) operation->Dispose();
}

const LoadedAB* ABManager::GetLoadedAB(const std::string& assetBundleName) {
    HOTFIX(GetLoadedAB, assetBundleName);
    auto read = [this](const std::string& name) { return m_LoadedAssetBundles.contains(name); };
    const auto& dependencies = Dependencies(assetBundleName);
    bool all = read(assetBundleName) && std::all_of(dependencies.begin(), dependencies.end(), read);
    return all ? &m_LoadedAssetBundles.at(assetBundleName) : nullptr;
}

// ---- Loading from a bundle
Ref<Bundle> ABManager::LoadABSync(const std::string& assetBundleName) {
    HOTFIX(LoadABSync, assetBundleName);
    const LoadedAB* loaded = GetLoadedAB(assetBundleName);
    if (!loaded || !loaded->m_AssetBundle) return {};
    LoadAssetBundle(assetBundleName);
    return loaded->m_AssetBundle;
}

std::shared_ptr<ABLoadAssetOperation> ABManager::LoadAssetAsync(const std::string& assetBundleName, const std::string& assetName,
                                                                const std::type_info& type) {
    HOTFIX(LoadAssetAsync, assetBundleName, assetName, type);
    LoadAssetBundle(assetBundleName);
    auto operation = std::make_shared<ABLoadAssetOperation>(assetBundleName, assetName, type);
    m_InProgressOperations.push_back(operation);
    return operation;
}

std::shared_ptr<ABLoadSceneOperation> ABManager::LoadSceneAsync(const std::string& assetBundleName, const std::string& sceneName,
                                                                bool isAdditive) {
    HOTFIX(LoadSceneAsync, assetBundleName, sceneName, isAdditive);
    LoadAssetBundle(assetBundleName);
    auto operation = std::make_shared<ABLoadSceneOperation>(assetBundleName, sceneName, isAdditive);
    m_InProgressOperations.push_back(operation);
    return operation;
}

static std::vector<std::string> PermanentBundles() {
    std::vector<std::string> names;
    if (auto table = TableWrapper<ABData>::Instance)
        for (const ABData& row : table->GetDictionary())
            if (row.Type == 1) names.push_back(LowerCase(row.AB));
    return names;
}

Routine ABManager::Preload() {
    HOTFIX_ROUTINE(Preload);
    if (m_preloaded.empty()) {
        m_preloaded = PermanentBundles();
        for (const std::string& name : m_preloaded) LoadAssetBundle(name);
    }
    auto open = [this] {
        return std::all_of(m_preloaded.begin(), m_preloaded.end(), [this](const std::string& name) { return GetLoadedAB(name); });
    };
    co_await Until(open);
}
