#pragma once
#include "platform/assets/Asset.h"
#include "platform/base/Value.h"

// Describes how a file becomes an asset of a certain class. Each module registers the kinds that it provides; bundles can load
// only these.
struct AssetKind {
    struct File {
        std::string path;  // "Assets/ArtRes/UI/common/panel.png"
        std::string bytes;
    };
    using Maker = Owned<Asset> (*)(File&& file);  // throws if the file is damaged

    const std::type_info& type;  // PointerTo<the asset's class>
    std::vector<std::string> extensions;
    Maker make;

    template <class T>
    static bool Add(std::vector<std::string> extensions, Maker make) {
        return Add({PointerTo<T>, std::move(extensions), make});
    }
    static bool Add(AssetKind kind);
    // Returns the kind for a class and a file, or null if there is none. For the class Asset, only the file's extension counts.
    static const AssetKind* Find(const std::type_info& type, std::string_view path);
    static bool Known(const std::type_info& type);  // whether files can contain assets of this class
};

std::string BaseName(std::string_view path);  // without folders and extension: "panel"

// Loads an asset from the open bundles or, if none has it, from the package's built-in files. Empty if there is none of that
// class.
Ref<Asset> FindAsset(const std::type_info& type, const std::string& path);
bool HasAsset(const std::string& path);
