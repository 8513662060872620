#pragma once
#include <map>

#include "platform/assets/AssetKind.h"
#include "platform/scene/Scenes.h"

class ZipReader;

// What arrives in a later frame. Can be waited on.
class AssetLoad {
public:
    bool Done() const { return !m_state || m_state->done; }
    float Progress() const { return Done() ? 1.0F : 0.0F; }
    Ref<Asset> Result() const { return m_state ? m_state->result : Ref<Asset>(); }  // empty when missing or of another kind

private:
    friend class Bundle;
    struct State {
        bool done = false;
        Ref<Asset> result;
    };
    std::shared_ptr<State> m_state;
};

// A zip file of assets, each under its full path. It stays open until it is unloaded.
class Bundle : public Object {
public:
    // Empty, with a line in the log, when the bytes are none. `name` is for the log.
    static Ref<Bundle> Open(std::string bytes, const std::string& name = "a bundle");

    template <class T>
    Ref<T> Load(const std::string& path) {  // now
        return Load(PointerTo<T>, path).template As<T>();
    }
    Ref<Asset> Load(const std::type_info& type, const std::string& path);  // PointerTo the wanted class
    template <class T>
    AssetLoad LoadLater(const std::string& path) {
        return LoadLater(PointerTo<T>, path);
    }
    AssetLoad LoadLater(const std::type_info& type, const std::string& path);
    // By its plain name. Added to what is there, or in its place.
    SceneLoad LoadScene(const std::string& name, bool added);

    bool Has(const std::string& path) const;
    std::string Find(const std::type_info& type, std::string_view baseName) const;  // the full path, or nothing
    // With its assets: every Ref to them is empty at once. Otherwise they go when nobody refers to them any more.
    void Unload(bool withAssets);

    const std::string& Name() const { return m_name; }
    static std::vector<Ref<Bundle>> All();

private:
    friend struct Memory;
    Bundle(std::unique_ptr<ZipReader> files, std::string name);
    ~Bundle() override;
    Owned<Asset> Read(const AssetKind& kind, const std::string& path);

    std::unique_ptr<ZipReader> m_files;
    std::string m_name;
    std::map<std::pair<std::string, const AssetKind*>, Owned<Asset>> m_assets;
};

// What is built into the package itself, by its plain name.
struct BuiltIn {
    template <class T>
    static Ref<T> Load(const std::string& name) {
        return Load(PointerTo<T>, name).template As<T>();
    }
    static Ref<Asset> Load(const std::type_info& type, const std::string& name);
    static Ref<Bundle> Files();  // empty, with a line in the log, when the package has none
};
