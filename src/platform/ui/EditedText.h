#pragma once
#include <string>

// A text that is edited by keys, with a caret and a selection. Typed characters replace the selection.
class EditedText {
public:
    explicit EditedText(std::u32string text = {}) : m_text(std::move(text)) { Go(m_text.size()); }

    const std::u32string& Whole() const { return m_text; }
    std::size_t Caret() const { return m_caret; }  // index of the character after the caret
    std::size_t First() const { return std::min(m_caret, m_markedFrom); }  // where the selection begins
    std::size_t Last() const { return std::max(m_caret, m_markedFrom); }  // where it ends, exclusive
    std::u32string Marked() const { return m_text.substr(First(), Last() - First()); }

    void Go(std::size_t to, bool marking = false);  // `marking` extends the selection to there, else it is cleared
    void MarkAll();
    void Put(std::u32string_view typed);
    bool Press(char32_t key, bool marking);  // handles '\b' and the Edits that move, select or delete; false for other keys

private:
    std::u32string m_text;
    std::size_t m_caret = 0, m_markedFrom = 0;
};
