#pragma once
#include <string>

// A text that somebody changes by keys: what they type comes in place of what is marked.
class EditedText {
public:
    explicit EditedText(std::u32string text = {}) : m_text(std::move(text)) { Go(m_text.size()); }

    const std::u32string& Whole() const { return m_text; }
    std::size_t Caret() const { return m_caret; }  // before this character
    std::size_t First() const { return std::min(m_caret, m_markedFrom); }  // of those that are marked
    std::size_t Last() const { return std::max(m_caret, m_markedFrom); }  // no longer marked
    std::u32string Marked() const { return m_text.substr(First(), Last() - First()); }

    void Go(std::size_t to, bool marking = false);  // marking: from where the caret was, or the marks began
    void MarkAll();
    void Put(std::u32string_view typed);
    bool Press(char32_t key, bool marking);  // '\b' or an Edit that moves or deletes; false: it is none of them

private:
    std::u32string m_text;
    std::size_t m_caret = 0, m_markedFrom = 0;
};
