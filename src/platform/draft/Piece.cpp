#include "platform/draft/Piece.h"

#include <fmt/format.h>

#include <set>

#include "platform/assets/FieldPath.h"

// ---- Writing the template, with a line for each node
static std::string Quoted(std::string_view text) {
    std::string quoted;
    PrintJsonText(quoted, text);
    return quoted;
}

static std::string Printed(Vec2 v) { return fmt::format("[{}, {}]", std::lround(v.x), std::lround(v.y)); }

static void Add(std::string& members, std::string_view key, const std::string& value) {
    members += (members.empty() ? "" : ", ") + Quoted(key) + ": " + value;
}

std::string ReadableName(std::string_view name, std::size_t longest) {
    static const std::set<std::string, std::less<>> omitted{"btn", "button", "obj", "tog", "ui", "panel", "win", "desc"};
    std::string text;
    for (const std::string& word : WordsIn(name.substr(name.rfind('.') + 1)))  // without a dot: npos + 1 is 0
        if (!omitted.contains(word) && (text.empty() || text.size() + word.size() <= longest))
            text += (text.empty() ? "" : " ") + word;
    if (!text.empty()) text[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(text[0])));
    return text;
}

static std::string Members(const Piece& piece) {
    std::string members;
    if (piece.part)
        piece.part->json.Members([&](std::string_view key, JsonView value) {
            if (key != "name" && key != "size" && key != "anchor" && key != "at" && key != "children")
                Add(members, key, value.Print());
        });
    if (!piece.imageField.empty()) Add(members, "field", "[" + Quoted(piece.field) + ", " + Quoted(piece.imageField) + "]");
    else if (!piece.field.empty()) Add(members, "field", Quoted(piece.field));
    if (!IsNode(*piece.type) && (!piece.part || (!piece.type->platform && piece.part->type != piece.type->name)))
        Add(members, piece.type->name, "{}");
    if (piece.Is<Text>()) Add(members, "Text", Quoted(piece.placeholder));
    if (piece.isInactive) Add(members, "off", "true");
    if (piece.fillsParent) return members + R"(, "anchor": [0, 0, 1, 1], "size": [0, 0])";
    if (piece.isOverlay)
        for (const char* key : {"anchor", "at"})
            if (auto value = piece.part->json.Find(key)) Add(members, key, value->Print());
    if (!piece.isOverlay) Add(members, "at", Printed(piece.at));
    Add(members, "size", Printed(piece.size));
    if (piece.scale != 1) Add(members, "scale", fmt::format("{:.2f}", piece.scale));
    return members;
}

static std::string Captioned(JsonView child, const Piece& piece) {
    std::string members;
    bool caption = child.Find("name").value().AsText() == "Caption";
    child.Members([&](std::string_view key, JsonView value) {
        if (!caption || key != "Text" || piece.placeholder.empty()) Add(members, key, value.Print());
    });
    if (caption && !piece.captionField.empty()) Add(members, "field", Quoted(piece.captionField));
    if (caption && !piece.placeholder.empty()) Add(members, "Text", Quoted(piece.placeholder));
    return members;
}

static std::string Write(const Piece& piece, const std::string& indent) {
    std::string text = "{ " + Members(piece), children;
    auto add = [&](const std::string& child) { children += (children.empty() ? "\n" : ",\n") + indent + child; };
    for (const Piece& child : piece.children) add(Write(child, indent + "  "));
    if (piece.part)
        if (auto own = piece.part->json.Find("children"))
            own->Items([&](JsonView child) { add("{ " + Captioned(child, piece) + " }"); });
    return text + (children.empty() ? " }" : ", \"children\": [" + children + " ] }");
}

std::string WriteTemplate(const Piece& piece) { return Write(piece, "  ") + "\n"; }

// ---- Positions
static std::vector<std::vector<Piece*>> Lines(Pieces& pieces, float width) {
    std::vector<std::vector<Piece*>> lines;
    float x = width;
    for (Piece& piece : pieces) {
        if (!piece.TakesSpace()) continue;
        if (lines.empty() || x + piece.size.x > width) {
            lines.emplace_back();
            x = 0;
        }
        lines.back().push_back(&piece);
        x += piece.size.x + kGap;
    }
    return lines;
}

static float Height(const std::vector<Piece*>& line) {
    float height = 0;
    for (const Piece* piece : line) height = std::max(height, piece->size.y);
    return height;
}

static float Height(const std::vector<std::vector<Piece*>>& lines) {
    float height = 0;
    for (const auto& line : lines) height += Height(line) + kGap;
    return std::max(0.0F, height - kGap);
}

constexpr float kTextScale = 0.85F;  // the scale of texts in a TextBlock

static void PlaceTexts(Piece& block) {
    auto lines = std::round(block.size.y / 38), columns = std::ceil(static_cast<float>(block.children.size()) / lines);
    Vec2 share = block.size / Vec2(columns, lines);
    for (std::size_t i = 0; i < block.children.size(); ++i) {
        auto n = static_cast<float>(i);
        Piece& text = block.children[i];
        text.size = (share - Vec2(10, 0)) / kTextScale;
        text.scale = kTextScale;
        text.at =
            (Vec2(std::fmod(n, columns), -std::floor(n / columns)) + Vec2(0.5F, -0.5F)) * share + block.size * Vec2(-0.5F, 0.5F);
    }
}

Piece TextBlock(Pieces texts, std::size_t lines) {
    std::size_t count = texts.size(), columns = (count + lines - 1) / lines;
    lines = (count + columns - 1) / columns;
    Piece block{.children = std::move(texts), .size = {150 * static_cast<float>(columns), 38 * static_cast<float>(lines)}};
    PlaceTexts(block);
    return block;
}

static bool Grows(const Piece& piece) { return piece.Is<Text>() || piece.IsTextBlock(); }

static void PlaceLine(const std::vector<Piece*>& line, const Area& box, float scale, bool centred) {
    float used = -kGap, growing = 0;
    for (const Piece* piece : line) {
        used += piece->size.x + kGap;
        growing += Grows(*piece);
    }
    float left = std::max(0.0F, box.width / scale - used), x = box.left + (centred ? left * scale / 2 : 0);
    for (Piece* piece : line) {
        if (Grows(*piece)) piece->size.x += left / growing;
        if (piece->IsTextBlock()) PlaceTexts(*piece);
        piece->scale = scale;
        piece->at = {x + piece->size.x * scale / 2, box.top - Height(line) * scale / 2};
        x += (piece->size.x + kGap) * scale;
    }
}

static float ScaleByWidth(const Pieces& pieces, float width) {
    float widest = width;
    for (const Piece& piece : pieces) widest = piece.TakesSpace() ? std::max(widest, piece.size.x) : widest;
    return width / widest;
}

static void PlaceInLines(Pieces& pieces, Area box, float scale, bool centred) {
    for (const auto& line : Lines(pieces, box.width / scale + 1)) {
        PlaceLine(line, box, scale, centred);
        box.top -= (Height(line) + kGap) * scale;
    }
}

float PlaceInLines(Pieces& pieces, const Area& box, bool centred) {
    float scale = ScaleByWidth(pieces, box.width);
    while (scale > 0.3F && Height(Lines(pieces, box.width / scale + 1)) > box.height / scale + 1) scale *= 0.95F;
    PlaceInLines(pieces, box, scale, centred);
    return scale;
}

Vec2 PlaceInLines(Pieces& pieces, float width) {
    float scale = ScaleByWidth(pieces, width);
    Vec2 size(width, scale * Height(Lines(pieces, width / scale + 1)));
    PlaceInLines(pieces, Area::Of(size), scale, false);
    return size;
}

Vec2 PlaceInColumn(Pieces& pieces, float width) {
    Vec2 size(0);
    for (Piece& piece : pieces) {
        if (!piece.TakesSpace()) continue;
        piece.scale = std::min(1.0F, width / piece.size.x);
        piece.at = {0, -size.y - piece.size.y * piece.scale / 2};
        size = {std::max(size.x, piece.size.x * piece.scale), size.y + piece.size.y * piece.scale + 4};
    }
    for (Piece& piece : pieces) piece.at.y += size.y / 2;
    return size;
}
