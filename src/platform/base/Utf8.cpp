#include "platform/base/Utf8.h"

#include <algorithm>

static constexpr char32_t kReplacement = 0xFFFD;

static bool IsCharacter(char32_t c) { return c < 0xD800 || (c > 0xDFFF && c < 0x110000); }

// Returns how many bytes follow the first byte of a character, or -1 if no character begins with this byte.
static int FollowingBytes(unsigned char first) {
    if (first < 0x80) return 0;
    if (first < 0xC2 || first > 0xF4) return -1;
    if (first < 0xE0) return 1;
    return first < 0xF0 ? 2 : 3;
}

// Removes the first character from the text and returns it.
static char32_t DecodeCharacter(std::string_view& text) {
    // By the number of following bytes. Lower codes must be written with fewer bytes.
    static constexpr char32_t kMinCode[] = {0, 0x80, 0x800, 0x10000};
    const auto first = static_cast<unsigned char>(text[0]);
    const int following = FollowingBytes(first);
    char32_t c = following > 0 ? first & (0x3FU >> following) : first;
    text.remove_prefix(1);
    for (int i = 0; i < following; ++i) {
        if (text.empty() || (text[0] & 0xC0) != 0x80) return kReplacement;
        c = c << 6 | (text[0] & 0x3F);
        text.remove_prefix(1);
    }
    return following >= 0 && c >= kMinCode[following] && IsCharacter(c) ? c : kReplacement;
}

std::u32string ToCharacters(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) characters += DecodeCharacter(text);
    return characters;
}

static void Append(std::string& text, char32_t c) {
    auto add = [&text](char32_t bits) { text += static_cast<char>(bits); };
    auto addFollowing = [&](int shift) { add(0x80 | (c >> shift & 0x3F)); };
    if (c < 0x80) return add(c);
    if (c < 0x800) add(0xC0 | c >> 6);
    else if (c < 0x10000) {
        add(0xE0 | c >> 12);
        addFollowing(6);
    } else {
        add(0xF0 | c >> 18);
        addFollowing(12);
        addFollowing(6);
    }
    addFollowing(0);
}

std::string ToUtf8(std::u32string_view characters) {
    std::string text;
    for (char32_t c : characters) Append(text, IsCharacter(c) ? c : kReplacement);
    return text;
}
