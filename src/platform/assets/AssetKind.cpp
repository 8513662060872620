#include "platform/assets/AssetKind.h"

static std::vector<AssetKind>& Kinds() {
    static auto& kinds = *new std::vector<AssetKind>;  // never destroyed: assets may be loaded until the program has ended
    return kinds;
}

bool AssetKind::Add(AssetKind kind) {
    Kinds().push_back(std::move(kind));
    return true;
}

const AssetKind* AssetKind::Find(const std::type_info& type, std::string_view path) {
    for (const AssetKind& kind : Kinds()) {
        if (type != kind.type && type != PointerTo<Asset>) continue;
        for (const std::string& extension : kind.extensions)
            if (path.ends_with(extension)) return &kind;
    }
    return nullptr;
}

bool AssetKind::Known(const std::type_info& type) {
    return std::any_of(Kinds().begin(), Kinds().end(), [&](const AssetKind& kind) { return kind.type == type; });
}

std::string BaseName(std::string_view path) {
    if (auto slash = path.rfind('/'); slash != path.npos) path.remove_prefix(slash + 1);
    return std::string(path.substr(0, path.rfind('.')));
}
