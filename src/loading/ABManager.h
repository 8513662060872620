#pragma once
#include <deque>
#include <set>

#include "loading/ABOperations.h"
#include "platform/assets/Manifest.h"
#include "platform/scene/Component.h"

struct LoadedAB {  // a bundle that was read
    Ref<Bundle> m_AssetBundle;  // empty when that failed
};

// Owns the open bundles. A bundle is read when somebody needs it, after those that it needs itself, and closed with all
// its assets when nobody does any more. Names are lower-case paths, "ui/bufficon"; a downloaded copy goes before the
// packaged one. Everybody but the start of the game comes here through LoadManager.
class ABManager : public Component {
    FIELDS(ABManager, Component)
public:
    static constexpr const char* manifest = "ab";  // the file that lists all bundles
    static constexpr const char* coming = "ab.new";  // a folder of these files, from updates that have not ended yet
    static inline Ref<ABManager> Active;
    static std::string StreamingPath();  // what came with the package
    static std::string DownloadPath();  // newer copies

    static void Init(const Ref<::Manifest>& mani = {});  // once; without a manifest it is read
    // Empty, with a line in the log: none. A downloaded bundle is used only if one of the lists opened here has its hash.
    static Ref<::Manifest> OpenManifest(std::string bytes, const std::string& name);
    Ref<::Manifest> Manifest() const;
    // Tables that were downloaded and can't be used: the packaged ones serve until the next update. False: they do already.
    static bool ForgetTables();
    static void ForgetDownloads();  // the same for all that was downloaded
    static void ForgetComing();  // the update has ended
    // After a download: those in use are read anew, the others when they are needed.
    static void UpdateManifest(const Ref<::Manifest>& main);

    Routine Preload();  // opens the bundles that the game always needs; at once when they are

    // Takes a reference, which UnloadAssetBundle gives back. The bundle is read in a later frame, unless it is open.
    void LoadAssetBundle(const std::string& assetBundleName);
    void UnloadAssetBundle(const std::string& assetBundleName);
    // The same, and what is wanted from it.
    Ref<Bundle> LoadABSync(const std::string& assetBundleName);  // only if it is open; otherwise no reference either
    std::shared_ptr<ABLoadAssetOperation> LoadAssetAsync(const std::string& assetBundleName, const std::string& assetName,
                                                         const std::type_info& type);
    std::shared_ptr<ABLoadSceneOperation> LoadSceneAsync(const std::string& assetBundleName, const std::string& sceneName,
                                                         bool isAdditive);

    const LoadedAB* GetLoadedAB(const std::string& assetBundleName);  // null until it and all that it needs were read
    std::map<std::string, int> RefCounts() const;  // of every bundle that somebody needs

    void Update() override;

private:
    static Ref<::Manifest> LoadManifest();
    static void OpenComing();
    void UnLoadAll();
    const std::vector<std::string>& Dependencies(const std::string& assetBundleName);
    void Count(const std::string& assetBundleName, int change);
    void ReadQueued();
    Ref<Bundle> Read(const std::string& assetBundleName);
    Ref<Bundle> ReadPackaged(const std::string& assetBundleName);
    Routine TellLoss(std::string assetBundleName);
    void CloseUnneeded(const std::string& assetBundleName);
    void ForceDoneInProgressOperation(const std::string& abName);

    static inline std::set<std::pair<std::string, std::string>> s_signed;  // name and hash of all that the owner has listed
    Ref<::Manifest> m_AssetBundleManifest;
    std::map<std::string, std::vector<std::string>> m_Dependencies;  // taken from the manifest when first asked for
    std::map<std::string, int> m_asked;  // loads that were not given back
    std::map<std::string, int> m_ABRefNeedCount;  // these, and what they need
    std::deque<std::string> m_queue;  // to be read
    std::map<std::string, LoadedAB> m_LoadedAssetBundles;
    std::vector<std::shared_ptr<ABLoadOperation>> m_InProgressOperations;
    std::vector<std::string> m_preloaded;
};
