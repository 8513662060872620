#pragma once
#include "platform/ui/Graphic.h"
#include "platform/ui/TextLayout.h"

enum class Align { UpperLeft, Upper, UpperRight, Left, Center, Right, LowerLeft, Lower, LowerRight };

// A face for each run, placed in the area; in `color` where the run has none of its own.
void AddRuns(Vertices& to, const TextLayout& lines, Rect area, Align align, Color color);

// Wraps at blanks and between wide characters. Tags: <color=#RRGGBB[AA]> and <size=n>, nested; others are drawn as written.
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

    // Parsed and wrapped; made anew only when the text, its look or its width has changed.
    const std::shared_ptr<const TextLayout>& Lines() const;
    void Build(Vertices& to) override;

private:
    TextStyle Style() const;
    mutable std::shared_ptr<const TextLayout> m_lines;
    mutable std::string m_laidText;
    mutable TextStyle m_laidStyle;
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
