#pragma once
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Math.h"

// Consecutive characters of one line with the same size and colour. They are drawn as a quad that is Fonts::LineHeight() * size
// high, with the baseline at Fonts::Ascent() * size below its upper edge.
struct TextRun {
    std::u32string text;
    float size = 0;
    std::optional<Color> color;  // empty: the colour of the whole text
    float x = 0, width = 0;  // x: from the left end of the line
    int line = 0;
};

struct TextLine {
    float top = 0, width = 0, height = 0;  // top: distance from the upper edge of the text
    float size = 0;  // of the largest characters, which determine the baseline
    std::size_t first = 0;  // index of the first character in the text, not counting tags
};

// A parsed and wrapped text.
struct TextLayout {
    std::vector<TextRun> runs;
    std::vector<TextLine> lines;
    float width = 0, height = 0;  // the width of the longest line, the height of all lines
};

struct TextStyle {
    float size = 24, lineGap = 0;
    bool rich = true;  // whether tags are interpreted
    float width = 0;  // the most that a line may take before it is wrapped; 0: no wrapping
    float height = 0;  // if several lines need more than that, the text is made smaller; 0: no limit
    bool operator==(const TextStyle&) const = default;
};

TextLayout LayOutText(std::string_view text, const TextStyle& style);

// The tag at the beginning of a text. The length is 0 if there is none.
struct TextTag {
    static constexpr std::size_t kMaxLength = 32;

    enum Kind { OpenColor, CloseColor, OpenSize, CloseSize } kind = OpenColor;
    std::size_t length = 0;
    Color color{};
    float size = 0;
};

TextTag ReadTag(std::string_view text);
