#pragma once
#include "platform/assets/Asset.h"
#include "platform/base/Value.h"

// How the bytes of a file become an asset. Bundles know the kinds only by this: a module that has one registers it.
struct AssetKind {
    struct File {
        std::string path;  // "Assets/ArtRes/UI/common/panel.png"
        std::string bytes;
    };
    using Maker = Owned<Asset> (*)(File&& file);  // may throw: the file is damaged

    const std::type_info& type;  // PointerTo the class of the asset
    std::vector<std::string> endings;
    Maker make;

    template <class T>
    static bool Add(std::vector<std::string> endings, Maker make) {
        return Add({PointerTo<T>, std::move(endings), make});
    }
    static bool Add(AssetKind kind);
    // By the wanted class; Asset itself: by the ending alone. Null when the file cannot be one.
    static const AssetKind* Find(const std::type_info& type, std::string_view path);
    static bool Known(const std::type_info& type);
};

std::string BaseName(std::string_view path);  // "panel"

// In the open bundles, then in the package. Empty when none has it as that class.
Ref<Asset> FindAsset(const std::type_info& type, const std::string& path);
bool HasAsset(const std::string& path);
