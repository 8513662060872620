/*
 * Edits a string through two indices, the caret and the anchor; the selection lies between them
 * and is empty when they are equal. Changes to the text go through Insert, which replaces that
 * range.
 */
#include "platform/ui/EditedText.h"

#include "platform/input/Input.h"

void EditedText::MoveCaret(std::size_t to, bool extend) {
    m_caret = std::min(to, m_text.size());
    if (!extend) m_anchor = m_caret;
}

void EditedText::SelectAll() {
    m_anchor = 0;
    m_caret = m_text.size();
}

void EditedText::Insert(std::u32string_view typed) {
    const std::size_t first = SelectionBegin();
    m_text.replace(first, SelectionEnd() - first, typed);
    MoveCaret(first + typed.size());
}

bool EditedText::HandleKey(char32_t key, bool extend) {
    const bool any = SelectionBegin() != SelectionEnd();
    // `after` may exceed the length by one, because MoveCaret limits it.
    const std::size_t before = m_caret - (m_caret > 0), after = m_caret + 1;
    switch (key) {
        case Edit::Left: MoveCaret(any && !extend ? SelectionBegin() : before, extend); return true;
        case Edit::Right: MoveCaret(any && !extend ? SelectionEnd() : after, extend); return true;
        case Edit::Home: MoveCaret(0, extend); return true;
        case Edit::End: MoveCaret(m_text.size(), extend); return true;
        case Edit::SelectAll: SelectAll(); return true;
        case '\b':
        case Edit::Delete:
            // Without a selection, the neighbouring character is selected first: backspace at
            // caret 3 removes the range from 2 to 3.
            if (!any) MoveCaret(key == '\b' ? before : after, true);
            Insert({});
            return true;
        default: return false;
    }
}
