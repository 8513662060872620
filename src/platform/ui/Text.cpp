#include "platform/ui/Text.h"

#include "platform/render/Fonts.h"
#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"

template struct Registered<Text>;
template struct Registered<AdvancedText>;
template struct Registered<Outline>;

// ---- Measures
const std::shared_ptr<const TextLayout>& TextLayoutCache::Get(const std::string& text, const TextStyle& style) {
    if (m_lines && m_text == text && m_style == style) return m_lines;
    m_text = text;
    m_style = style;
    m_lines = std::make_shared<TextLayout>(LayOutText(text, style));
    return m_lines;
}

TextStyle Text::Style() const { return {size, lineGap, rich, std::max(0.0F, layout().Width())}; }

const std::shared_ptr<const TextLayout>& Text::Lines() const {
    TextStyle fitting = Style();
    fitting.height = std::max(0.0F, layout().Height());
    return m_drawnLayout.Get(text, fitting);
}

float Text::PreferredWidth() const {
    TextStyle unwrapped = Style();
    unwrapped.width = 0;
    return LayOutText(text, unwrapped).width;
}

float Text::PreferredHeight() const { return m_fullLayout.Get(text, Style())->height; }

float Text::FitHeight() {
    float height = PreferredHeight();
    layout().SetHeight(height);
    return height;
}

std::string Text::Plain(const std::string& text) {
    std::string plain = PlainLines(text);
    for (char& c : plain)
        if (c == '\n' || c == '\r') c = ' ';
    return plain;
}

std::string Text::PlainLines(const std::string& text) {
    std::string plain;
    for (char c : text) {
        plain += c;
        if (c != '>') continue;  // a tag may end here, also one that was incomplete until a tag inside it was removed
        const std::string_view end = std::string_view(plain).substr(plain.size() - std::min(plain.size(), TextTag::kMaxLength));
        const std::size_t from = std::min(end.rfind('<'), end.size());
        if (ReadTag(end.substr(from)).length > 0) plain.resize(plain.size() - (end.size() - from));
    }
    return plain;
}

// ---- Drawing
Vec2 LowerLeftOf(const TextLine& line, const TextLayout& lines, Rect area, Align align) {
    const int index = static_cast<int>(align);  // Align lists three positions from left to right in each of three rows
    const float left = static_cast<float>(index % 3) / 2;  // the share of the free space that is on the left
    const float above = static_cast<float>(index / 3) / 2;  // the share that is above the text
    const float top = area.Top() - (area.height - lines.height) * above;
    return {area.x + (area.width - line.width) * left, top - line.top - line.size * Fonts::LineHeight()};
}

void AddRuns(Vertices& to, const TextLayout& lines, Rect area, Align align, Color color) {
    const float below = Fonts::LineHeight() - Fonts::Ascent();  // the space below the baseline, on which all runs of a line stand
    for (const TextRun& run : lines.runs) {
        const TextLine& line = lines.lines.at(static_cast<std::size_t>(run.line));
        const Vec2 corner = LowerLeftOf(line, lines, area, align) + Vec2(run.x, (line.size - run.size) * below);
        Color shown = run.color.value_or(color);
        if (run.color) shown.a *= color.a;
        to.Add({corner.x, corner.y, run.width, run.size * Fonts::LineHeight()}, shown);
    }
}

void Text::Build(Vertices& to) {
    to.text = Lines();
    AddRuns(to, *to.text, layout().Area(), align, color);
}

// Draws all vertices again at each offset, behind the original ones.
static void AddBehind(Vertices& vertices, std::span<const Vec2> offsets, Color color) {
    std::vector<Vertex>& all = vertices.all;
    const std::size_t count = all.size(), behind = count * offsets.size();
    all.insert(all.begin(), behind, Vertex());
    for (std::size_t i = 0; i < behind; ++i) {
        Vertex copy = all[behind + i % count];
        copy.at += offsets[i / count];
        copy.color = {color.r, color.g, color.b, color.a * copy.color.a};
        all[i] = copy;
    }
}

static void AddOutline(Vertices& vertices, Vec2 distance, Color color, bool eight) {
    const Vec2 offsets[] = {
        {distance.x, distance.y}, {distance.x, -distance.y}, {-distance.x, distance.y}, {-distance.x, -distance.y},
        {distance.x, 0},          {-distance.x, 0},          {0, distance.y},           {0, -distance.y}};
    AddBehind(vertices, std::span(offsets).first(eight ? 8 : 4), color);
}

void Outline::Change(Vertices& vertices) { AddOutline(vertices, distance, color, false); }

// Colours the text from its upper to its lower edge.
static void AddGradient(std::vector<Vertex>& vertices, Color top, Color bottom) {
    if (vertices.empty()) return;
    const auto [lowest, highest] = std::ranges::minmax_element(vertices, {}, [](const Vertex& vertex) { return vertex.at.y; });
    const float low = lowest->at.y;
    const float height = std::max(highest->at.y - low, 0.001F);
    for (Vertex& vertex : vertices) {
        const float share = (vertex.at.y - low) / height;
        auto mix = [share](float below, float above) { return glm::mix(below, above, share); };
        vertex.color = {mix(bottom.r, top.r), mix(bottom.g, top.g), mix(bottom.b, top.b), mix(bottom.a, top.a)};
    }
}

void AdvancedText::Build(Vertices& to) {
    Text::Build(to);
    if (gradient) AddGradient(to.all, color, gradientColor);
    if (effectType == Shadow) AddBehind(to, std::span(&effectDistance, 1), effectColor);
    else if (effectType == Outline4 || effectType == Outline8)
        AddOutline(to, effectDistance, effectColor, effectType == Outline8);
}
