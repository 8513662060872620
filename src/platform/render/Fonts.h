#pragma once
#include <string_view>
#include <vector>

#include "platform/base/Math.h"

// The sizes of characters, relative to the font size. They are read from the font files without hinting, so that texts have the
// same layout on every screen, and without one. Characters that the first font lacks are taken from fallback fonts: one for Latin
// and Cyrillic, then one for Chinese, Japanese and Korean.
struct Fonts {
    static float Advance(char32_t code);  // the distance to the next character's origin
    static Rect Box(char32_t code);  // the bounds of what is drawn, from the origin on the baseline; empty for a blank
    static float Ascent();  // from the baseline to the top of the line
    static float LineHeight();
};

// Returns the width of a single line of text. Tags are measured like any other characters, line breaks have no width.
float MeasureText(std::u32string_view line, float size);

// The image of one character at a size in pixels, for the painter: the coverage of each pixel, the top row first.
struct GlyphImage {
    int left = 0, top = 0;  // from the origin to the upper left corner; up is positive
    int width = 0, height = 0;
    std::vector<unsigned char> coverage;
};

GlyphImage DrawGlyph(char32_t code, int pixels);
