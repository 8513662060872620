#pragma once
#include "platform/ui/Graphic.h"
#include "platform/ui/TextLayout.h"

enum class Align { UpperLeft, Upper, UpperRight, Left, Center, Right, LowerLeft, Lower, LowerRight };

Vec2 LowerLeftOf(const TextLine& line, const TextLayout& lines, Rect area, Align align);
// Adds a quad for each run, aligned within the area. `color` applies to runs without a colour of their own.
void AddRuns(Vertices& to, const TextLayout& lines, Rect area, Align align, Color color);

// Caches the layout of a text until the text or its style changes.
class TextLayoutCache {
public:
    const std::shared_ptr<const TextLayout>& Get(const std::string& text, const TextStyle& style);

private:
    std::string m_text;
    TextStyle m_style;
    std::shared_ptr<const TextLayout> m_lines;
};

// Draws a text, wrapped at spaces and between wide characters. Several lines that do not fit into the node's height are drawn
// smaller. The tags <color=#RRGGBB[AA]> and <size=n> can be nested; anything else is drawn as written.
struct Text : Graphic {
    FIELDS(Text, Graphic, text, size, align, font, lineGap, rich)
    METHODS(Text, PreferredWidth, PreferredHeight, FitHeight)
public:
    std::string text;
    float size = 24;
    Align align = Align::Center;
    std::string font;  // has no effect: all texts use the same font
    float lineGap = 0;  // extra space between two lines
    bool rich = true;  // whether tags are interpreted

    float PreferredWidth() const;  // of the longest line, without wrapping
    float PreferredHeight() const;  // of all lines, wrapped to the node's width
    float FitHeight();  // sets the node to the preferred height and returns it

    // Removes the tags from a text that a player has written, and its line breaks, so that a name cannot cover what is around it.
    static std::string Plain(const std::string& text);
    static std::string PlainLines(const std::string& text);  // keeps the line breaks, for longer texts

    const std::shared_ptr<const TextLayout>& Lines() const;  // the layout as it is drawn
    void Build(Vertices& to) override;

private:
    TextStyle Style() const;  // without a limit to the height
    mutable TextLayoutCache m_drawnLayout, m_fullLayout;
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
    bool gradient = false;  // from `color` at the top to gradientColor at the bottom
    Color gradientColor;

    void Build(Vertices& to) override;
};

// Outlines the plain Text on the same node.
struct Outline : MeshEffect {
    FIELDS(Outline, MeshEffect, color, distance)
public:
    Color color{0, 0, 0, 1};
    Vec2 distance{1, 1};
    void Change(Vertices& vertices) override;
};
