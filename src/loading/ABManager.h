#pragma once
#include <deque>
#include <set>

#include "loading/ABOperations.h"
#include "platform/assets/Manifest.h"
#include "platform/scene/Component.h"

struct LoadedAB {  // a bundle that has been read
    Ref<Bundle> m_AssetBundle;  // empty if reading it failed
};

// Owns the open bundles. A bundle is read on demand, after its dependencies, and closed with all its assets when nobody uses it
// any more. Names are lower-case paths such as "ui/bufficon". A downloaded copy takes precedence over the packaged one. Only the
// start of the game uses this class directly; all others use LoadManager.
class ABManager : public Component {
    FIELDS(ABManager, Component)
public:
    static constexpr const char* manifest = "ab";  // the file that lists all bundles
    static constexpr const char* pendingFolder = "ab.new";  // for the manifests of unfinished updates
    static inline Ref<ABManager> Active;
    static std::string StreamingPath();  // the folder of the package
    static std::string DownloadPath();  // the folder of downloaded copies

    static void Init(const Ref<::Manifest>& mani = {});  // creates the manager if needed; reads the manifest unless one is given
    // Opens a manifest and verifies its signature. If that fails, logs an error and returns nothing. A downloaded bundle is only
    // used if a manifest opened here contains its hash.
    static Ref<::Manifest> OpenManifest(std::string bytes, const std::string& name);
    Ref<::Manifest> Manifest() const;
    // Deletes downloaded tables that cannot be used, so that the packaged ones are used until the next update. Returns false if
    // there are none.
    static bool DeleteDownloadedTables();
    static void DeleteDownloads();  // does the same with everything that was downloaded
    static void DeletePendingManifests();  // once the update is complete
    // Replaces the manifest after a download. Bundles in use are read again at once, the others on demand.
    static void UpdateManifest(const Ref<::Manifest>& main);

    Routine Preload();  // opens the bundles that the game always needs, unless they are open

    // Takes a reference to the bundle, which UnloadAssetBundle releases. The bundle is read in a later frame, unless it is open.
    void LoadAssetBundle(const std::string& assetBundleName);
    void UnloadAssetBundle(const std::string& assetBundleName);
    // These also take a reference, and load something from the bundle.
    Ref<Bundle> LoadABSync(const std::string& assetBundleName);  // only works if the bundle is open; takes no reference otherwise
    std::shared_ptr<ABLoadAssetOperation> LoadAssetAsync(const std::string& assetBundleName, const std::string& assetName,
                                                         const std::type_info& type);
    std::shared_ptr<ABLoadSceneOperation> LoadSceneAsync(const std::string& assetBundleName, const std::string& sceneName,
                                                         bool isAdditive);

    const LoadedAB* GetLoadedAB(const std::string& assetBundleName);  // null until the bundle and its dependencies are read
    std::map<std::string, int> RefCounts() const;  // of all bundles in use

    void Update() override;

private:
    static Ref<::Manifest> LoadManifest();
    static void OpenPendingManifests();
    void UnLoadAll();
    const std::vector<std::string>& Dependencies(const std::string& assetBundleName);
    void ChangeRefCount(const std::string& assetBundleName, int change);
    void ReadQueued();
    Ref<Bundle> Read(const std::string& assetBundleName);
    Ref<Bundle> ReadPackaged(const std::string& assetBundleName);
    Routine ReportMissingBundle(std::string assetBundleName);
    void UnloadIfUnused(const std::string& assetBundleName);
    void ForceDoneInProgressOperation(const std::string& abName);

    // Name and hash of every bundle in a signed manifest.
    static inline std::set<std::pair<std::string, std::string>> s_signedBundles;
    Ref<::Manifest> m_AssetBundleManifest;
    std::map<std::string, std::vector<std::string>> m_Dependencies;  // read from the manifest on demand
    std::map<std::string, int> m_loadCounts;  // loads that have not been released, by bundle
    std::map<std::string, int> m_ABRefNeedCount;  // the same, including the bundles' dependencies
    std::deque<std::string> m_queue;  // bundles still to be read
    std::map<std::string, LoadedAB> m_LoadedAssetBundles;
    std::vector<std::shared_ptr<ABLoadOperation>> m_InProgressOperations;
    std::vector<std::string> m_preloaded;
};
