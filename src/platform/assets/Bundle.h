#pragma once
#include <map>

#include "platform/assets/AssetKind.h"
#include "platform/scene/Scenes.h"

class ZipReader;

// The handle of an asset that is being loaded. Routines can co_await it.
class AssetLoad {
public:
    bool Done() const { return !m_state || m_state->done; }
    float Progress() const { return Done() ? 1.0F : 0.0F; }
    Ref<Asset> Result() const { return m_state ? m_state->result : Ref<Asset>(); }  // empty if missing or of another class

private:
    friend class Bundle;
    struct State {
        bool done = false;
        Ref<Asset> result;
    };
    std::shared_ptr<State> m_state;
};

// A zip file of assets, which are found by their full paths. It stays open until Unload is called.
class Bundle : public Object {
public:
    // Opens a zip file from its bytes. If it is damaged, logs an error and returns an empty Ref. `name` only appears in the log.
    static Ref<Bundle> Open(std::string bytes, const std::string& name = "a bundle");

    template <class T>
    Ref<T> Load(const std::string& path) {  // immediately
        return Load(PointerTo<T>, path).template As<T>();
    }
    Ref<Asset> Load(const std::type_info& type, const std::string& path);  // type: PointerTo<the wanted class>
    template <class T>
    AssetLoad LoadAsync(const std::string& path) {
        return LoadAsync(PointerTo<T>, path);
    }
    AssetLoad LoadAsync(const std::type_info& type, const std::string& path);
    // Finds the scene by its base name. If it is not `added` to the loaded scenes, it replaces them.
    SceneLoad LoadScene(const std::string& name, bool added);

    bool Has(const std::string& path) const;
    std::string Find(const std::type_info& type, std::string_view baseName) const;  // the full path; "" if not found
    // `withAssets` destroys the assets too, which empties every Ref to them at once. Otherwise they stay until
    // Memory::FreeUnused finds no more Ref to them.
    void Unload(bool withAssets);
    // Destroys the unused assets of all open bundles. Returns false if there were none.
    static bool DropUnused();

    const std::string& Name() const { return m_name; }
    static std::vector<Ref<Bundle>> All();

private:
    Bundle(std::unique_ptr<ZipReader> files, std::string name);
    ~Bundle() override;
    Owned<Asset> Read(const AssetKind& kind, const std::string& path);

    std::unique_ptr<ZipReader> m_files;
    std::string m_name;
    std::map<std::pair<std::string, const AssetKind*>, Owned<Asset>> m_assets;
};

// The files that are built into the package itself. They are found by their base names.
struct BuiltIn {
    template <class T>
    static Ref<T> Load(const std::string& name) {
        return Load(PointerTo<T>, name).template As<T>();
    }
    static Ref<Asset> Load(const std::type_info& type, const std::string& name);
    static Ref<Bundle> Files();  // empty if the package has none or they are damaged
};
