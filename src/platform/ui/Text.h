#pragma once
#include "platform/ui/Graphic.h"
#include "platform/ui/TextLayout.h"

enum class Align { UpperLeft, Upper, UpperRight, Left, Center, Right, LowerLeft, Lower, LowerRight };

Vec2 LowerLeftOf(const TextLine& line, const TextLayout& lines, Rect area, Align align);
// A face for each run, placed in the area; in `color` where the run has none of its own.
void AddRuns(Vertices& to, const TextLayout& lines, Rect area, Align align, Color color);

// A text that is laid out anew only when it or its style has changed.
class LaidText {
public:
    const std::shared_ptr<const TextLayout>& Lay(const std::string& text, const TextStyle& style);

private:
    std::string m_text;
    TextStyle m_style;
    std::shared_ptr<const TextLayout> m_lines;
};

// Wraps at blanks and between wide characters, and is drawn smaller where its box has no room for all lines. Tags:
// <color=#RRGGBB[AA]> and <size=n>, nested; others are drawn as written.
struct Text : Graphic {
    FIELDS(Text, Graphic, text, size, align, font, lineGap, rich)
    METHODS(Text, PreferredWidth, PreferredHeight, FitHeight)
public:
    std::string text;
    float size = 24;
    Align align = Align::Center;
    std::string font;  // none: the game's own
    float lineGap = 0;  // added between two lines
    bool rich = true;  // whether tags count

    float PreferredWidth() const;  // the longest line, unwrapped
    float PreferredHeight() const;  // wrapped to its width
    float FitHeight();  // takes the preferred height now, and returns it

    // What a player has written, without its tags. On one line, so that no name covers what stands around it.
    static std::string Plain(const std::string& text);
    static std::string PlainLines(const std::string& text);  // with its line breaks, where there is a page for them

    const std::shared_ptr<const TextLayout>& Lines() const;  // as they are drawn
    void Build(Vertices& to) override;

private:
    TextStyle Style() const;  // in any height
    mutable LaidText m_drawn, m_whole;
};

// A text with a shadow, an outline or a gradient.
struct AdvancedText : Text {
    FIELDS(AdvancedText, Text)
    OPTIONAL_FIELDS(AdvancedText, effectType, effectColor, effectDistance, gradient, gradientColor)
public:
    enum Effect { None, Shadow, Outline4, Outline8, ByMaterial };
    Effect effectType = None;
    Color effectColor{0, 0, 0, 1};
    Vec2 effectDistance{2, -2};
    bool gradient = false;  // from its own colour above to gradientColor below
    Color gradientColor;

    void Build(Vertices& to) override;
};

// Beside a plain Text.
struct Outline : MeshEffect {
    FIELDS(Outline, MeshEffect, color, distance)
public:
    Color color{0, 0, 0, 1};
    Vec2 distance{1, 1};
    void Change(Vertices& vertices) override;
};
