// Groups the pieces of a draft by the words in their fields' names.
#include <set>

#include "platform/assets/FieldPath.h"
#include "platform/draft/Piece.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"

Words TellingWords(const Words& words) {
    static const std::set<std::string, std::less<>> kinds{"btn",  "button", "obj",   "desc",  "des",   "text",  "root",
                                                          "tog",  "win",    "panel", "icon",  "image", "img",   "ui",
                                                          "list", "view",   "loop",  "child", "self",  "array", "bk"};
    Words telling;
    for (const std::string& word : words)
        if (!kinds.contains(word)) telling.push_back(word.substr(0, 6));  // "receive" and "received" are the same
    return telling;
}
static bool BeginsWith(const Words& words, const Words& with) {
    return !with.empty() && words.size() >= with.size() && std::equal(with.begin(), with.end(), words.begin());
}
static bool SpeaksOfButton(const Piece& piece) { return Has(WordsIn(piece.field), "btn"); }

// Makes a text the caption of its button, which may lie inside another piece: "m_ReceiveBtnDesc" belongs to "m_ReceivedBtn".
static bool PutCaption(Pieces& on, const Piece& text) {
    for (Piece& piece : on) {
        bool free = piece.IsPressed() && piece.part && piece.part->speaks && piece.caption.empty();
        bool fits = SpeaksOfButton(text) ? text.words.empty() || BeginsWith(piece.words, text.words)
                                         : !text.words.empty() && text.words == piece.words;
        if (free && fits) piece.caption = text.field;
        if ((free && fits) || PutCaption(piece.inside, text)) return true;
    }
    return false;
}
static void PutCaptions(Pieces& pieces) {
    for (bool ofButtons : {true, false})  // texts with "btn" in their name choose first
        for (Piece& text : Take(pieces, [&](const Piece& p) { return p.Is<Text>() && SpeaksOfButton(p) == ofButtons; }))
            if (!PutCaption(pieces, text)) pieces.push_back(std::move(text));
}
// Makes an Image the picture of its button: "m_SignBtnBk" belongs to "m_SignBtn".
static void PutPictures(Pieces& pieces) {
    for (Piece& picture : Take(pieces, [](const Piece& p) { return p.Is<Image>() && !p.words.empty() && SpeaksOfButton(p); })) {
        auto button =
            std::find_if(pieces.begin(), pieces.end(), [&](const Piece& p) { return p.IsPressed() && p.words == picture.words; });
        if (button == pieces.end()) pieces.push_back(std::move(picture));
        else button->picture = picture.field;
    }
}

// Puts a piece on top of its owner, in the order of the Look's parts. A background takes the place of a picture that owns it, and
// the picture is put on top.
static void PutOn(Piece& owner, Piece piece) {
    auto below = [](const Piece& a, const Piece& b) { return a.part < b.part; };
    if (piece.Is<Image>() && owner.Is<Image>() && below(piece, owner)) {
        piece.lies = false, piece.size = owner.size + Vec2(16), piece.words = owner.words;
        piece.inside = std::exchange(owner.inside, {});
        std::swap(owner, piece);
    }
    owner.inside.insert(std::upper_bound(owner.inside.begin(), owner.inside.end(), piece, below), std::move(piece));
}
// Finds the piece that a frame, sign or red point is put on: one with a common word in its name, else one of a suitable kind.
// Null: it is put on the window or cell itself.
static Piece* FindOwner(Pieces& pieces, const Piece& of) {
    auto find = [&](auto fits) {
        auto found = std::find_if(pieces.begin(), pieces.end(), fits);
        return found == pieces.end() ? nullptr : &*found;
    };
    Piece* owner = find([&](const Piece& p) { return (p.IsPicture() || (p.IsPressed() && !of.IsPressed())) && of.Shares(p); });
    if (!owner && of.Is<Image>()) owner = find([](const Piece& p) { return p.IsPicture(); });
    if (!owner && of.Is<Text>()) owner = find([](const Piece& p) { return p.Is<InputField>(); });
    if (!owner && of.size != Vec2(0)) owner = find([](const Piece& p) { return p.IsPressed(); });
    return owner;
}
static void PutOnOthers(Pieces& pieces) {
    bool closed = false;
    for (Piece& piece : Take(pieces, [](const Piece& p) { return p.lies; })) {
        bool closes = piece.Closes();
        if (closes) piece.lies = !std::exchange(closed, true);  // any further one closes something inside the window
        Piece* owner = closes ? nullptr : FindOwner(pieces, piece);
        if (owner) PutOn(*owner, std::move(piece));
        else pieces.push_back(std::move(piece));
    }
}

// Puts into a node the pieces whose names begin like its own, and its close button: "m_NoItemTipObj" gets "m_NoItemTipDesc". A
// node that shares a word with a tab is a page, which takes the free space.
static void PutIntoNode(Piece& node, Pieces& pieces) {
    node.inside = Take(pieces, [&](const Piece& p) { return p.Stands() && !p.IsPressed() && BeginsWith(p.words, node.words); });
    node.fills = node.inside.empty();
    if (node.fills) return;
    bool large = Any(node.inside, [](const Piece& p) { return p.Stretches(); }) ||
                 Any(pieces, [&](const Piece& p) { return p.Is<Toggle>() && p.Shares(node); });
    for (Piece& button : Take(pieces, [&](const Piece& p) { return p.Stands() && Has(p.words, "close") && p.Shares(node); })) {
        button.lies = large;
        node.inside.push_back(std::move(button));
    }
    if (large) return;
    float width = node.inside.size() > 2 ? 420 : 0;
    for (const Piece& p : node.inside) width = std::max(width, p.size.x);
    node.size = PlaceInLines(node.inside, width);
}
static void PutIntoNodes(Pieces& pieces) {
    for (Piece& node : Take(pieces, [](const Piece& p) { return IsNode(*p.type) && !p.part && !p.field.empty(); })) {
        PutIntoNode(node, pieces);
        pieces.insert(pieces.begin(), std::move(node));
    }
}
void PutTogether(Pieces& pieces) {
    PutCaptions(pieces);
    PutPictures(pieces);
    PutOnOthers(pieces);
    PutIntoNodes(pieces);
}
void PutTextsBeside(Pieces& pictures, Pieces& texts) {
    for (Piece& picture : pictures) {
        if (!picture.IsPicture() || picture.words.empty()) continue;
        Pieces its = Take(texts, [&](const Piece& p) { return !p.words.empty() && p.words[0] == picture.words[0]; });
        if (its.empty()) continue;
        Piece both{.words = picture.words, .inside = {picture, TextBlock(std::move(its), 3)}};
        both.size = PlaceInLines(both.inside, picture.size.x + kGap + 1.5F * both.inside[1].size.x);
        picture = std::move(both);
    }
}
