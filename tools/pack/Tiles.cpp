#include <filesystem>
#include <regex>
#include <set>
#include <sstream>

#include "Package.h"
#include "platform/assets/AssetKind.h"
#include "platform/assets/Manifest.h"
#include "platform/base/Json.h"
#include "platform/base/Utf8.h"
#include "platform/render/Fonts.h"
#include "platform/render/Screenshot.h"
#include "platform/render/SdlTextures.h"

static constexpr int kSize = 128;

static void DrawLine(SDL_Surface& tile, const std::string& text, int baseline) {
    constexpr int kFont = 18;
    auto* pixels = static_cast<Uint32*>(tile.pixels);
    float x = 6;
    for (char32_t code : ToCharacters(text)) {
        GlyphPicture glyph = DrawGlyph(code, kFont);
        for (int row = 0; row < glyph.height; ++row)
            for (int column = 0; column < glyph.width; ++column) {
                int px = static_cast<int>(x) + glyph.left + column, py = baseline - glyph.top + row;
                if (px < 0 || py < 0 || px >= kSize || py >= kSize) continue;
                if (glyph.coverage[static_cast<std::size_t>(row * glyph.width + column)] > 100)
                    pixels[py * kSize + px] = SDL_MapRGBA(tile.format, 255, 255, 255, 255);
            }
        x += Fonts::Advance(code) * kFont;
    }
}
// "Assets/ArtRes/UI/ItemIcon/sword.png": the colour tells the folder and the name apart, the text says "ItemIcon", "sword".
std::string DrawTile(const std::string& path) {
    SdlOwned<SDL_Surface> tile(SDL_CreateRGBSurfaceWithFormat(0, kSize, kSize, 32, SDL_PIXELFORMAT_RGBA32));
    std::string digits = Hash128(path).Text();
    auto shade = [&](std::size_t i) { return static_cast<Uint8>(30 + std::stoi(digits.substr(i, 2), nullptr, 16) / 2); };
    SDL_FillRect(tile.get(), nullptr, SDL_MapRGBA(tile->format, 235, 235, 235, 255));
    SDL_Rect inner{2, 2, kSize - 4, kSize - 4};
    SDL_FillRect(tile.get(), &inner, SDL_MapRGBA(tile->format, shade(0), shade(2), shade(4), 255));
    std::string folder = BaseName(path.substr(0, path.rfind('/'))), name = BaseName(path);
    DrawLine(*tile, folder, 26);
    for (int line = 0; line < 4 && !name.empty(); ++line) {
        DrawLine(*tile, name.substr(0, 11), 56 + 20 * line);
        name.erase(0, 11);
    }
    return ToPng(*tile);
}

// ---- Which pictures are asked for
// Tables name them without folder and ending: "ItemIcon/sword".
static bool IsPicture(std::string_view text) {
    static const std::regex shape("[A-Za-z_][A-Za-z0-9_ -]*(/[A-Za-z0-9_ -]+)+");
    return text.size() < 100 && !text.starts_with("Prefabs") && !text.starts_with("KV_Effects") && !text.starts_with("Table/") &&
           std::regex_match(text.begin(), text.end(), shape);
}
static void FromTable(JsonView value, std::set<std::string>& to) {
    if (value.GetKind() == JsonView::Record)
        value.Members([&](std::string_view, JsonView member) { FromTable(member, to); });
    else if (value.GetKind() == JsonView::List)
        value.Items([&](JsonView item) { FromTable(item, to); });
    else if (value.GetKind() == JsonView::Text && IsPicture(value.AsText()))
        to.insert("Assets/ArtRes/UI/" + std::string(value.AsText()) + ".png");
}
static void FromText(const std::string& text, std::set<std::string>& to) {
    for (const std::string& path : AssetPathsIn(text))
        if (path.ends_with(".png") || path.ends_with(".jpg")) to.insert(path);
}
// The client's own calls: SetKVImageSprite(m_icon, "MainTask/ch/1", …).
static void FromCalls(const std::string& source, std::set<std::string>& to) {
    static const std::map<std::string, std::string> folders{{"Image", "UI/"},
                                                            {"NewImage", "KVUI/"},
                                                            {"KVImage", "KVUI/"},
                                                            {"CampImage", "KVUI/HeroBg/"},
                                                            {"StrongerImage", "KVUI/StrongerText/"}};
    static const std::regex call("Set(\\w*Image)Sprite\\([^;\"]*\"([A-Za-z0-9_ /-]+)\"\\s*[,)]");
    for (std::sregex_iterator i(source.begin(), source.end(), call), end; i != end; ++i)
        if (auto folder = folders.find((*i)[1]); folder != folders.end())
            to.insert("Assets/ArtRes/" + folder->second + (*i)[2].str() + ".png");
}

void DrawMissingPictures(Sample& sample, const std::string& sampleFolder, const std::string& sources) {
    namespace fs = std::filesystem;
    std::set<std::string> wanted;
    for (const auto& file : fs::recursive_directory_iterator(fs::path(sampleFolder)))
        if (file.path().extension() == ".json") {
            std::string text = ReadFile(file.path());
            FromText(text, wanted);
            if (file.path().generic_string().find("/tables/") != std::string::npos) FromTable(JsonText(text).Root(), wanted);
        }
    for (const auto& file : fs::recursive_directory_iterator(sources))
        if (file.path().extension() == ".cpp") {
            std::string text = ReadFile(file.path());
            FromText(text, wanted);
            FromCalls(text, wanted);
        }
    // Those that only running code can name, one a line.
    if (std::string list = sampleFolder + "/pictures.txt"; fs::exists(list)) {
        std::istringstream lines(ReadFile(list));
        for (std::string line; std::getline(lines, line);)
            if (line.starts_with("Assets/")) wanted.insert(line);
    }
    for (const std::string& path : wanted)
        if (!sample.assets.contains(path)) sample.assets[path] = DrawTile(path);
    // What is built in is shown before any bundle is open.
    std::set<std::string> early;
    for (const auto& [path, text] : sample.builtIn) FromText(text, early);
    for (const std::string& path : early) sample.builtIn[path] = sample.assets.at(path);
}
