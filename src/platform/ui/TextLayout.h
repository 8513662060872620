#pragma once
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Math.h"

// Characters of one line that look the same. The face that shows them is `width` wide and Fonts::LineHeight() * size high;
// their baseline lies Fonts::Ascent() * size below its upper edge.
struct TextRun {
    std::u32string text;
    float size = 0;
    std::optional<Color> color;  // none: the text's own
    float x = 0, width = 0;  // from the left end of its line
    int line = 0;
};
struct TextLine {
    float top = 0, width = 0, height = 0;  // top: from the upper edge of the text, down
    float size = 0;  // of its largest characters: they decide where the baseline is
    std::size_t first = 0;  // its first character in the text, tags not counted
};
// A text, parsed and wrapped.
struct TextLayout {
    std::vector<TextRun> runs;
    std::vector<TextLine> lines;
    float width = 0, height = 0;  // of the longest line; of all lines
};
struct TextStyle {
    float size = 24, lineGap = 0;
    bool rich = true;  // whether tags count
    float width = 0;  // where lines are wrapped; 0: nowhere
    float height = 0;  // all is smaller where several lines need more than that; 0: it never is
    bool operator==(const TextStyle&) const = default;
};
TextLayout LayText(std::string_view text, const TextStyle& style);

// The tag that begins there: its length, 0 when there is none.
struct TextTag {
    enum Kind { OpenColor, CloseColor, OpenSize, CloseSize } kind = OpenColor;
    std::size_t length = 0;
    Color color;
    float size = 0;
};
TextTag ReadTag(std::string_view text);
