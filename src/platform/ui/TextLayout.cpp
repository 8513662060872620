#include "platform/ui/TextLayout.h"

#include <charconv>

#include "platform/base/Utf8.h"
#include "platform/render/Fonts.h"

// Reads "#rrggbb" or "#rrggbbaa".
static std::optional<Color> ReadTagColor(std::string_view text) {
    const bool isComplete = text.size() == 7 || text.size() == 9;
    if (!isComplete || text[0] != '#' || text.find_first_not_of("0123456789abcdefABCDEF", 1) != text.npos) return {};
    return Color::Parse(text);
}

static std::optional<int> ReadTagSize(std::string_view text) {
    constexpr int kMaxSize = 500;
    const char* textEnd = text.data() + text.size();
    int size = 0;
    const auto [end, error] = std::from_chars(text.data(), textEnd, size);
    if (error != std::errc() || end != textEnd || size <= 0 || size > kMaxSize) return {};
    return size;
}

TextTag ReadTag(std::string_view text) {
    constexpr std::string_view kColor = "color=", kSize = "size=";
    const std::size_t end = text.substr(0, TextTag::kMaxLength).find('>');
    if (!text.starts_with('<') || end == text.npos) return {};
    const std::string_view tag = text.substr(1, end - 1);
    const std::size_t length = end + 1;
    if (tag == "/color") return {.kind = TextTag::CloseColor, .length = length};
    if (tag == "/size") return {.kind = TextTag::CloseSize, .length = length};
    if (tag.starts_with(kColor)) {
        if (const auto color = ReadTagColor(tag.substr(kColor.size())))
            return {.kind = TextTag::OpenColor, .length = length, .color = *color};
    } else if (tag.starts_with(kSize)) {
        if (const auto size = ReadTagSize(tag.substr(kSize.size())))
            return {.kind = TextTag::OpenSize, .length = length, .size = static_cast<float>(*size)};
    }
    return {};
}

namespace {
struct CharacterStyle {
    std::optional<Color> color;
    float size;
    bool operator==(const CharacterStyle&) const = default;
};

struct Character {
    char32_t code;
    float width;
    std::size_t style;
};

// Chinese, Japanese and Korean characters with their punctuation: lines may break on either side of them.
bool IsWide(char32_t code) {
    return (code >= 0x2e80 && code < 0xd7b0) || (code >= 0xf900 && code < 0xfb00) || (code >= 0xfe30 && code < 0xfe50) ||
           (code >= 0xff00 && code < 0xffe7) || code >= 0x20000;
}

// Punctuation that belongs to the character before it and never begins a line.
bool IsClosingPunctuation(char32_t code) {
    return std::u32string_view(U"、。，．：；？！）》」』】〉〕”’…").find(code) != std::u32string_view::npos;
}

class TextLayouter {
public:
    explicit TextLayouter(const TextStyle& style) : m_style(style), m_characterStyles{{std::nullopt, style.size}} {}

    TextLayout LayOut(std::string_view text) {
        Read(text);
        std::size_t from = 0;
        for (std::size_t i = 0; i <= m_characters.size(); ++i)
            if (i == m_characters.size() || m_characters[i].code == '\n') {
                Wrap(from, i);
                from = i + 1;
            }
        return std::move(m_layout);
    }

private:
    void Read(std::string_view text) {
        std::vector<std::size_t> colors, sizes;  // the styles to restore at the closing tags
        std::size_t style = 0;
        while (!text.empty()) {
            const TextTag tag = m_style.rich ? ReadTag(text) : TextTag();
            std::size_t length = tag.length;
            const bool isTag = length > 0 && Apply(tag, colors, sizes, style);
            if (!isTag) {
                length = m_style.rich ? std::min(text.find('<', 1), text.size()) : text.size();  // up to the next tag
                AddCharacters(text.substr(0, length), style);
            }
            text.remove_prefix(length);
        }
    }

    // Returns false for a closing tag without an opening one, which is drawn as written.
    bool Apply(const TextTag& tag, std::vector<std::size_t>& colors, std::vector<std::size_t>& sizes, std::size_t& style) {
        CharacterStyle next = m_characterStyles[style];
        auto& open = tag.kind == TextTag::OpenColor || tag.kind == TextTag::CloseColor ? colors : sizes;
        if (tag.kind == TextTag::OpenColor || tag.kind == TextTag::OpenSize) {
            open.push_back(style);
            if (tag.kind == TextTag::OpenColor) next.color = tag.color;
            else next.size = tag.size;
        } else {
            if (open.empty()) return false;
            const CharacterStyle& before = m_characterStyles[open.back()];
            open.pop_back();
            if (tag.kind == TextTag::CloseColor) next.color = before.color;
            else next.size = before.size;
        }
        style = static_cast<std::size_t>(std::find(m_characterStyles.begin(), m_characterStyles.end(), next) -
                                         m_characterStyles.begin());
        if (style == m_characterStyles.size()) m_characterStyles.push_back(next);
        return true;
    }

    void AddCharacters(std::string_view text, std::size_t style) {
        float size = m_characterStyles[style].size;
        char32_t last = 0;
        for (char32_t code : ToCharacters(text)) {
            if (code == '\n' && last == '\r') {
                last = code;
                continue;
            }
            last = code;
            if (code == '\r') code = '\n';
            if (code == '\t') code = ' ';
            m_characters.push_back({code, code == '\n' ? 0 : Fonts::Advance(code) * size, style});
        }
    }

    // Wraps one paragraph. Spaces at the end of a line do not count towards its width.
    void Wrap(std::size_t from, std::size_t to) {
        std::size_t start = from;  // of the current line
        std::size_t breakAt = from;  // the last place where it may be broken
        float width = 0;
        for (std::size_t i = from; i < to; ++i) {
            const Character& character = m_characters[i];
            const bool blank = character.code == ' ';
            const char32_t before = i > start ? m_characters[i - 1].code : 0;
            const bool separable = before == ' ' || IsWide(character.code) || IsWide(before);
            if (separable && i > start && !blank && !IsClosingPunctuation(character.code)) breakAt = i;
            if (m_style.width > 0 && !blank && i > start && width + character.width > m_style.width + 0.01F) {
                std::size_t end = breakAt > start ? breakAt : i;  // a word that is longer than the line is broken
                AddLine(start, end);
                start = breakAt = end;
                width = 0;
                for (std::size_t moved = start; moved < i; ++moved) width += m_characters[moved].width;
            }
            width += character.width;
        }
        AddLine(start, to);
    }

    void AddLine(std::size_t from, std::size_t to) {
        while (to > from && m_characters[to - 1].code == ' ' && m_style.width > 0) --to;
        TextLine line;
        line.top = m_layout.height + (m_layout.lines.empty() ? 0 : m_style.lineGap);
        line.size = from == to ? m_style.size : 0;
        line.first = from;
        int number = static_cast<int>(m_layout.lines.size());
        for (std::size_t i = from; i < to; ++i) {
            const Character& character = m_characters[i];
            const CharacterStyle& style = m_characterStyles[character.style];
            if (i == from || character.style != m_characters[i - 1].style) {
                m_layout.runs.push_back({{}, style.size, style.color, line.width, 0, number});
                line.size = std::max(line.size, style.size);
            }
            TextRun& run = m_layout.runs.back();
            run.text += character.code;
            run.width += character.width;
            line.width += character.width;
        }
        line.height = line.size * Fonts::LineHeight();
        m_layout.height = line.top + line.height;
        m_layout.width = std::max(m_layout.width, line.width);
        m_layout.lines.push_back(line);
    }

    const TextStyle& m_style;
    std::vector<CharacterStyle> m_characterStyles;
    std::vector<Character> m_characters;
    TextLayout m_layout;
};
}  // namespace

static void Scale(TextLayout& layout, float by) {
    for (TextRun& run : layout.runs) {
        run.size *= by;
        run.x *= by;
        run.width *= by;
    }
    for (TextLine& line : layout.lines) {
        line.top *= by;
        line.width *= by;
        line.height *= by;
        line.size *= by;
    }
    layout.width *= by;
    layout.height *= by;
}

TextLayout LayOutText(std::string_view text, const TextStyle& style) {
    constexpr float kScaleStep = 0.95F, kMinScale = 0.1F, kTolerance = 1.05F;
    TextLayout layout = TextLayouter(style).LayOut(text);
    auto isTooHigh = [&] { return style.height > 0 && layout.lines.size() > 1 && layout.height > kTolerance * style.height; };
    for (float scale = kScaleStep; isTooHigh() && scale > kMinScale; scale *= kScaleStep) {
        TextStyle wider = style;  // the text is scaled down afterwards, so each line has room for more
        wider.width /= scale;
        layout = TextLayouter(wider).LayOut(text);
        Scale(layout, scale);
    }
    return layout;
}
