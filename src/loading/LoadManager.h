#pragma once
#include "core/Utility.h"
#include "platform/assets/Asset.h"

struct Template;
class Loads;
enum class UIFormConst : int;

// The one way to the game's assets: by path, "Assets/ArtRes/UI/BuffIcon/chenmo.png". Each load takes a reference on the
// bundle that holds the asset, and one UnLoadAsset gives it back. Windows, cells and actors leave that to a member `Loads`.
class LoadManager {
public:
    // From an open bundle the asset is there when the call returns. The callback gets an empty Ref when there is none.
    template <class T>
    static Coroutine<Ref<T>> LoadAsset(const std::string& path, Slot<Ref<T>> cb = {}) {
        return LoadFrom<T>(BundleOf(path), path, std::move(cb));
    }
    static void UnLoadAsset(const std::string& path, float delayTime = 0);  // at once, whatever the delay

    static Coroutine<Ref<Template>> LoadUIPrefab(int id);  // of the window table
    static Coroutine<Ref<Template>> LoadUIPrefab(int id, Loads& holder);
    static Coroutine<Ref<Template>> LoadUIPrefab(UIFormConst id) { return LoadUIPrefab(static_cast<int>(id)); }
    static Coroutine<Ref<Template>> LoadUIPrefab(UIFormConst id, Loads& holder) {
        return LoadUIPrefab(static_cast<int>(id), holder);
    }
    static void UnLoadUIPrefab(int id);
    static void UnLoadUIPrefab(UIFormConst id) { UnLoadUIPrefab(static_cast<int>(id)); }
    static Coroutine<Ref<Template>> Load3DPrefab(Loads& holder);  // the main city
    static Ref<Template> LoadLaunchUIPrefab();  // built in, as it is shown before any bundle is open

    // "Table/Hero". The callback gets the deciphered text; without such a file it is never called.
    static RoutineRef LoadTable(const std::string& path, Slot<const std::string&> cb);
    static Routine LoadScene(std::string name, bool additive);

    static std::string GetBundleName(const std::string& path);
    static std::string GetAssetName(const std::string& path);
    static std::string table_d(std::string data);  // deciphers a table; its own inverse
    static std::string table_e(std::string data);

private:
    friend class Loads;
    using Arrived = std::function<void(const Ref<Asset>&)>;
    template <class T>
    static Coroutine<Ref<T>> LoadFrom(const std::string& bundle, const std::string& path, Slot<Ref<T>> cb) {
        Arrived arrived = [cb = std::move(cb)](const Ref<Asset>& asset) { cb.Call(Ref<T>(asset)); };
        return Utility::StartCoroutine<Ref<T>>(_LoadAsset(PointerTo<T>, bundle, path, std::move(arrived)));
    }
    static Routine _LoadAsset(const std::type_info& kind, std::string bundle, std::string path, Arrived arrived);
    static std::string BundleOf(const std::string& path);  // as its file is named
    static void Release(const std::string& bundle);
    static Routine DelayUnloadAsset(std::string abName, float delayTime);  // a bundle that is soon asked for again
};

// The loads of a window, a cell or an actor. What they hold is given back with it, also while it is still loading.
//
//     Loads m_loads;
//     m_loads.Load<Sprite>(path, {this, &UI_BagPanel::ShowIcon});
class Loads {
public:
    Loads() = default;
    Loads(Loads&& other) noexcept : m_held(std::exchange(other.m_held, {})) {}
    Loads& operator=(Loads&& other) noexcept {
        std::swap(m_held, other.m_held);
        return *this;
    }
    ~Loads() { Clear(); }

    template <class T>
    Coroutine<Ref<T>> Load(const std::string& path, Slot<Ref<T>> cb = {}) {
        const Held held = Hold(path);
        auto load = LoadManager::LoadFrom<T>(held.bundle, path, std::move(cb));
        if (held.times > 1) LoadManager::Release(held.bundle);  // the first reference holds it for all
        return load;
    }
    void Unload(const std::string& path);  // one load of it; harmless when there is none
    void HandOver() { m_held.clear(); }  // from now on somebody else keeps what was loaded
    void Clear();

private:
    struct Held {
        std::string bundle;
        int times = 0;  // the rows of a list load the same pictures again and again
    };
    Held Hold(const std::string& path);
    std::map<std::string, Held> m_held;  // by path
};
