#include "loading/BundleName.h"

#include <algorithm>
#include <cctype>

// Removes an ending of this length, and all blanks.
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
    const std::string forWindows = "UI_Actor";
    const std::string display = "_display";
    for (std::size_t at = path.find(forWindows); at != path.npos; at = path.find(forWindows))
        path.replace(at, forWindows.size(), "Actor");
    if (const std::size_t at = LowerCase(path).find(display); at != path.npos) path.erase(at, display.size());
    return path;
}

static std::string PrefabBundle(std::string path) {
    if (path.starts_with("Prefabs/Map")) return "Prefabs/Map";
    if (path.starts_with("Prefabs/UI_Actor") || path.starts_with("Prefabs/UI_Skin") || path.starts_with("Prefabs/UI_Weapons"))
        path = ActorBundle(path);
    std::string name = Without(path, ".prefab");
    if (name.starts_with("Prefabs/Actor"))
        while (!name.empty() && std::isdigit(static_cast<unsigned char>(name.back()))) name.pop_back();
    return name;
}

std::string BundleNameOf(std::string path) {
    path.erase(0, std::string_view("Assets/").size());
    if (path.starts_with("Prefabs")) return PrefabBundle(path);
    if (path.starts_with("KV_Effects/")) return Without(path, ".prefab");
    for (const char* whole : {"Skill", "Table", "HotPatchBytes"})
        if (path.starts_with(whole)) return whole;
    path.erase(0, std::string_view("ArtRes/").size());
    if (path.starts_with("Materials")) return "Materials";
    if (path.starts_with("Map")) return Without(path, ".jpg");
    path.erase(std::min(path.rfind('/'), path.size()));
    return Without(path, "");
}
