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

// Returns the members of a node's JSON object, without its children.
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

// Returns the members of a child of the piece's part. The child "Caption" shows the piece's text.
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
    const std::string text = "{ " + Members(piece);
    std::string children;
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

// The texts in a TextBlock.
constexpr float kTextScale = 0.85F;
constexpr Vec2 kTextSpace(150, 38);  // for each of them
constexpr float kTextGap = 10;

// Spreads the texts over the block, which may have become wider.
static void PlaceTexts(Piece& block) {
    const float lines = std::round(block.size.y / kTextSpace.y);
    const float columns = std::ceil(static_cast<float>(block.children.size()) / lines);
    const Vec2 space = block.size / Vec2(columns, lines);
    const Vec2 upperLeft = block.size * Vec2(-0.5F, 0.5F);
    for (std::size_t i = 0; i < block.children.size(); ++i) {
        const float column = std::fmod(static_cast<float>(i), columns);
        const float line = std::floor(static_cast<float>(i) / columns);
        Piece& text = block.children[i];
        text.size = (space - Vec2(kTextGap, 0)) / kTextScale;
        text.scale = kTextScale;
        text.at = upperLeft + Vec2(column + 0.5F, -line - 0.5F) * space;
    }
}

static std::size_t DivideRoundingUp(std::size_t number, std::size_t by) { return (number + by - 1) / by; }

Piece TextBlock(Pieces texts, std::size_t maxLines) {
    const std::size_t columns = DivideRoundingUp(texts.size(), maxLines);
    const std::size_t lines = DivideRoundingUp(texts.size(), columns);
    Piece block{.children = std::move(texts), .size = kTextSpace * Vec2(columns, lines)};
    PlaceTexts(block);
    return block;
}

static bool Grows(const Piece& piece) { return piece.Is<Text>() || piece.IsTextBlock(); }

static void PlaceLine(const std::vector<Piece*>& line, const Area& box, float scale, bool centred) {
    float used = -kGap;  // the width of all pieces with the gaps between them
    float growing = 0;  // the number of pieces that take the rest of the width
    for (const Piece* piece : line) {
        used += piece->size.x + kGap;
        growing += Grows(*piece);
    }
    const float rest = std::max(0.0F, box.width / scale - used);
    float x = box.left;
    if (centred) x += rest * scale / 2;
    for (Piece* piece : line) {
        if (Grows(*piece)) piece->size.x += rest / growing;
        if (piece->IsTextBlock()) PlaceTexts(*piece);
        piece->scale = scale;
        piece->at = {x + piece->size.x * scale / 2, box.top - Height(line) * scale / 2};
        x += (piece->size.x + kGap) * scale;
    }
}

// Returns the scale at which the widest piece fits.
static float ScaleByWidth(const Pieces& pieces, float width) {
    float widest = width;
    for (const Piece& piece : pieces)
        if (piece.TakesSpace()) widest = std::max(widest, piece.size.x);
    return width / widest;
}

static void PlaceInLines(Pieces& pieces, Area box, float scale, bool centred) {
    for (const auto& line : Lines(pieces, box.width / scale + 1)) {
        PlaceLine(line, box, scale, centred);
        box.top -= (Height(line) + kGap) * scale;
    }
}

float PlaceInLines(Pieces& pieces, const Area& box, bool centred) {
    constexpr float kMinScale = 0.3F;
    float scale = ScaleByWidth(pieces, box.width);
    while (scale > kMinScale && Height(Lines(pieces, box.width / scale + 1)) > box.height / scale + 1) scale *= 0.95F;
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
    constexpr float kGapInColumn = 4;
    Vec2 size(0);
    for (Piece& piece : pieces) {
        if (!piece.TakesSpace()) continue;
        piece.scale = std::min(1.0F, width / piece.size.x);
        piece.at = {0, -size.y - piece.size.y * piece.scale / 2};
        size = {std::max(size.x, piece.size.x * piece.scale), size.y + piece.size.y * piece.scale + kGapInColumn};
    }
    for (Piece& piece : pieces) piece.at.y += size.y / 2;
    return size;
}
