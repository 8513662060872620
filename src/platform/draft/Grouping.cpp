// Groups the pieces of a draft by the words in their fields' names.
#include <set>

#include "platform/assets/FieldPath.h"
#include "platform/draft/Piece.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"

Words DistinctiveWords(const Words& words) {
    static const std::set<std::string, std::less<>> kinds{"btn",  "button", "obj",   "desc",  "des",   "text",  "root",
                                                          "tog",  "win",    "panel", "icon",  "image", "img",   "ui",
                                                          "list", "view",   "loop",  "child", "self",  "array", "bk"};
    Words distinctive;
    for (const std::string& word : words)
        if (!kinds.contains(word)) distinctive.push_back(word.substr(0, 6));  // "receive" and "received" are the same
    return distinctive;
}

static bool BeginsWith(const Words& words, const Words& with) {
    return !with.empty() && words.size() >= with.size() && std::equal(with.begin(), with.end(), words.begin());
}

static bool NamesButton(const Piece& piece) { return Has(WordsIn(piece.field), "btn"); }

// Makes a text the caption of its button, which may lie inside another piece: "m_ReceiveBtnDesc" belongs to "m_ReceivedBtn".
static bool AssignCaption(Pieces& on, const Piece& text) {
    for (Piece& piece : on) {
        const bool needsCaption = piece.IsClickable() && piece.part && piece.part->hasCaption && piece.captionField.empty();
        bool fits = !text.words.empty() && text.words == piece.words;
        if (NamesButton(text)) fits = text.words.empty() || BeginsWith(piece.words, text.words);
        if (needsCaption && fits) {
            piece.captionField = text.field;
            return true;
        }
        if (AssignCaption(piece.children, text)) return true;
    }
    return false;
}

static void AssignCaptions(Pieces& pieces) {
    for (bool ofButtons : {true, false})  // texts with "btn" in their name choose first
        for (Piece& text : Extract(pieces, [&](const Piece& p) { return p.Is<Text>() && NamesButton(p) == ofButtons; }))
            if (!AssignCaption(pieces, text)) pieces.push_back(std::move(text));
}

// Makes an Image the picture of its button: "m_SignBtnBk" belongs to "m_SignBtn".
static void AssignPictures(Pieces& pieces) {
    for (Piece& picture : Extract(pieces, [](const Piece& p) { return p.Is<Image>() && !p.words.empty() && NamesButton(p); })) {
        auto button = std::find_if(pieces.begin(), pieces.end(),
                                   [&](const Piece& p) { return p.IsClickable() && p.words == picture.words; });
        if (button == pieces.end()) pieces.push_back(std::move(picture));
        else button->imageField = picture.field;
    }
}

// Puts a piece on top of its owner, in the order of the package's parts. A background takes the place of a picture that owns it,
// and the picture is put on top.
static void AddOverlay(Piece& owner, Piece piece) {
    auto below = [](const Piece& a, const Piece& b) { return a.part < b.part; };
    if (piece.Is<Image>() && owner.Is<Image>() && below(piece, owner)) {
        piece.isOverlay = false;
        piece.size = owner.size + Vec2(16);
        piece.words = owner.words;
        piece.children = std::exchange(owner.children, {});
        std::swap(owner, piece);
    }
    owner.children.insert(std::upper_bound(owner.children.begin(), owner.children.end(), piece, below), std::move(piece));
}

// Finds the piece that a frame, sign or red point is put on: one with a common word in its name, else one of a suitable kind.
// Null: it is put on the window or cell itself.
static Piece* FindOwner(Pieces& pieces, const Piece& of) {
    auto find = [&](auto fits) {
        auto found = std::find_if(pieces.begin(), pieces.end(), fits);
        return found == pieces.end() ? nullptr : &*found;
    };
    Piece* owner =
        find([&](const Piece& p) { return (p.IsPicture() || (p.IsClickable() && !of.IsClickable())) && of.SharesWord(p); });
    if (!owner && of.Is<Image>()) owner = find([](const Piece& p) { return p.IsPicture(); });
    if (!owner && of.Is<Text>()) owner = find([](const Piece& p) { return p.Is<InputField>(); });
    if (!owner && of.size != Vec2(0)) owner = find([](const Piece& p) { return p.IsClickable(); });
    return owner;
}

static void PlaceOverlays(Pieces& pieces) {
    bool closed = false;
    for (Piece& piece : Extract(pieces, [](const Piece& p) { return p.isOverlay; })) {
        bool closes = piece.IsCloseButton();
        if (closes) piece.isOverlay = !std::exchange(closed, true);  // any further one closes something inside the window
        Piece* owner = closes ? nullptr : FindOwner(pieces, piece);
        if (owner) AddOverlay(*owner, std::move(piece));
        else pieces.push_back(std::move(piece));
    }
}

// Puts into a node the pieces whose names begin like its own, and its close button: "m_NoItemTipObj" gets "m_NoItemTipDesc". A
// node that shares a word with a tab is a page, which takes the free space.
static void MoveIntoNode(Piece& node, Pieces& pieces) {
    node.children =
        Extract(pieces, [&](const Piece& p) { return p.TakesSpace() && !p.IsClickable() && BeginsWith(p.words, node.words); });
    node.fillsParent = node.children.empty();
    if (node.fillsParent) return;
    const bool stretches = Any(node.children, [](const Piece& p) { return p.Stretches(); });
    const bool isPage = Any(pieces, [&](const Piece& p) { return p.Is<Toggle>() && p.SharesWord(node); });
    const bool large = stretches || isPage;
    for (Piece& button :
         Extract(pieces, [&](const Piece& p) { return p.TakesSpace() && Has(p.words, "close") && p.SharesWord(node); })) {
        button.isOverlay = large;
        node.children.push_back(std::move(button));
    }
    if (large) return;
    constexpr float kMinWidthOfSeveral = 420;
    float width = node.children.size() > 2 ? kMinWidthOfSeveral : 0;
    for (const Piece& p : node.children) width = std::max(width, p.size.x);
    node.size = PlaceInLines(node.children, width);
}

static void MoveIntoNodes(Pieces& pieces) {
    for (Piece& node : Extract(pieces, [](const Piece& p) { return IsNode(*p.type) && !p.part && !p.field.empty(); })) {
        MoveIntoNode(node, pieces);
        pieces.insert(pieces.begin(), std::move(node));
    }
}

void GroupPieces(Pieces& pieces) {
    AssignCaptions(pieces);
    AssignPictures(pieces);
    PlaceOverlays(pieces);
    MoveIntoNodes(pieces);
}

void GroupTextsWithPictures(Pieces& pictures, Pieces& texts) {
    for (Piece& picture : pictures) {
        if (!picture.IsPicture() || picture.words.empty()) continue;
        Pieces ownTexts = Extract(texts, [&](const Piece& p) { return !p.words.empty() && p.words[0] == picture.words[0]; });
        if (ownTexts.empty()) continue;
        Piece both{.words = picture.words, .children = {picture, TextBlock(std::move(ownTexts), 3)}};
        both.size = PlaceInLines(both.children, picture.size.x + kGap + 1.5F * both.children[1].size.x);
        picture = std::move(both);
    }
}
