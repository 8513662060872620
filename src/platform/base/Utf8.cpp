#include "platform/base/Utf8.h"

#include <algorithm>

static constexpr char32_t kReplacement = 0xFFFD;

static bool IsCharacter(char32_t c) { return c < 0xD800 || (c > 0xDFFF && c < 0x110000); }

// Removes the first character from the text and returns it.
static char32_t DecodeCharacter(std::string_view& text) {
    auto byte = [&text](std::size_t i) { return static_cast<unsigned char>(text[i]); };
    const unsigned first = byte(0);
    const std::size_t more = first < 0x80 ? 0 : first < 0xC2 || first > 0xF4 ? 4 : first < 0xE0 ? 1 : first < 0xF0 ? 2 : 3;
    char32_t c = more == 0 ? first : first & (0x3FU >> more);
    std::size_t used = 1;
    if (more < 4)
        while (used <= more && used < text.size() && (byte(used) & 0xC0) == 0x80) c = c << 6 | (byte(used++) & 0x3F);
    text.remove_prefix(used);
    static constexpr char32_t kMinCode[] = {0, 0x80, 0x800, 0x10000};
    return used == more + 1 && c >= kMinCode[more] && IsCharacter(c) ? c : kReplacement;
}

std::u32string ToCharacters(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) characters += DecodeCharacter(text);
    return characters;
}

std::string ToUtf8(std::u32string_view characters) {
    std::string text;
    auto add = [&text](char32_t bits) { text += static_cast<char>(bits); };
    for (char32_t c : characters) {
        if (!IsCharacter(c)) c = kReplacement;
        if (c < 0x80) {
            add(c);
            continue;
        }
        int shift = c < 0x800 ? 6 : c < 0x10000 ? 12 : 18;
        add((0xFF00U >> (shift / 6 + 1) & 0xFF) | c >> shift);
        while (shift > 0) add(0x80 | (c >> (shift -= 6) & 0x3F));
    }
    return text;
}
