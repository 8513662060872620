#include "Signs.h"

#include <SDL_image.h>
#include <ft2build.h>
#include FT_FREETYPE_H

#include <algorithm>
#include <array>
#include <filesystem>
#include <iterator>
#include <sstream>
#include <unordered_map>

#include "Package.h"
#include "platform/assets/AssetKind.h"
#include "platform/base/Math.h"
#include "platform/base/Utf8.h"
#include "platform/render/Fonts.h"
#include "platform/render/Screenshot.h"
#include "platform/render/SdlOwned.h"

static constexpr int kSize = 96;  // of images without a plate; also the unit of the positions in DrawParts

// ---- Images
namespace {
// An image with premultiplied alpha, so that pixels can be averaged and blended.
struct Picture {
    int width = 0, height = 0;
    std::vector<Vec4> pixels = std::vector<Vec4>(static_cast<std::size_t>(width * height));
    Vec4& At(int x, int y) { return pixels[static_cast<std::size_t>(y * width + x)]; }
    const Vec4& At(int x, int y) const { return pixels[static_cast<std::size_t>(y * width + x)]; }
};

struct Place {
    float x, y, size;  // the centre, relative to the upper left corner, and the height
};
}  // namespace

// Draws an image on top of another, scaled to the size of the place. Its colours are multiplied by `tint`.
static void DrawOn(Picture& on, const Picture& image, Place place, Vec4 tint = Vec4(1)) {
    constexpr int kSamples = 3;  // per pixel in each direction
    const float scale = static_cast<float>(image.height) / place.size;
    const Vec2 half = Vec2(image.width, image.height) / scale / 2.0F;
    const Vec2 corner = Vec2(place.x, place.y) - half;
    const Vec2 end = corner + half * 2.0F;
    auto colour = [&](Vec2 at) {
        const Vec2 source = (at - corner) * scale;
        const int x = static_cast<int>(std::floor(source.x));
        const int y = static_cast<int>(std::floor(source.y));
        return x >= 0 && y >= 0 && x < image.width && y < image.height ? image.At(x, y) : Vec4(0);
    };
    const int top = std::max(0, static_cast<int>(corner.y)), bottom = std::min(on.height, static_cast<int>(end.y) + 1);
    const int left = std::max(0, static_cast<int>(corner.x)), right = std::min(on.width, static_cast<int>(end.x) + 1);
    for (int y = top; y < bottom; ++y)
        for (int x = left; x < right; ++x) {
            Vec4 sum(0);
            for (int i = 0; i < kSamples * kSamples; ++i)
                sum += colour(Vec2(x, y) + (Vec2(i % kSamples, i / kSamples) + 0.5F) / static_cast<float>(kSamples));
            sum *= tint / static_cast<float>(kSamples * kSamples);
            on.At(x, y) = sum + on.At(x, y) * (1 - sum.a);
        }
}

static Picture ReadPng(const std::string& bytes) {
    SdlOwned<SDL_Surface> file(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
    SdlOwned<SDL_Surface> read(file ? SDL_ConvertSurfaceFormat(file.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!read) throw std::runtime_error(std::string("a plate cannot be read: ") + SDL_GetError());
    Picture picture{read->w, read->h};
    for (int y = 0; y < read->h; ++y)
        for (int x = 0; x < read->w; ++x) {
            const Uint8* p = static_cast<Uint8*>(read->pixels) + y * read->pitch + x * 4;
            picture.At(x, y) = Vec4(Vec3(p[0], p[1], p[2]) * (static_cast<float>(p[3]) / 255), p[3]) / 255.0F;
        }
    return picture;
}

static std::string WritePng(const Picture& picture) {
    SdlOwned<SDL_Surface> file(SDL_CreateRGBSurfaceWithFormat(0, picture.width, picture.height, 32, SDL_PIXELFORMAT_RGBA32));
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            Vec4 pixel = picture.At(x, y);
            Vec3 colour = pixel.a > 0 ? Vec3(pixel) / pixel.a : Vec3(0);
            Uint8* p = static_cast<Uint8*>(file->pixels) + y * file->pitch + x * 4;
            auto byte = [](float share) { return static_cast<Uint8>(std::lround(std::clamp(share, 0.0F, 1.0F) * 255)); };
            p[0] = byte(colour.r);
            p[1] = byte(colour.g);
            p[2] = byte(colour.b);
            p[3] = byte(pixel.a);
        }
    return ToPng(*file);
}

// ---- Emoji and letters
static FT_Face ColourFont() {
    static FT_Face face = [] {
        constexpr const char* kFile = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
        FT_Library library = nullptr;
        FT_Face opened = nullptr;
        if (FT_Init_FreeType(&library) || FT_New_Face(library, kFile, 0, &opened) || FT_Select_Size(opened, 0))
            throw std::runtime_error(std::string(kFile) + " cannot be read");
        return opened;
    }();
    return face;
}

static Picture DrawSign(char32_t code) {
    FT_Face face = ColourFont();
    if (FT_Load_Char(face, code, FT_LOAD_COLOR) || face->glyph->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA)
        throw std::runtime_error("signs.txt: the font has no sign " + ToUtf8({&code, 1}));
    const FT_Bitmap& drawn = face->glyph->bitmap;
    Picture picture{static_cast<int>(drawn.width), static_cast<int>(drawn.rows)};
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            const unsigned char* p = drawn.buffer + y * drawn.pitch + x * 4;
            picture.At(x, y) = Vec4(p[2], p[1], p[0], p[3]) / 255.0F;
        }
    return picture;
}

static Picture DrawLetters(const std::string& text) {
    constexpr int kFontSize = 96;
    constexpr int kBaseline = kFontSize * 7 / 8;
    const Vec4 cream(1, 0.95F, 0.84F, 1);
    std::u32string letters = ToCharacters(text);
    Picture picture{static_cast<int>(std::ceil(MeasureText(letters, kFontSize))), kFontSize};
    float start = 0;
    for (char32_t code : letters) {
        GlyphImage glyph = DrawGlyph(code, kFontSize);
        for (int i = 0; i < glyph.width * glyph.height; ++i) {
            const int x = static_cast<int>(start) + glyph.left + i % glyph.width;
            const int y = kBaseline - glyph.top + i / glyph.width;
            const float coverage = static_cast<float>(glyph.coverage[static_cast<std::size_t>(i)]) / 255;
            if (x >= 0 && y >= 0 && x < picture.width && y < picture.height) picture.At(x, y) = cream * coverage;
        }
        start += Fonts::Advance(code) * kFontSize;
    }
    return picture;
}

// Draws the first part large in the centre, and up to three small ones over it: lower left, lower right and upper right. The
// second one is on the left because cells show their amounts on the right.
static void DrawParts(Picture& on, const std::vector<Picture>& parts) {
    constexpr Place kPlaces[] = {{48, 48, 76}, {24, 71, 42}, {72, 71, 42}, {75, 23, 34}};
    for (std::size_t i = 0; i < std::min(parts.size(), std::size(kPlaces)); ++i) {
        float scale = static_cast<float>(on.height) / kSize;
        Place place{kPlaces[i].x * scale, kPlaces[i].y * scale, kPlaces[i].size * scale};
        DrawOn(on, parts[i], {place.x, place.y + 2 * scale, place.size}, {0, 0, 0, 0.5F});
        DrawOn(on, parts[i], place);
    }
}

// ---- Choosing the signs
Signs::Signs(const std::string& sampleFolder) : m_plates(sampleFolder + "/plates/") {
    if (!std::filesystem::exists(sampleFolder + "/signs.txt")) return;
    std::istringstream lines(ReadFile(sampleFolder + "/signs.txt"));
    for (std::string text; std::getline(lines, text);) {
        std::istringstream words(text);
        std::string key, plate, signs;
        if (!(words >> key >> plate) || key.starts_with('#')) continue;
        if (!(words >> signs)) std::swap(plate, signs);  // a line without a plate
        Line& line = m_lines[key] = {plate, ToCharacters(signs)};
        std::erase(line.signs, U'\uFE0F');  // the variation selector for colour, which keyboards add to some emoji
    }
}

const Signs::Line* Signs::Find(const std::string& key) const {
    auto found = m_lines.find(key);
    return found == m_lines.end() ? nullptr : &found->second;
}

static std::vector<std::string> WordsOf(std::string name) {
    std::replace(name.begin(), name.end(), '_', ' ');
    std::istringstream words(name);
    return {std::istream_iterator<std::string>(words), {}};
}

const Signs::Line* Signs::FindByWord(const std::string& name) const {
    std::vector<std::string> words = WordsOf(name);
    for (auto word = words.rbegin(); word != words.rend(); ++word)  // the last word counts most: an "iron_sword" is a sword
        if (const Line* line = Find(*word)) return line;
    return nullptr;
}

// Returns the number at the end of a name: "2" for "potion_2".
static std::string NumberIn(const std::string& name) {
    const std::size_t last = name.rfind('_');
    if (last == name.npos || name.find_first_not_of("0123456789", last + 1) != name.npos) return "";
    return name.substr(last + 1);
}

static std::string Initials(const std::string& name) {
    std::string letters;
    for (const std::string& word : WordsOf(name)) letters += static_cast<char>(std::toupper(static_cast<unsigned char>(word[0])));
    return letters.substr(0, 2);
}

std::string Signs::Draw(const std::string& path) const {
    const std::string name = BaseName(path);
    const std::string folder = BaseName(path.substr(0, path.rfind('/'))) + "/";
    const Line* forImage = Find(folder + name);
    const Line* forFolder = Find(folder);
    const Line* line = forImage ? forImage : FindByWord(name);
    if (!line) line = forFolder;

    std::string plate = "plate";
    if (forFolder) plate = forFolder->plate;
    if (line && !line->plate.empty()) plate = line->plate;
    const std::string file = m_plates + plate + ".png";
    Picture picture = std::filesystem::exists(file) ? ReadPng(ReadFile(file)) : Picture{kSize, kSize};

    std::vector<Picture> parts;
    if (line)
        for (char32_t sign : line->signs) parts.push_back(DrawSign(sign));
    else parts.push_back(DrawLetters(Initials(name)));
    const std::string number = NumberIn(name);
    if (!forImage && !number.empty()) parts.push_back(DrawLetters(number));
    DrawParts(picture, parts);
    return WritePng(picture);
}
