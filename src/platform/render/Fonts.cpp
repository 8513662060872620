/*
 * Measures and draws single characters with FreeType, from a chain of fonts that is opened on
 * first use and shared by all functions here. Measuring works in font units and keeps its results
 * as shares of the font size, so one entry serves all sizes. Drawing picks the face in the same
 * way, but renders at a given pixel size and keeps nothing.
 */
#include "platform/render/Fonts.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <filesystem>

#include "platform/base/Log.h"

// Control characters, and invisible marks that only affect other characters. Phones put them into players' names.
static bool IsInvisible(char32_t code) {
    auto within = [code](char32_t first, char32_t last) { return code >= first && code <= last; };
    // A line break counts as invisible, a space does not: it goes on to the font, which gives it
    // its advance.
    return code < ' ' || within(0x7f, 0x9f) || within(0x200b, 0x200f) || within(0x2028, 0x202e) || within(0x2060, 0x206f) ||
           within(0xfe00, 0xfe0f) || code == 0xfeff;
}

namespace {
struct Glyph {
    float advance = 0;
    Rect box;
};

struct FontFile {
    const char* file;
    const char* family;  // how the family's name ends, for files with several fonts
};

// The order is the order of preference: FaceOf takes the first font that has the character.
constexpr FontFile kFiles[] = {{"Quicksand-Bold.ttf", ""}, {"DejaVuSans-Bold.ttf", ""}, {"NotoSansCJK-Bold.ttc", " SC"}};

class FontChain {
public:
    FontChain() {
        FT_Init_FreeType(&m_library);
        for (const FontFile& font : kFiles)
            if (FT_Face face = Open(font)) m_faces.push_back(face);
        if (m_faces.empty()) Log::Error("no font was found, so texts cannot be drawn");
    }

    // The pointers in m_latin stay valid while m_glyphs grows, because an unordered_map does not
    // move its elements when it rehashes.
    const Glyph& Get(char32_t code) {
        if (code < m_latin.size() && m_latin[code]) return *m_latin[code];
        auto [found, fresh] = m_glyphs.try_emplace(code);
        if (fresh) found->second = Measure(code);
        if (code < m_latin.size()) m_latin[code] = &found->second;
        return found->second;
    }

    // FreeType returns index 0 for a character that a face lacks. If all lack it, the first face
    // draws its glyph 0, the sign for a missing character. Null only if no font was opened.
    FT_Face FaceOf(char32_t code) const {
        for (FT_Face face : m_faces)
            if (FT_Get_Char_Index(face, code)) return face;
        return First();
    }
    FT_Face First() const { return m_faces.empty() ? nullptr : m_faces.front(); }

private:
    static std::string Find(const char* file) {
        namespace fs = std::filesystem;
        const char* home = std::getenv("HOME");
        std::string own = home ? home : "";
        for (const std::string& folder : {own + "/.local/share/fonts", own + "/.fonts", std::string("/usr/local/share/fonts"),
                                          std::string("/usr/share/fonts")}) {
            std::error_code error;
            // A folder that is missing or cannot be read sets the error, which ends the search
            // there and goes on with the next folder.
            for (fs::recursive_directory_iterator i(folder, fs::directory_options::skip_permission_denied, error), end;
                 !error && i != end; i.increment(error))
                if (i->path().filename() == file) return i->path();
        }
        return {};
    }

    FT_Face Open(const FontFile& font) {
        std::string path = Find(font.file);
        FT_Face face = nullptr;
        for (FT_Long i = 0; !path.empty() && FT_New_Face(m_library, path.c_str(), i, &face) == 0; ++i) {
            // An empty ending matches the first face. If no name in a collection matches, its last
            // face is taken rather than none. Faces that are passed over are closed before the
            // next one is opened.
            if (std::string_view(face->family_name).ends_with(font.family) || i + 1 >= face->num_faces) return face;
            FT_Done_Face(face);
        }
        Log::Warning("the font " + std::string(font.file) + " is missing: some characters will be shown as boxes");
        return nullptr;
    }

    Glyph Measure(char32_t code) const {
        FT_Face face = FaceOf(code);
        // Without a font each character is half as wide as the font size, so a layout still gets
        // usable widths.
        if (!face) return {0.5F, {}};
        if (IsInvisible(code)) return {};
        if (FT_Load_Glyph(face, FT_Get_Char_Index(face, code), FT_LOAD_NO_SCALE)) return {};
        const FT_Glyph_Metrics& m = face->glyph->metrics;
        auto share = [face](FT_Pos units) { return static_cast<float>(units) / static_cast<float>(face->units_per_EM); };
        // The box starts at its lower edge. With 1000 units per em, a bearing of 500 and a height
        // of 700 give a lower edge of -0.2, below the baseline.
        return {share(m.horiAdvance), {share(m.horiBearingX), share(m.horiBearingY - m.height), share(m.width), share(m.height)}};
    }

    FT_Library m_library = nullptr;
    std::vector<FT_Face> m_faces;
    std::array<const Glyph*, 0x500> m_latin{};  // characters up to Cyrillic, which are found without a search
    std::unordered_map<char32_t, Glyph> m_glyphs;
};

FontChain& GetFontChain() {
    // Never destroyed, so it can still be used while other static objects are being destroyed at
    // exit.
    static auto& chain = *new FontChain;
    return chain;
}

float ShareOf(FT_Short FT_FaceRec::* units, float otherwise) {
    FT_Face face = GetFontChain().First();
    return face ? static_cast<float>(face->*units) / static_cast<float>(face->units_per_EM) : otherwise;
}
}  // namespace

float Fonts::Advance(char32_t code) { return GetFontChain().Get(code).advance; }
Rect Fonts::Box(char32_t code) { return GetFontChain().Get(code).box; }

float Fonts::Ascent() {
    static const float share = ShareOf(&FT_FaceRec::ascender, 0.9F);
    return share;
}

float Fonts::LineHeight() {
    static const float share = ShareOf(&FT_FaceRec::height, 1.2F);
    return share;
}

// Advances are simply added up, without kerning: 0.6 and 0.5 at size 20 give 22.
float MeasureText(std::u32string_view line, float size) {
    float width = 0;
    for (char32_t code : line) width += Fonts::Advance(code);
    return width * size;
}

GlyphImage DrawGlyph(char32_t code, int pixels) {
    FT_Face face = GetFontChain().FaceOf(code);
    GlyphImage image;
    // Each failure gives an image of size 0 with no coverage. The size set here stays with the
    // shared face, but Measure loads unscaled glyphs and does not depend on it.
    if (!face || IsInvisible(code) || pixels <= 0 || FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(pixels)) ||
        FT_Load_Glyph(face, FT_Get_Char_Index(face, code), FT_LOAD_NO_HINTING | FT_LOAD_RENDER))
        return image;
    const FT_Bitmap& drawn = face->glyph->bitmap;
    image = {face->glyph->bitmap_left, face->glyph->bitmap_top, static_cast<int>(drawn.width), static_cast<int>(drawn.rows), {}};
    for (unsigned row = 0; row < drawn.rows; ++row) {
        // Rows in FreeType's bitmap may be padded. With a width of 5 and a pitch of 8, the second
        // row starts at byte 8, yet follows the first directly in the coverage.
        const unsigned char* from = drawn.buffer + static_cast<std::ptrdiff_t>(row) * drawn.pitch;
        image.coverage.insert(image.coverage.end(), from, from + drawn.width);
    }
    return image;
}
