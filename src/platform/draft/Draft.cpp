#include "platform/draft/Draft.h"

#include "platform/assets/AssetKind.h"
#include "platform/assets/FieldPath.h"
#include "platform/draft/Piece.h"
#include "platform/ui/LoopList.h"

namespace {
struct FreeSpace {  // of a panel
    Area box;
    float scale = 1;  // the smallest scale that was needed so far

    void AddAtTop(Pieces& line, float height) {
        if (line.empty()) return;
        scale = std::min(scale, PlaceInLines(line, {box.left, box.top, box.width, height}));
        box.top -= height + kGap;
        box.height -= height + kGap;
    }

    void AddAtBottom(Pieces& line, float height) {
        if (line.empty()) return;
        scale = std::min(scale, PlaceInLines(line, {box.left, box.top - box.height + height, box.width, height}, true));
        box.height -= height + kGap;
    }
};

class Drafter {
public:
    Drafter(std::shared_ptr<const DraftParts> parts, Node* above) : m_parts(std::move(parts)), m_above(above) {}
    Piece Window(const std::vector<const ClassInfo*>& classes);
    Piece Part(const ClassInfo& type, Vec2 size);
    Piece Row(const ClassInfo& type, int cells, float width);

private:
    Pieces PiecesOf(const ClassInfo& type, std::span<const ClassInfo* const> pages = {}, const ClassInfo* beyond = nullptr);
    void Collect(const Field& field, const std::string& path, Pieces& to);
    bool IsSkipped(const ClassInfo& type) const;
    Piece Make(const ClassInfo& type, const std::string& path);
    Piece MakeSeveral(const ClassInfo& type, const std::string& path, std::size_t count);

    void CoverCell(Pieces& buttons) const;
    void FillSmall(Piece& piece);
    float FillLarge(Pieces& pieces, Vec2 size) const;
    void FillSideBySide(Pieces& large, FreeSpace& free, float others) const;

    std::shared_ptr<const DraftParts> m_parts;
    Node* m_above;
    std::vector<const ClassInfo*> m_drafted;  // the classes that are being drafted
};
}  // namespace

static bool TakesSpace(const Piece& piece) { return piece.TakesSpace(); }
static bool Stretches(const Piece& piece) { return piece.Stretches(); }
static bool IsText(const Piece& piece) { return piece.TakesSpace() && piece.Is<Text>(); }
static bool IsShortText(const Piece& piece) { return IsText(piece) && piece.size.y < 60; }
static bool IsClickable(const Piece& piece) { return piece.TakesSpace() && piece.IsClickable(); }

// ---- The pieces of a class
// Returns true if a field of this class gets no piece: such an object exists above, as for a cell's window, or the class is
// itself a window.
bool Drafter::IsSkipped(const ClassInfo& type) const {
    return m_parts->IsWindow(type) || FindAbove(m_above, {}, type) ||
           std::any_of(m_drafted.begin(), m_drafted.end(), [&](const ClassInfo* c) { return c->Is(type); });
}

void Drafter::Collect(const Field& field, const std::string& path, Pieces& to) {
    const Type& type = *field.type;
    if (type.kind == Type::Record)
        return EachField(*type.record, field.address, [&](const NamedField& member) {
            if (!member.optional) Collect(member, path + "." + std::string(member.name), to);
        });
    bool several = type.kind == Type::Array || type.kind == Type::List;
    const Type& itemType = several ? *type.item : type;
    std::size_t count = 0;
    auto* first = several ? static_cast<std::byte*>(type.items(field.address, count)) : nullptr;
    if (itemType.kind == Type::Record) {
        for (std::size_t i = 0; i < count; ++i)
            Collect({first + i * itemType.size, &itemType}, path + "[" + std::to_string(i) + "]", to);
        return;
    }
    const ClassInfo* wanted =
        itemType.kind == Type::Handle && !AssetKind::Known(itemType.pointer) ? FindClassByPointer(itemType.pointer) : nullptr;
    if (!wanted || (!IsNode(*wanted) && (!IsComponent(*wanted) || !wanted->make))) return;
    if (!wanted->platform && IsSkipped(*wanted)) return;
    to.push_back(several ? MakeSeveral(*wanted, path, count ? count : 4) : Make(*wanted, path));
}

Pieces Drafter::PiecesOf(const ClassInfo& type, std::span<const ClassInfo* const> pages, const ClassInfo* beyond) {
    Pieces pieces;
    std::unique_ptr<Object> object(type.make());
    m_drafted.push_back(&type);
    EachField(type, object.get(), [&](const NamedField& field) {
        if (!field.optional && !(beyond && beyond->Is(*field.owner))) Collect(field, std::string(field.name), pieces);
    });
    for (const ClassInfo* page : pages) pieces.push_back(Make(*page, ""));
    m_drafted.pop_back();
    GroupPieces(pieces);
    return pieces;
}

Piece Drafter::Make(const ClassInfo& type, const std::string& path) {
    Words words = WordsIn(path.empty() ? type.name : path.substr(path.rfind('.') + 1));
    Piece piece{.field = path, .type = &type, .words = DistinctiveWords(words), .part = m_parts->PartFor(type, words)};
    piece.placeholder = ReadableName(path, piece.IsClickable() ? 11 : 8);
    if (!piece.part && !type.platform) FillSmall(piece);
    else if (!piece.part) piece.fillsParent = !piece.Is<LoopList>();
    else {
        piece.size = piece.part->size;
        piece.isOverlay = piece.part->hasAnchor;
        if (type.platform || piece.part->type == type.name) return piece;
        piece.children = PiecesOf(type, {}, FindClass(piece.part->type));  // only fields that the part's class lacks
        PlaceInColumn(piece.children, piece.size.x);
    }
    return piece;
}

static void NumberButtons(Pieces& pieces, std::size_t number) {  // for tabs, which often have no names
    for (Piece& piece : pieces)
        if (piece.Is<Button>() && piece.placeholder.empty()) piece.placeholder = std::to_string(number);
}

Piece Drafter::MakeSeveral(const ClassInfo& type, const std::string& path, std::size_t count) {
    Piece item = Make(type, path), all{.words = item.words};
    if (item.size == Vec2(0)) item.size = Vec2(130);  // space for content that is added at run time
    item.fillsParent = item.isOverlay = false;
    all.children.resize(count, item);
    for (std::size_t i = 0; i < count; ++i) NumberButtons(all.children[i].children, i + 1);
    float columns = std::min(static_cast<float>(count), item.size.x > 150 ? 4.0F : 8.0F);
    all.size = PlaceInLines(all.children, columns * (item.size.x + kGap) - kGap);
    return all;
}

// ---- Cells and tabs: pictures, texts and buttons in a column
// Lets a button without a name of its own cover the whole cell.
void Drafter::CoverCell(Pieces& buttons) const {
    for (Piece& button : buttons)
        if (button.Is<Button>() && button.words.empty() && button.captionField.empty()) {
            button.part = m_parts->PartFor(*button.type, {"select"});
            button.isOverlay = true;
        }
}

// Puts all other pieces into the root node, such as "mWinObj", by which the client shows and hides the whole part.
static void MoveIntoRoot(Pieces& pieces) {
    Pieces roots = Extract(pieces, [](const Piece& p) { return IsNode(*p.type) && p.fillsParent && p.words.empty(); });
    if (!roots.empty()) roots[0].children = std::exchange(pieces, {});
    Append(pieces, std::move(roots));
}

static Pieces& ContentOf(Piece& part) {
    bool root = !part.children.empty() && part.children[0].fillsParent && !part.children[0].children.empty();
    return root ? part.children[0].children : part.children;
}

// Arranges the pieces of a small part. A part with a list, a close button or more than nine pieces is a panel: its size and the
// positions within are determined later, by FillLarge.
void Drafter::FillSmall(Piece& piece) {
    Pieces all = PiecesOf(*piece.type);
    auto count = std::count_if(all.begin(), all.end(), TakesSpace);
    if (count <= 9 && !Any(all, [](const Piece& p) { return p.Stretches() || p.IsCloseButton(); })) {
        piece.fillsParent = count == 0;
        Pieces buttons = Extract(all, IsClickable), texts = Extract(all, IsText);
        if (Any(all, TakesSpace)) CoverCell(buttons);
        else if (!buttons.empty() && buttons[0].captionField.empty() && !texts.empty()) {
            buttons[0].captionField = texts[0].field;
            texts.erase(texts.begin());
        }
        if (!texts.empty()) all.push_back(TextBlock(std::move(texts), 9));
        Append(all, std::move(buttons));
        piece.size = PlaceInColumn(all, count > 1 ? 150 : 2000);
    }
    MoveIntoRoot(all);
    piece.children = std::move(all);
}

// ---- Windows and panels: tabs at the top, large pieces on the left, the rest on a card, buttons at the bottom
static bool HasOnlyButtons(const Piece& piece) {
    if (piece.IsClickable() || (piece.children.empty() && !piece.TakesSpace())) return true;
    return !piece.part && !piece.children.empty() && std::all_of(piece.children.begin(), piece.children.end(), HasOnlyButtons);
}

static bool IsTabs(const Piece& piece) {
    return piece.TakesSpace() &&
           (piece.Is<Toggle>() || (!piece.Is<Button>() && piece.size.x > piece.size.y && HasOnlyButtons(piece)));
}

static bool IsInvisible(const Piece& piece) {
    return IsNode(*piece.type) && !piece.part && std::all_of(piece.children.begin(), piece.children.end(), IsInvisible);
}

// Marks the pages: large pieces that are named like a tab, or all panels if one is called "mMainWin". All but the first are
// hidden. In a panel only the root node is hidden, since the panel itself has to stay active.
static void FindPages(Pieces& large, const Pieces& tabs) {
    auto isPanel = [](const Piece& p) { return !p.type->platform; };
    bool main = Any(large, [&](const Piece& p) { return isPanel(p) && Has(p.words, "main"); });
    int count = 0;
    for (Piece& piece : large) {
        bool named = Any(tabs, [&](const Piece& tab) { return piece.SharesWord(tab); });
        bool hides = !isPanel(piece) || &ContentOf(piece) != &piece.children;
        if (!hides || !(named || (main && isPanel(piece)))) continue;
        piece.page = ++count;
        if (count > 1) (isPanel(piece) ? piece.children[0] : piece).isInactive = true;
    }
}

void Drafter::FillSideBySide(Pieces& large, FreeSpace& free, float others) const {
    auto share = [](Piece& piece) { return piece.page > 1 ? 0 : 10 + static_cast<float>(ContentOf(piece).size()); };
    float all = others;
    for (Piece& piece : large) all += share(piece);
    const Piece* page = nullptr;
    for (Piece& piece : large) {
        if (piece.page > 1) {
            piece.size = page->size;
            piece.at = page->at;
        } else {
            float width = free.box.width * share(piece) / all;
            all -= share(piece);
            piece.size = {width - (all > 0 ? kGap : 0), free.box.height};
            piece.at = {free.box.left + piece.size.x / 2, free.box.top - free.box.height / 2};
            free.box.left += width;
            free.box.width -= width;
        }
        if (piece.page == 1) page = &piece;
        if (!piece.children.empty()) free.scale = std::min(free.scale, FillLarge(ContentOf(piece), piece.size));
    }
}

// Long texts share the space that the other pieces leave: two are placed side by side, more of them in a column.
static float FillCard(Piece& card, Pieces longTexts) {
    Area box = Area::Of(card.size, 20);
    if (longTexts.empty()) return PlaceInLines(card.children, box);
    float above = std::min(PlaceInLines(card.children, box.width).y, box.height * 0.6F);
    float scale = PlaceInLines(card.children, {box.left, box.top, box.width, above});
    Vec2 direction = longTexts.size() == 2 ? Vec2(1, 0) : Vec2(0, 1), step(box.width, box.height - above - kGap);
    step /= Vec2(1) + direction * static_cast<float>(longTexts.size() - 1);
    Vec2 corner(box.left, box.top - above - kGap);
    for (Piece& text : longTexts) {
        text.size = step - Vec2(kGap);
        text.at = corner + step * Vec2(0.5F, -0.5F);
        corner += step * direction * Vec2(1, -1);
    }
    Append(card.children, std::move(longTexts));
    return scale;
}

static Piece InColumns(Pieces texts, float width) {
    float columns = std::max(1.0F, std::floor(width / 190)), lines = std::ceil(static_cast<float>(texts.size()) / columns);
    return TextBlock(std::move(texts), static_cast<std::size_t>(lines));
}

// Returns the smallest scale that was needed.
float Drafter::FillLarge(Pieces& pieces, Vec2 size) const {
    Pieces large = Extract(pieces, Stretches), tabs = Extract(pieces, IsTabs), buttons = Extract(pieces, IsClickable);
    Pieces texts = Extract(pieces, IsShortText), longTexts = Extract(pieces, IsText), rest = Extract(pieces, TakesSpace);
    Pieces over = Extract(pieces, [](const Piece& p) { return p.isOverlay; });
    FreeSpace free{Area::Of(size)};
    FindPages(large, tabs);
    free.AddAtTop(tabs, 76);
    free.AddAtBottom(buttons, std::min(160.0F, PlaceInLines(buttons, size.x).y));

    GroupTextsWithPictures(rest, texts);
    if (!texts.empty()) {
        Pieces block{InColumns(std::move(texts), free.box.width * (large.empty() ? 1 : 0.6F))};
        if (rest.empty() && longTexts.empty() && !large.empty()) {
            free.AddAtTop(block, block[0].size.y);
            Append(pieces, std::move(block));
        } else rest.insert(std::find_if(rest.begin(), rest.end(), IsInvisible), std::move(block[0]));
    }
    auto others = static_cast<float>(rest.size() + longTexts.size());
    FillSideBySide(large, free, others > 0 ? 8 + others : 0);
    if (others > 0) {
        const Area& box = free.box;
        Piece card{.part = m_parts->PartNamed("Part"), .children = std::move(rest), .size = {box.width, box.height}};
        card.at = {box.left + box.width / 2, box.top - box.height / 2};
        free.scale = std::min(free.scale, FillCard(card, std::move(longTexts)));
        pieces.push_back(std::move(card));
    }
    for (Pieces* more : {&large, &tabs, &buttons, &over}) Append(pieces, std::move(*more));
    return free.scale;
}

// ---- Whole templates
static void SetTitle(Pieces& pieces, const DraftParts::Part* titlePart, const ClassInfo& window) {
    Piece* title = nullptr;
    for (Piece& piece : pieces)
        if (piece.Is<Text>() && Has(piece.words, "title") && (!title || piece.words.size() < title->words.size())) title = &piece;
    if (title && titlePart)
        *title = {.part = titlePart,
                  .captionField = title->field,
                  .placeholder = ReadableName(window.name, 16),
                  .size = titlePart->size,
                  .isOverlay = true};
}

// If the window has no close button of its own, that of its panel, or of each page, is moved to the window's corner.
static void MoveCloseButton(Piece& window) {
    auto closes = [](const Piece& p) { return p.IsCloseButton(); };
    if (Any(window.children, closes)) return;
    for (Piece& panel : window.children)
        for (Piece& button : ContentOf(panel)) {
            if (!closes(button)) continue;
            button.isOverlay = false;
            button.at = window.size / 2.0F - Vec2(20) - panel.at;
            if (!panel.page) return;
        }
}

Piece Drafter::Window(const std::vector<const ClassInfo*>& classes) {
    const ClassInfo& type = *classes[0];
    if (!m_parts->IsWindow(type)) return Part(type, Vec2(0));
    Pieces pieces = PiecesOf(type, std::span(classes).subspan(1));
    SetTitle(pieces, m_parts->PartNamed("Title"), type);
    Piece window{.type = &type, .part = m_parts->PartNamed("Window")};
    for (float share : {0.5F, 0.7F, 1.0F}) {  // the smallest size in which everything fits
        if (share < 1 && Any(pieces, Stretches)) continue;
        window.children = pieces;
        window.size = window.part->size * share;
        if (FillLarge(window.children, window.size - Vec2(70, 110)) == 1) break;
    }
    MoveCloseButton(window);
    return window;
}

Piece Drafter::Part(const ClassInfo& type, Vec2 size) {
    Piece part = Make(type, "");
    if (part.Stretches()) {
        part.size = glm::max(size, Vec2(400, 300));
        FillLarge(ContentOf(part), part.size);
    }
    return part;
}

Piece Drafter::Row(const ClassInfo& type, int cells, float width) {
    if (width < 100) width = 400;  // a horizontal list has no width before it has rows
    if (cells || m_parts->PartFor(type, {})) {
        Piece line{.children = {cells ? MakeSeveral(type, "", static_cast<std::size_t>(cells)) : Make(type, "")}};
        line.size = PlaceInLines(line.children, width) + Vec2(0, 10);
        PlaceInLines(line.children, Area::Of(line.size), true);
        return line;
    }
    Piece card{.part = m_parts->PartNamed("Part"), .children = PiecesOf(type)};
    Pieces buttons = Extract(card.children, IsClickable), texts = Extract(card.children, IsText);
    if (!texts.empty()) card.children.push_back(TextBlock(std::move(texts), 2));
    CoverCell(buttons);
    Append(card.children, std::move(buttons));
    card.size = PlaceInLines(card.children, width - 30) + Vec2(24);
    Vec2 size(width, card.size.y + 8);
    return {.type = &type, .children = {std::move(card)}, .size = size};
}

template <class Make>
static std::string Draft(Node* above, Make make) {
    auto parts = DraftParts::Find();
    return parts ? WriteTemplate(make(Drafter(parts, above))) : "";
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
