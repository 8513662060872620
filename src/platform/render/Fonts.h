#pragma once
#include <string_view>
#include <vector>

#include "platform/base/Math.h"

// Measures of characters, straight from the font files and without hinting: the same on every screen, and without one.
// A character that the first font lacks comes from the next: Latin and Cyrillic, then Chinese, Japanese and Korean.
// All measures are shares of the font size.
struct Fonts {
    static float Advance(char32_t code);  // from its origin to that of the next character
    static Rect Box(char32_t code);  // its ink, from its origin on the baseline; empty for a blank
    static float Ascent();  // from the baseline to the top of the line
    static float LineHeight();
};
// The width of one line as it stands, in units of `size`; knows no tags and no breaks.
float MeasureText(std::u32string_view line, float size);

// The picture of one character at a size in pixels, for back ends: coverage, the upper row first.
struct GlyphPicture {
    int left = 0, top = 0;  // from the origin to its upper left corner, up is positive
    int width = 0, height = 0;
    std::vector<unsigned char> coverage;
};
GlyphPicture DrawGlyph(char32_t code, int pixels);
