#include "platform/draft/Draft.h"

#include "platform/assets/AssetKind.h"
#include "platform/assets/FieldPath.h"
#include "platform/draft/Piece.h"
#include "platform/ui/LoopList.h"

constexpr std::size_t kMaxPiecesOfCell = 9;  // a part with more pieces is laid out as a panel
constexpr float kCellWidth = 150;
constexpr float kTabsHeight = 76;
constexpr float kMaxButtonsHeight = 160;
constexpr float kTextColumnWidth = 190;
constexpr Vec2 kWindowFrame(70, 110);  // the space that a window's border and title take
constexpr Vec2 kMinPanelSize(400, 300);
constexpr float kListWidth = 400;  // of a horizontal list, which has no width before it has rows

// The most letters in the generated texts.
constexpr std::size_t kMaxTitle = 16, kMaxCaption = 11, kMaxText = 8;

// Large pieces share the width of a panel by the numbers of their own pieces, to which these are added.
constexpr float kPanelWeight = 10, kCardWeight = 8;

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
    void FillSideBySide(Pieces& large, FreeSpace& free, float cardWeight) const;

    std::shared_ptr<const DraftParts> m_parts;
    Node* m_above;
    std::vector<const ClassInfo*> m_drafted;  // the classes that are being drafted
};
}  // namespace

static bool TakesSpace(const Piece& piece) { return piece.TakesSpace(); }
static bool Stretches(const Piece& piece) { return piece.Stretches(); }
static bool IsText(const Piece& piece) { return piece.TakesSpace() && piece.Is<Text>(); }
static bool IsShortText(const Piece& piece) { return IsText(piece) && piece.size.y < 60; }  // one line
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
    constexpr std::size_t kDefaultCount = 4;  // for lists, which are still empty
    if (several) to.push_back(MakeSeveral(*wanted, path, count > 0 ? count : kDefaultCount));
    else to.push_back(Make(*wanted, path));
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
    piece.placeholder = ReadableName(path, piece.IsClickable() ? kMaxCaption : kMaxText);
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
    constexpr Vec2 kEmptyItem(130);  // space for content that is added at run time
    Piece item = Make(type, path);
    Piece all{.words = item.words};
    if (item.size == Vec2(0)) item.size = kEmptyItem;
    item.fillsParent = item.isOverlay = false;
    all.children.resize(count, item);
    for (std::size_t i = 0; i < count; ++i) NumberButtons(all.children[i].children, i + 1);
    const float maxColumns = item.size.x > kCellWidth ? 4 : 8;
    const float columns = std::min(static_cast<float>(count), maxColumns);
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
    const auto count = static_cast<std::size_t>(std::count_if(all.begin(), all.end(), TakesSpace));
    const bool isPanel = count > kMaxPiecesOfCell || Any(all, [](const Piece& p) { return p.Stretches() || p.IsCloseButton(); });
    if (!isPanel) {
        piece.fillsParent = count == 0;
        Pieces buttons = Extract(all, IsClickable);
        Pieces texts = Extract(all, IsText);
        if (Any(all, TakesSpace)) CoverCell(buttons);
        else if (!buttons.empty() && buttons[0].captionField.empty() && !texts.empty()) {
            buttons[0].captionField = texts[0].field;
            texts.erase(texts.begin());
        }
        if (!texts.empty()) all.push_back(TextBlock(std::move(texts), kMaxPiecesOfCell));
        Append(all, std::move(buttons));
        constexpr float kAnyWidth = 2000;  // a single piece keeps its size
        piece.size = PlaceInColumn(all, count > 1 ? kCellWidth : kAnyWidth);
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

// Places large pieces from left to right; all pages take the place of the first one. `cardWeight`: of the card that takes the
// rest of the space; 0 if there is none.
void Drafter::FillSideBySide(Pieces& large, FreeSpace& free, float cardWeight) const {
    auto weightOf = [](Piece& piece) { return piece.page > 1 ? 0 : kPanelWeight + static_cast<float>(ContentOf(piece).size()); };
    float weightLeft = cardWeight;
    for (Piece& piece : large) weightLeft += weightOf(piece);
    const Piece* firstPage = nullptr;
    for (Piece& piece : large) {
        if (piece.page > 1) {
            piece.size = firstPage->size;
            piece.at = firstPage->at;
        } else {
            const float width = free.box.width * weightOf(piece) / weightLeft;
            weightLeft -= weightOf(piece);
            piece.size = {width - (weightLeft > 0 ? kGap : 0), free.box.height};
            piece.at = {free.box.left + piece.size.x / 2, free.box.top - free.box.height / 2};
            free.box.left += width;
            free.box.width -= width;
        }
        if (piece.page == 1) firstPage = &piece;
        if (!piece.children.empty()) free.scale = std::min(free.scale, FillLarge(ContentOf(piece), piece.size));
    }
}

// Long texts share the space that the other pieces leave: two are placed side by side, more of them in a column.
static float FillCard(Piece& card, Pieces longTexts) {
    constexpr float kMargin = 20, kMaxShareAbove = 0.6F;
    const Area box = Area::Of(card.size, kMargin);
    if (longTexts.empty()) return PlaceInLines(card.children, box);
    const float above = std::min(PlaceInLines(card.children, box.width).y, box.height * kMaxShareAbove);
    const float scale = PlaceInLines(card.children, {box.left, box.top, box.width, above});
    const Vec2 direction = longTexts.size() == 2 ? Vec2(1, 0) : Vec2(0, 1);
    Vec2 space(box.width, box.height - above - kGap);  // for each text
    space /= Vec2(1) + direction * static_cast<float>(longTexts.size() - 1);
    Vec2 corner(box.left, box.top - above - kGap);
    for (Piece& text : longTexts) {
        text.size = space - Vec2(kGap);
        text.at = corner + space * Vec2(0.5F, -0.5F);
        corner += space * direction * Vec2(1, -1);
    }
    Append(card.children, std::move(longTexts));
    return scale;
}

static Piece InColumns(Pieces texts, float width) {
    const float columns = std::max(1.0F, std::floor(width / kTextColumnWidth));
    const float lines = std::ceil(static_cast<float>(texts.size()) / columns);
    return TextBlock(std::move(texts), static_cast<std::size_t>(lines));
}

// Returns the smallest scale that was needed.
float Drafter::FillLarge(Pieces& pieces, Vec2 size) const {
    // Each line takes its pieces from those that are left.
    Pieces large = Extract(pieces, Stretches);
    Pieces tabs = Extract(pieces, IsTabs);
    Pieces buttons = Extract(pieces, IsClickable);
    Pieces texts = Extract(pieces, IsShortText);
    Pieces longTexts = Extract(pieces, IsText);
    Pieces rest = Extract(pieces, TakesSpace);
    Pieces overlays = Extract(pieces, [](const Piece& p) { return p.isOverlay; });

    FreeSpace free{Area::Of(size)};
    FindPages(large, tabs);
    free.AddAtTop(tabs, kTabsHeight);
    free.AddAtBottom(buttons, std::min(kMaxButtonsHeight, PlaceInLines(buttons, size.x).y));

    GroupTextsWithPictures(rest, texts);
    if (!texts.empty()) {
        Pieces block{InColumns(std::move(texts), free.box.width * (large.empty() ? 1 : 0.6F))};
        if (rest.empty() && longTexts.empty() && !large.empty()) {
            free.AddAtTop(block, block[0].size.y);
            Append(pieces, std::move(block));
        } else rest.insert(std::find_if(rest.begin(), rest.end(), IsInvisible), std::move(block[0]));
    }

    const std::size_t others = rest.size() + longTexts.size();
    FillSideBySide(large, free, others > 0 ? kCardWeight + static_cast<float>(others) : 0);
    if (others > 0) {
        const Area& box = free.box;
        Piece card{.part = m_parts->PartNamed("Part"), .children = std::move(rest), .size = {box.width, box.height}};
        card.at = {box.left + box.width / 2, box.top - box.height / 2};
        free.scale = std::min(free.scale, FillCard(card, std::move(longTexts)));
        pieces.push_back(std::move(card));
    }
    for (Pieces* more : {&large, &tabs, &buttons, &overlays}) Append(pieces, std::move(*more));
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
                  .placeholder = ReadableName(window.name, kMaxTitle),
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
        if (FillLarge(window.children, window.size - kWindowFrame) == 1) break;
    }
    MoveCloseButton(window);
    return window;
}

Piece Drafter::Part(const ClassInfo& type, Vec2 size) {
    Piece part = Make(type, "");
    if (part.Stretches()) {
        part.size = glm::max(size, kMinPanelSize);
        FillLarge(ContentOf(part), part.size);
    }
    return part;
}

Piece Drafter::Row(const ClassInfo& type, int cells, float width) {
    constexpr float kMinWidth = 100;
    if (width < kMinWidth) width = kListWidth;
    if (cells || m_parts->PartFor(type, {})) {
        Piece line{.children = {cells ? MakeSeveral(type, "", static_cast<std::size_t>(cells)) : Make(type, "")}};
        line.size = PlaceInLines(line.children, width) + Vec2(0, 10);
        PlaceInLines(line.children, Area::Of(line.size), true);
        return line;
    }
    Piece card{.part = m_parts->PartNamed("Part"), .children = PiecesOf(type)};
    Pieces buttons = Extract(card.children, IsClickable);
    Pieces texts = Extract(card.children, IsText);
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
