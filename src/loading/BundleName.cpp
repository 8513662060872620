#include "loading/BundleName.h"

#include <algorithm>
#include <cctype>

static bool Starts(const std::string& text, const char* with) { return text.starts_with(with); }

static std::string Without(std::string path, const std::string& ending) {
    if (path.size() > ending.size()) path.resize(path.size() - ending.size());
    std::erase(path, ' ');
    return path;
}

std::string LowerCase(std::string text) {
    std::transform(text.begin(), text.end(), text.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    return text;
}

// Removes what distinguishes an actor's templates for windows from the others, as they are in the same bundle.
static std::string ActorBundle(std::string path) {
    for (std::size_t at; (at = path.find("UI_Actor")) != path.npos;) path.replace(at, 8, "Actor");
    if (auto display = LowerCase(path).find("_display"); display != path.npos) path.erase(display, 8);
    return path;
}

static std::string PrefabBundle(std::string path) {
    if (Starts(path, "Prefabs/Map")) return "Prefabs/Map";
    if (Starts(path, "Prefabs/UI_Actor") || Starts(path, "Prefabs/UI_Skin") || Starts(path, "Prefabs/UI_Weapons"))
        path = ActorBundle(path);
    std::string name = Without(path, ".prefab");
    if (Starts(name, "Prefabs/Actor"))
        while (!name.empty() && std::isdigit(static_cast<unsigned char>(name.back()))) name.pop_back();
    return name;
}

std::string BundleNameOf(std::string path) {
    path.erase(0, 7);  // "Assets/"
    if (Starts(path, "Prefabs")) return PrefabBundle(path);
    if (Starts(path, "KV_Effects/")) return Without(path, ".prefab");
    for (const char* whole : {"Skill", "Table", "HotPatchBytes"})
        if (Starts(path, whole)) return whole;
    path.erase(0, 7);  // "ArtRes/"
    if (Starts(path, "Materials")) return "Materials";
    if (Starts(path, "Map")) return Without(path, ".jpg");
    path.erase(std::min(path.rfind('/'), path.size()));
    return Without(path, "");
}
