#include <algorithm>
#include <regex>

#include "Package.h"

namespace {
// Finds the position of a syntax error, which the JSON parser does not report: reads the text up to the first invalid token.
class Reading {
public:
    explicit Reading(std::string_view text) : m_text(text) { Value(); }
    std::size_t end = 0;  // the end of the valid part

private:
    std::size_t Next() const { return std::min(m_text.find_first_not_of(" \t\r\n", end), m_text.size()); }
    bool Take(char one) {
        const std::size_t at = Next();
        if (at == m_text.size() || m_text[at] != one) return false;
        end = at + 1;
        return true;
    }

    bool Text() {
        if (!Take('"')) return false;
        for (std::size_t at = end; at < m_text.size() && m_text[at] != '\n'; ++at) {
            if (m_text[at] == '"') {
                end = at + 1;
                return true;
            }
            if (m_text[at] == '\\') ++at;  // skips the escaped character
        }
        return false;
    }

    bool Word() {
        static const std::regex word(R"(true|false|null|-?(0|[1-9]\d*)(\.\d+)?([eE][+-]?\d+)?)");
        const std::size_t start = Next(), stop = std::min(m_text.find_first_of(" \t\r\n,:\"[]{}", start), m_text.size());
        if (!std::regex_match(m_text.begin() + start, m_text.begin() + stop, word)) return false;
        end = stop;
        return true;
    }

    bool Items(char last, bool named) {
        if (Take(last)) return true;
        do {
            if (named && !(Text() && Take(':'))) return false;
            if (!Value()) return false;
        } while (Take(','));
        return Take(last);
    }

    bool Value() {
        if (Take('{')) return Items('}', true);
        if (Take('[')) return Items(']', false);
        return Text() || Word();
    }

    std::string_view m_text;
};
}  // namespace

int LineOfMistake(std::string_view json) {
    const std::size_t end = Reading(json).end;
    return 1 + static_cast<int>(std::count(json.begin(), json.begin() + static_cast<std::ptrdiff_t>(end), '\n'));
}
