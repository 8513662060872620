#include <cstdio>
#include <filesystem>
#include <regex>
#include <set>
#include <sstream>

#include "Package.h"
#include "Signs.h"
#include "platform/base/Json.h"

// Returns whether a text looks like an image. Tables name images without the root folder and the extension: "ItemIcon/sword".
static bool IsPicture(std::string_view text) {
    static const std::regex shape("[A-Za-z_][A-Za-z0-9_ -]*(/[A-Za-z0-9_ -]+)+");
    return text.size() < 100 && !text.starts_with("Prefabs") && !text.starts_with("KV_Effects") && !text.starts_with("Table/") &&
           std::regex_match(text.begin(), text.end(), shape);
}

static void FromTable(JsonView value, std::set<std::string>& to) {
    if (value.GetKind() == JsonView::Record) value.Members([&](std::string_view, JsonView member) { FromTable(member, to); });
    else if (value.GetKind() == JsonView::List) value.Items([&](JsonView item) { FromTable(item, to); });
    else if (value.GetKind() == JsonView::Text && IsPicture(value.AsText()))
        to.insert("Assets/ArtRes/UI/" + std::string(value.AsText()) + ".png");
}

// Returns the same path in the other root folder for images. Tables do not say which of the two they mean.
static std::string InOtherFolder(std::string path) {
    static const std::string folder = "Assets/ArtRes/UI/";
    return path.starts_with(folder) ? path.replace(0, folder.size(), "Assets/ArtRes/KVUI/") : path;
}

// An image that the client requests as .png can be stored as .jpg, which is smaller. The client looks at the content.
static std::string AsPhoto(std::string path) { return path.replace(path.size() - 4, 4, ".jpg"); }

static void FromText(const std::string& text, std::set<std::string>& to) {
    for (const std::string& path : AssetPathsIn(text))
        if (path.ends_with(".png") || path.ends_with(".jpg")) to.insert(path);
}

// Finds images that the sample servers send: Icon = "Pay/card".
static void FromServer(const std::string& source, std::set<std::string>& to) {
    static const std::regex quoted("\"([A-Za-z0-9_/ -]+)\"");
    for (std::sregex_iterator i(source.begin(), source.end(), quoted), end; i != end; ++i)
        if (IsPicture((*i)[1].str())) to.insert("Assets/ArtRes/UI/" + (*i)[1].str() + ".png");
}

// Finds images in the client's function calls: SetKVImageSprite(m_icon, "MainTask/ch/1", …).
static void FromCalls(const std::string& source, std::set<std::string>& to) {
    static const std::map<std::string, std::string> folders{{"Image", "UI/"},
                                                            {"NewImage", "KVUI/"},
                                                            {"KVImage", "KVUI/"},
                                                            {"CampImage", "KVUI/HeroBg/"},
                                                            {"StrongerImage", "KVUI/StrongerText/"}};
    static const std::regex call("Set(\\w*Image)Sprite\\([^;\"]*,\\s*\"([A-Za-z0-9_ /-]+)\"\\s*[,)]");
    for (std::sregex_iterator i(source.begin(), source.end(), call), end; i != end; ++i)
        if (auto folder = folders.find((*i)[1]); folder != folders.end())
            to.insert("Assets/ArtRes/" + folder->second + (*i)[2].str() + ".png");
}

static std::set<std::string> PicturesIn(const std::filesystem::path& file) {
    std::set<std::string> named;
    const std::string kind = file.extension().string();
    if (kind != ".json" && kind != ".mat" && kind != ".lua" && kind != ".cpp") return named;
    const std::string text = ReadFile(file.string());
    if (kind == ".lua") {
        FromServer(text, named);
        return named;
    }
    FromText(text, named);
    if (kind == ".cpp") FromCalls(text, named);
    const bool isTable = kind == ".json" && file.generic_string().find("/tables/") != std::string::npos;
    if (isTable) FromTable(JsonText(text).Root(), named);
    return named;
}

void DrawMissingPictures(Sample& sample, const std::string& sampleFolder, const std::string& sources) {
    std::map<std::string, std::string> wanted;  // each image with one of the files that refer to it
    for (const std::string& folder : {sampleFolder, sources})
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
            for (const std::string& path : PicturesIn(file.path())) wanted.try_emplace(path, file.path().string());
    Signs signs(sampleFolder);
    for (const auto& [path, file] : wanted) {
        if (sample.assets.contains(path) || sample.assets.contains(InOtherFolder(path))) continue;
        if (auto photo = sample.assets.find(AsPhoto(path)); photo != sample.assets.end()) {
            sample.assets[path] = photo->second;
            continue;
        }
        std::fprintf(stderr, "pack: %s refers to %s, which does not exist: a placeholder is drawn\n", file.c_str(), path.c_str());
        sample.assets[path] = signs.Draw(path);
    }
    // Built-in templates are shown before any bundle is open, so the images that they use have to be built in, too.
    std::set<std::string> early;
    for (const auto& [path, text] : sample.builtIn) FromText(text, early);
    for (const std::string& path : early) sample.builtIn[path] = sample.assets.at(path);
}
