#pragma once
#include "core/Utility.h"
#include "platform/assets/Asset.h"

struct Template;
class Loads;
enum class UIFormConst : int;

// Loads the game's assets by path, such as "Assets/ArtRes/UI/BuffIcon/chenmo.png". Each load takes a reference to the bundle that
// contains the asset, and UnLoadAsset releases it. Windows, cells and actors have a member `Loads` that does this for them.
class LoadManager {
public:
    // If the bundle is open, the asset is available when the call returns. For a missing asset the callback gets an empty Ref.
    template <class T>
    static Coroutine<Ref<T>> LoadAsset(const std::string& path, Slot<Ref<T>> cb = {}) {
        return LoadFrom<T>(BundleOf(path), path, std::move(cb));
    }
    static void UnLoadAsset(const std::string& path, float delayTime = 0);  // ignores the delay

    static Coroutine<Ref<Template>> LoadUIPrefab(int id);  // by its id in the window table
    static Coroutine<Ref<Template>> LoadUIPrefab(int id, Loads& holder);
    static Coroutine<Ref<Template>> LoadUIPrefab(UIFormConst id) { return LoadUIPrefab(static_cast<int>(id)); }
    static Coroutine<Ref<Template>> LoadUIPrefab(UIFormConst id, Loads& holder) {
        return LoadUIPrefab(static_cast<int>(id), holder);
    }
    static void UnLoadUIPrefab(int id);
    static void UnLoadUIPrefab(UIFormConst id) { UnLoadUIPrefab(static_cast<int>(id)); }
    static Coroutine<Ref<Template>> Load3DPrefab(Loads& holder);  // loads the main city
    static Ref<Template> LoadLaunchUIPrefab();  // built into the program, as it is shown before any bundle is open

    // Loads a table such as "Table/Hero". The callback gets the decrypted text. It is not called if there is no such file.
    static RoutineRef LoadTable(const std::string& path, Slot<const std::string&> cb);
    static Routine LoadScene(std::string name, bool additive);

    static std::string GetBundleName(const std::string& path);
    static std::string GetAssetName(const std::string& path);
    static std::string table_d(std::string data);  // decrypts a table; also encrypts
    static std::string table_e(std::string data);

private:
    friend class Loads;
    using OnLoaded = std::function<void(const Ref<Asset>&)>;
    template <class T>
    static Coroutine<Ref<T>> LoadFrom(const std::string& bundle, const std::string& path, Slot<Ref<T>> cb) {
        OnLoaded onLoaded = [cb = std::move(cb)](const Ref<Asset>& asset) { cb.Call(Ref<T>(asset)); };
        return Utility::StartCoroutine<Ref<T>>(_LoadAsset(PointerTo<T>, bundle, path, std::move(onLoaded)));
    }
    static Routine _LoadAsset(const std::type_info& kind, std::string bundle, std::string path, OnLoaded onLoaded);
    static std::string BundleOf(const std::string& path);  // name of the bundle's file
    static void Release(const std::string& bundle);
    static Routine DelayUnloadAsset(std::string abName, float delayTime);  // for bundles that are likely to be needed again soon
};

// The loads of a window, cell or actor. They are released together with their owner, even if they are still in progress.
//
//     Loads m_loads;
//     m_loads.Load<Sprite>(path, {this, &UI_BagPanel::ShowIcon});
class Loads {
public:
    Loads() = default;
    Loads(Loads&& other) noexcept : m_entries(std::exchange(other.m_entries, {})) {}
    Loads& operator=(Loads&& other) noexcept {
        std::swap(m_entries, other.m_entries);
        return *this;
    }
    ~Loads() { Clear(); }

    template <class T>
    Coroutine<Ref<T>> Load(const std::string& path, Slot<Ref<T>> cb = {}) {
        const Entry entry = AddReference(path);
        auto load = LoadManager::LoadFrom<T>(entry.bundle, path, std::move(cb));
        if (entry.count > 1) LoadManager::Release(entry.bundle);  // one reference per path is enough
        return load;
    }
    void Unload(const std::string& path);  // releases one load of this asset; no-op if there is none
    void KeepLoaded() { m_entries.clear(); }  // leaves the bundles open, without releasing them later
    void Clear();

private:
    struct Entry {
        std::string bundle;
        int count = 0;  // rows of a list load the same pictures again and again
    };
    Entry AddReference(const std::string& path);
    std::map<std::string, Entry> m_entries;  // by path
};
