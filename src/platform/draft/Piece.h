#pragma once
#include "platform/draft/DraftParts.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"

using Words = std::vector<std::string>;

// A node of a draft. It is made for a field, or only groups other nodes.
struct Piece {
    std::string field{};
    const ClassInfo* type = &Registered<Node>::info;
    Words words{};  // of the field's name, without words for its kind, such as "btn"
    const DraftParts::Part* part = nullptr;
    std::string captionField{}, imageField{};  // the fields for the text on it and for its own Image
    std::string placeholder{};  // shown until the client sets a text
    std::vector<Piece> children{};
    Vec2 size{0}, at{0};  // size 0: takes the free space
    float scale = 1;
    bool fillsParent = false;
    bool isOverlay = false;  // is put on top of another piece, at the anchor of its part
    int page = 0;  // from 1, for pages that share one place; only the first is shown
    bool isInactive = false;

    template <class T>
    bool Is() const {
        return type->Is(Registered<T>::info);
    }
    bool TakesSpace() const { return !fillsParent && !isOverlay; }
    bool Stretches() const { return TakesSpace() && size == Vec2(0); }
    bool IsClickable() const { return Is<Button>() || Is<Toggle>(); }
    bool IsPicture() const { return TakesSpace() && part && !Is<Text>() && !IsClickable() && size.x == size.y; }
    bool IsCloseButton() const { return Is<Button>() && isOverlay && size != Vec2(0); }
    bool IsTextBlock() const { return field.empty() && !children.empty() && children[0].Is<Text>(); }
    bool SharesWord(const Piece& other) const {  // in the names of their fields
        return std::find_first_of(words.begin(), words.end(), other.words.begin(), other.words.end()) != words.end();
    }
};

using Pieces = std::vector<Piece>;

inline bool Has(const Words& words, std::string_view word) { return std::find(words.begin(), words.end(), word) != words.end(); }

template <class Kind>
bool Any(const Pieces& pieces, Kind kind) {
    return std::any_of(pieces.begin(), pieces.end(), kind);
}

// Removes the pieces of a kind from the list, and returns them.
template <class Kind>
Pieces Extract(Pieces& from, Kind kind) {
    Pieces taken, left;
    for (Piece& piece : from) (kind(piece) ? taken : left).push_back(std::move(piece));
    from = std::move(left);
    return taken;
}

inline void Append(Pieces& to, Pieces pieces) { std::move(pieces.begin(), pieces.end(), std::back_inserter(to)); }

std::string WriteTemplate(const Piece& piece);
std::string ReadableName(std::string_view name, std::size_t longest);  // a text for the player: "Old price" for "m_oldPriceDesc"

// ---- Grouping, by the words in the fields' names
Words DistinctiveWords(const Words& words);
void GroupPieces(Pieces& pieces);
void GroupTextsWithPictures(Pieces& pictures, Pieces& texts);

// ---- Positions
constexpr float kGap = 12;  // between neighbours

struct Area {
    float left, top, width, height;
    static Area Of(Vec2 size, float margin = 0) {
        return {margin - size.x / 2, size.y / 2 - margin, size.x - 2 * margin, size.y - 2 * margin};
    }
};

// Places the pieces line by line, and scales them down if they do not fit. Returns the scale.
float PlaceInLines(Pieces& pieces, const Area& box, bool centred = false);
// These two have no limit to the height. They return the size of the whole.
Vec2 PlaceInLines(Pieces& pieces, float width);
Vec2 PlaceInColumn(Pieces& pieces, float width);
// Puts texts into one piece with at most that many lines. It takes any free width of the line that it is placed in.
Piece TextBlock(Pieces texts, std::size_t maxLines);
