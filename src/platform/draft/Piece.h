#pragma once
#include "platform/draft/Look.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"

using Words = std::vector<std::string>;

// A node of a draft: of a field, or one that only holds others together.
struct Piece {
    std::string field{};
    const ClassInfo* type = &Registered<Node>::info;
    Words words{};  // of its name, without those that only tell its kind
    const Look::Part* part = nullptr;
    std::string caption{}, picture{};  // the fields of the text on it and of its own picture
    std::string says{};  // until the client writes something else
    std::vector<Piece> inside{};
    Vec2 size{0}, at{0};  // no size: as much as there is room
    float scale = 1;
    bool fills = false;  // all of what it lies in
    bool lies = false;  // on another, where its part says
    int page = 0;  // of several in one place, the first of which is shown
    bool off = false;

    template <class T>
    bool Is() const {
        return type->Is(Registered<T>::info);
    }
    bool Stands() const { return !fills && !lies; }  // takes room of its own
    bool Stretches() const { return Stands() && size == Vec2(0); }
    bool IsPressed() const { return Is<Button>() || Is<Toggle>(); }
    bool IsPicture() const { return Stands() && part && !Is<Text>() && !IsPressed() && size.x == size.y; }
    bool Closes() const { return Is<Button>() && lies && size != Vec2(0); }
    bool IsTexts() const { return field.empty() && !inside.empty() && inside[0].Is<Text>(); }
    bool Shares(const Piece& other) const {  // a word
        return std::find_first_of(words.begin(), words.end(), other.words.begin(), other.words.end()) != words.end();
    }
};
using Pieces = std::vector<Piece>;

inline bool Has(const Words& words, std::string_view word) { return std::find(words.begin(), words.end(), word) != words.end(); }
template <class Kind>
bool Any(const Pieces& pieces, Kind kind) {
    return std::any_of(pieces.begin(), pieces.end(), kind);
}
template <class Kind>
Pieces Take(Pieces& from, Kind kind) {
    Pieces taken, left;
    for (Piece& piece : from) (kind(piece) ? taken : left).push_back(std::move(piece));
    from = std::move(left);
    return taken;
}
inline void Append(Pieces& to, Pieces pieces) { std::move(pieces.begin(), pieces.end(), std::back_inserter(to)); }

std::string WriteTemplate(const Piece& piece);
std::string Spoken(std::string_view name, std::size_t longest);  // "m_oldPriceDesc": Old price

// ---- What belongs together, by the words in the names
Words TellingWords(const Words& words);
void PutTogether(Pieces& pieces);
void PutTextsBeside(Pieces& pictures, Pieces& texts);

// ---- Places
constexpr float kGap = 12;
struct Sheet {
    float left, top, width, height;
    static Sheet Of(Vec2 size, float margin = 0) {
        return {margin - size.x / 2, size.y / 2 - margin, size.x - 2 * margin, size.y - 2 * margin};
    }
};
// Line by line, all a little smaller when there is no room. Returns how much.
float PlaceInLines(Pieces& pieces, const Sheet& box, bool centred = false);
// As high as it takes. Both return the size of the whole.
Vec2 PlaceInLines(Pieces& pieces, float width);
Vec2 PlaceInColumn(Pieces& pieces, float width);
// Texts as one piece, in at most so many lines, which become as wide as there is room.
Piece TextBlock(Pieces texts, std::size_t lines);
