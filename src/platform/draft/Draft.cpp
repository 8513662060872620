#include "platform/draft/Draft.h"

#include "platform/assets/AssetKind.h"
#include "platform/assets/FieldPath.h"
#include "platform/draft/Piece.h"
#include "platform/ui/LoopList.h"

namespace {
struct Free {  // the free space of a panel
    Sheet box;
    float scale = 1;  // the smallest scale that was needed so far
    void PutAbove(Pieces& line, float height) {
        if (line.empty()) return;
        scale = std::min(scale, PlaceInLines(line, {box.left, box.top, box.width, height}));
        box.top -= height + kGap, box.height -= height + kGap;
    }
    void PutBelow(Pieces& line, float height) {
        if (line.empty()) return;
        scale = std::min(scale, PlaceInLines(line, {box.left, box.top - box.height + height, box.width, height}, true));
        box.height -= height + kGap;
    }
};
class Drafter {
public:
    Drafter(std::shared_ptr<const Look> look, Node* above) : m_look(std::move(look)), m_above(above) {}
    Piece Window(const std::vector<const ClassInfo*>& classes);
    Piece Part(const ClassInfo& type, Vec2 size);
    Piece Row(const ClassInfo& type, int cells, float width);

private:
    Pieces PiecesOf(const ClassInfo& type, std::span<const ClassInfo* const> pages = {}, const ClassInfo* beyond = nullptr);
    void Collect(const Field& field, const std::string& path, Pieces& to);
    bool Elsewhere(const ClassInfo& type) const;
    Piece Make(const ClassInfo& type, const std::string& path);
    Piece Several(const ClassInfo& type, const std::string& path, std::size_t count);

    void Spread(Pieces& buttons) const;
    void FillSmall(Piece& piece);
    float FillLarge(Pieces& pieces, Vec2 size) const;
    void FillSideBySide(Pieces& large, Free& free, float others) const;

    std::shared_ptr<const Look> m_look;
    Node* m_above;
    std::vector<const ClassInfo*> m_inside;  // the classes that are being drafted
};
}  // namespace

static bool Stands(const Piece& piece) { return piece.Stands(); }
static bool Stretches(const Piece& piece) { return piece.Stretches(); }
static bool IsText(const Piece& piece) { return piece.Stands() && piece.Is<Text>(); }
static bool IsShortText(const Piece& piece) { return IsText(piece) && piece.size.y < 60; }
static bool IsPressed(const Piece& piece) { return piece.Stands() && piece.IsPressed(); }

// ---- The pieces of a class
// Returns true if a field of this class gets no piece: such an object exists above, as for a cell's window, or the class is
// itself a window.
bool Drafter::Elsewhere(const ClassInfo& type) const {
    return m_look->IsWindow(type) || FindAbove(m_above, {}, type) ||
           std::any_of(m_inside.begin(), m_inside.end(), [&](const ClassInfo* c) { return c->Is(type); });
}
void Drafter::Collect(const Field& field, const std::string& path, Pieces& to) {
    const Type& type = *field.type;
    if (type.kind == Type::Record)
        return EachField(*type.record, field.address, [&](const NamedField& member) {
            if (!member.optional) Collect(member, path + "." + std::string(member.name), to);
        });
    bool several = type.kind == Type::Array || type.kind == Type::List;
    const Type& one = several ? *type.item : type;
    std::size_t count = 0;
    auto* first = several ? static_cast<std::byte*>(type.items(field.address, count)) : nullptr;
    if (one.kind == Type::Record) {
        for (std::size_t i = 0; i < count; ++i) Collect({first + i * one.size, &one}, path + "[" + std::to_string(i) + "]", to);
        return;
    }
    const ClassInfo* wanted =
        one.kind == Type::Handle && !AssetKind::Known(one.pointer) ? FindClassByPointer(one.pointer) : nullptr;
    if (!wanted || (!IsNode(*wanted) && (!IsComponent(*wanted) || !wanted->make))) return;
    if (!wanted->platform && Elsewhere(*wanted)) return;
    to.push_back(several ? Several(*wanted, path, count ? count : 4) : Make(*wanted, path));
}
Pieces Drafter::PiecesOf(const ClassInfo& type, std::span<const ClassInfo* const> pages, const ClassInfo* beyond) {
    Pieces pieces;
    std::unique_ptr<Object> object(type.make());
    m_inside.push_back(&type);
    EachField(type, object.get(), [&](const NamedField& field) {
        if (!field.optional && !(beyond && beyond->Is(*field.owner))) Collect(field, std::string(field.name), pieces);
    });
    for (const ClassInfo* page : pages) pieces.push_back(Make(*page, ""));
    m_inside.pop_back();
    PutTogether(pieces);
    return pieces;
}

Piece Drafter::Make(const ClassInfo& type, const std::string& path) {
    Words words = WordsIn(path.empty() ? type.name : path.substr(path.rfind('.') + 1));
    Piece piece{.field = path, .type = &type, .words = TellingWords(words), .part = m_look->For(type, words)};
    piece.says = Spoken(path, piece.IsPressed() ? 11 : 8);
    if (!piece.part && !type.platform) FillSmall(piece);
    else if (!piece.part) piece.fills = !piece.Is<LoopList>();
    else {
        piece.size = piece.part->size, piece.lies = piece.part->lies;
        if (type.platform || piece.part->type == type.name) return piece;
        piece.inside = PiecesOf(type, {}, FindClass(piece.part->type));  // only fields that the part's class lacks
        PlaceInColumn(piece.inside, piece.size.x);
    }
    return piece;
}
static void NumberButtons(Pieces& pieces, std::size_t number) {  // for tabs, which often have no names
    for (Piece& piece : pieces)
        if (piece.Is<Button>() && piece.says.empty()) piece.says = std::to_string(number);
}
Piece Drafter::Several(const ClassInfo& type, const std::string& path, std::size_t count) {
    Piece one = Make(type, path), all{.words = one.words};
    if (one.size == Vec2(0)) one.size = Vec2(130);  // space for content that is added at run time
    one.fills = one.lies = false;
    all.inside.resize(count, one);
    for (std::size_t i = 0; i < count; ++i) NumberButtons(all.inside[i].inside, i + 1);
    float columns = std::min(static_cast<float>(count), one.size.x > 150 ? 4.0F : 8.0F);
    all.size = PlaceInLines(all.inside, columns * (one.size.x + kGap) - kGap);
    return all;
}

// ---- Cells and tabs: pictures, texts and buttons in a column
// Lets a button without a name of its own cover the whole cell.
void Drafter::Spread(Pieces& buttons) const {
    for (Piece& button : buttons)
        if (button.Is<Button>() && button.words.empty() && button.caption.empty())
            button.part = m_look->For(*button.type, {"select"}), button.lies = true;
}
// Puts all other pieces into the root node, such as "mWinObj", by which the client shows and hides the whole part.
static void PutIntoRoot(Pieces& pieces) {
    Pieces roots = Take(pieces, [](const Piece& p) { return IsNode(*p.type) && p.fills && p.words.empty(); });
    if (!roots.empty()) roots[0].inside = std::exchange(pieces, {});
    Append(pieces, std::move(roots));
}
static Pieces& Inside(Piece& part) {
    bool root = !part.inside.empty() && part.inside[0].fills && !part.inside[0].inside.empty();
    return root ? part.inside[0].inside : part.inside;
}
// Arranges the pieces of a small part. A part with a list, a close button or more than nine pieces is a panel: its size and the
// positions within are determined later, by FillLarge.
void Drafter::FillSmall(Piece& piece) {
    Pieces all = PiecesOf(*piece.type);
    auto standing = std::count_if(all.begin(), all.end(), Stands);
    if (standing <= 9 && !Any(all, [](const Piece& p) { return p.Stretches() || p.Closes(); })) {
        piece.fills = standing == 0;
        Pieces buttons = Take(all, IsPressed), texts = Take(all, IsText);
        if (Any(all, Stands)) Spread(buttons);
        else if (!buttons.empty() && buttons[0].caption.empty() && !texts.empty()) {
            buttons[0].caption = texts[0].field;
            texts.erase(texts.begin());
        }
        if (!texts.empty()) all.push_back(TextBlock(std::move(texts), 9));
        Append(all, std::move(buttons));
        piece.size = PlaceInColumn(all, standing > 1 ? 150 : 2000);
    }
    PutIntoRoot(all);
    piece.inside = std::move(all);
}

// ---- Windows and panels: tabs at the top, large pieces on the left, the rest on a card, buttons at the bottom
static bool HasOnlyButtons(const Piece& piece) {
    if (piece.IsPressed() || (piece.inside.empty() && !piece.Stands())) return true;
    return !piece.part && !piece.inside.empty() && std::all_of(piece.inside.begin(), piece.inside.end(), HasOnlyButtons);
}
static bool IsTabs(const Piece& piece) {
    return piece.Stands() &&
           (piece.Is<Toggle>() || (!piece.Is<Button>() && piece.size.x > piece.size.y && HasOnlyButtons(piece)));
}
static bool IsUnseen(const Piece& piece) {
    return IsNode(*piece.type) && !piece.part && std::all_of(piece.inside.begin(), piece.inside.end(), IsUnseen);
}

// Marks the pages: large pieces that are named like a tab, or all panels if one is called "mMainWin". All but the first are
// hidden. In a panel only the root node is hidden, since the panel itself has to stay active.
static void FindPages(Pieces& large, const Pieces& tabs) {
    auto isPanel = [](const Piece& p) { return !p.type->platform; };
    bool main = Any(large, [&](const Piece& p) { return isPanel(p) && Has(p.words, "main"); });
    int count = 0;
    for (Piece& piece : large) {
        bool named = Any(tabs, [&](const Piece& tab) { return piece.Shares(tab); });
        bool hides = !isPanel(piece) || &Inside(piece) != &piece.inside;
        if (!hides || !(named || (main && isPanel(piece)))) continue;
        piece.page = ++count;
        if (count > 1) (isPanel(piece) ? piece.inside[0] : piece).off = true;
    }
}
void Drafter::FillSideBySide(Pieces& large, Free& free, float others) const {
    auto share = [](Piece& piece) { return piece.page > 1 ? 0 : 10 + static_cast<float>(Inside(piece).size()); };
    float all = others;
    for (Piece& piece : large) all += share(piece);
    const Piece* page = nullptr;
    for (Piece& piece : large) {
        if (piece.page > 1) piece.size = page->size, piece.at = page->at;
        else {
            float width = free.box.width * share(piece) / all;
            all -= share(piece);
            piece.size = {width - (all > 0 ? kGap : 0), free.box.height};
            piece.at = {free.box.left + piece.size.x / 2, free.box.top - free.box.height / 2};
            free.box.left += width, free.box.width -= width;
        }
        if (piece.page == 1) page = &piece;
        if (!piece.inside.empty()) free.scale = std::min(free.scale, FillLarge(Inside(piece), piece.size));
    }
}
// Long texts share the space that the other pieces leave: two are placed side by side, more of them in a column.
static float FillCard(Piece& card, Pieces longTexts) {
    Sheet box = Sheet::Of(card.size, 20);
    if (longTexts.empty()) return PlaceInLines(card.inside, box);
    float above = std::min(PlaceInLines(card.inside, box.width).y, box.height * 0.6F);
    float scale = PlaceInLines(card.inside, {box.left, box.top, box.width, above});
    Vec2 way = longTexts.size() == 2 ? Vec2(1, 0) : Vec2(0, 1), step(box.width, box.height - above - kGap);
    step /= Vec2(1) + way * static_cast<float>(longTexts.size() - 1);
    Vec2 place(box.left, box.top - above - kGap);
    for (Piece& text : longTexts) {
        text.size = step - Vec2(kGap);
        text.at = place + step * Vec2(0.5F, -0.5F);
        place += step * way * Vec2(1, -1);
    }
    Append(card.inside, std::move(longTexts));
    return scale;
}
static Piece InColumns(Pieces texts, float width) {
    float columns = std::max(1.0F, std::floor(width / 190)), lines = std::ceil(static_cast<float>(texts.size()) / columns);
    return TextBlock(std::move(texts), static_cast<std::size_t>(lines));
}
// Returns the smallest scale that was needed.
float Drafter::FillLarge(Pieces& pieces, Vec2 size) const {
    Pieces large = Take(pieces, Stretches), tabs = Take(pieces, IsTabs), buttons = Take(pieces, IsPressed);
    Pieces texts = Take(pieces, IsShortText), longTexts = Take(pieces, IsText), rest = Take(pieces, Stands);
    Pieces over = Take(pieces, [](const Piece& p) { return p.lies; });
    Free free{Sheet::Of(size)};
    FindPages(large, tabs);
    free.PutAbove(tabs, 76);
    free.PutBelow(buttons, std::min(160.0F, PlaceInLines(buttons, size.x).y));

    PutTextsBeside(rest, texts);
    if (!texts.empty()) {
        Pieces block{InColumns(std::move(texts), free.box.width * (large.empty() ? 1 : 0.6F))};
        if (rest.empty() && longTexts.empty() && !large.empty()) {
            free.PutAbove(block, block[0].size.y);
            Append(pieces, std::move(block));
        } else rest.insert(std::find_if(rest.begin(), rest.end(), IsUnseen), std::move(block[0]));
    }
    auto others = static_cast<float>(rest.size() + longTexts.size());
    FillSideBySide(large, free, others > 0 ? 8 + others : 0);
    if (others > 0) {
        const Sheet& box = free.box;
        Piece card{.part = m_look->Named("Part"), .inside = std::move(rest), .size = {box.width, box.height}};
        card.at = {box.left + box.width / 2, box.top - box.height / 2};
        free.scale = std::min(free.scale, FillCard(card, std::move(longTexts)));
        pieces.push_back(std::move(card));
    }
    for (Pieces* more : {&large, &tabs, &buttons, &over}) Append(pieces, std::move(*more));
    return free.scale;
}

// ---- Whole templates
static void PutOnPlate(Pieces& pieces, const Look::Part* plate, const ClassInfo& window) {
    Piece* title = nullptr;
    for (Piece& piece : pieces)
        if (piece.Is<Text>() && Has(piece.words, "title") && (!title || piece.words.size() < title->words.size())) title = &piece;
    if (title && plate)
        *title = {.part = plate, .caption = title->field, .says = Spoken(window.name, 16), .size = plate->size, .lies = true};
}
// If the window has no close button of its own, that of its panel, or of each page, is moved to the window's corner.
static void RaiseClose(Piece& window) {
    auto closes = [](const Piece& p) { return p.Closes(); };
    if (Any(window.inside, closes)) return;
    for (Piece& panel : window.inside)
        for (Piece& button : Inside(panel)) {
            if (!closes(button)) continue;
            button.lies = false;
            button.at = window.size / 2.0F - Vec2(20) - panel.at;
            if (!panel.page) return;
        }
}
Piece Drafter::Window(const std::vector<const ClassInfo*>& classes) {
    const ClassInfo& type = *classes[0];
    if (!m_look->IsWindow(type)) return Part(type, Vec2(0));
    Pieces pieces = PiecesOf(type, std::span(classes).subspan(1));
    PutOnPlate(pieces, m_look->Named("Title"), type);
    Piece window{.type = &type, .part = m_look->Named("Window")};
    for (float share : {0.5F, 0.7F, 1.0F}) {  // the smallest size in which everything fits
        if (share < 1 && Any(pieces, Stretches)) continue;
        window.inside = pieces;
        window.size = window.part->size * share;
        if (FillLarge(window.inside, window.size - Vec2(70, 110)) == 1) break;
    }
    RaiseClose(window);
    return window;
}
Piece Drafter::Part(const ClassInfo& type, Vec2 size) {
    Piece part = Make(type, "");
    if (part.Stretches()) FillLarge(Inside(part), part.size = glm::max(size, Vec2(400, 300)));
    return part;
}
Piece Drafter::Row(const ClassInfo& type, int cells, float width) {
    if (width < 100) width = 400;  // a horizontal list has no width before it has rows
    if (cells || m_look->For(type, {})) {
        Piece line{.inside = {cells ? Several(type, "", static_cast<std::size_t>(cells)) : Make(type, "")}};
        line.size = PlaceInLines(line.inside, width) + Vec2(0, 10);
        PlaceInLines(line.inside, Sheet::Of(line.size), true);
        return line;
    }
    Piece card{.part = m_look->Named("Part"), .inside = PiecesOf(type)};
    Pieces buttons = Take(card.inside, IsPressed), texts = Take(card.inside, IsText);
    if (!texts.empty()) card.inside.push_back(TextBlock(std::move(texts), 2));
    Spread(buttons);
    Append(card.inside, std::move(buttons));
    card.size = PlaceInLines(card.inside, width - 30) + Vec2(24);
    Vec2 size(width, card.size.y + 8);
    return {.type = &type, .inside = {std::move(card)}, .size = size};
}

template <class Make>
static std::string Draft(Node* above, Make make) {
    auto look = Look::Find();
    return look ? WriteTemplate(make(Drafter(look, above))) : "";
}
std::string DraftWindow(const std::vector<const ClassInfo*>& classes) {
    return Draft(nullptr, [&](Drafter d) { return d.Window(classes); });
}
std::string DraftPart(const ClassInfo& type, Vec2 size, Node* above) {
    return Draft(above, [&](Drafter d) { return d.Part(type, size); });
}
std::string DraftRow(const ClassInfo& type, int cells, float width, Node* above) {
    return Draft(above, [&](Drafter d) { return d.Row(type, cells, width); });
}
