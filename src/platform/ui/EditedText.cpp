#include "platform/ui/EditedText.h"

#include "platform/input/Input.h"

void EditedText::Go(std::size_t to, bool marking) {
    m_caret = std::min(to, m_text.size());
    if (!marking) m_markedFrom = m_caret;
}
void EditedText::MarkAll() {
    m_markedFrom = 0;
    m_caret = m_text.size();
}
void EditedText::Put(std::u32string_view typed) {
    const std::size_t first = First();
    m_text.replace(first, Last() - first, typed);
    Go(first + typed.size());
}
bool EditedText::Press(char32_t key, bool marking) {
    const bool any = First() != Last();
    const std::size_t before = m_caret - (m_caret > 0), after = m_caret + 1;
    switch (key) {
        case Edit::Left: Go(any && !marking ? First() : before, marking); return true;
        case Edit::Right: Go(any && !marking ? Last() : after, marking); return true;
        case Edit::Home: Go(0, marking); return true;
        case Edit::End: Go(m_text.size(), marking); return true;
        case Edit::All: MarkAll(); return true;
        case '\b':
        case Edit::Delete:
            if (!any) Go(key == '\b' ? before : after, true);
            Put({});
            return true;
        default: return false;
    }
}
