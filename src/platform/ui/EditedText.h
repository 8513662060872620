#pragma once
#include <string>

// A text that is edited by keys, with a caret and a selection. Typed characters replace the selection.
class EditedText {
public:
    explicit EditedText(std::u32string text = {}) : m_text(std::move(text)) { MoveCaret(m_text.size()); }

    const std::u32string& Text() const { return m_text; }
    std::size_t Caret() const { return m_caret; }  // index of the character after the caret
    std::size_t SelectionBegin() const { return std::min(m_caret, m_anchor); }
    std::size_t SelectionEnd() const { return std::max(m_caret, m_anchor); }  // exclusive
    std::u32string SelectedText() const { return m_text.substr(SelectionBegin(), SelectionEnd() - SelectionBegin()); }

    void MoveCaret(std::size_t to, bool extend = false);  // extends or clears the selection
    void SelectAll();
    void Insert(std::u32string_view typed);
    bool HandleKey(char32_t key, bool extend);  // handles '\b' and the Edits that move, select or delete; false for other keys

private:
    std::u32string m_text;
    std::size_t m_caret = 0, m_anchor = 0;
};
