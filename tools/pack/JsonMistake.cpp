#include <algorithm>
#include <regex>

#include "Package.h"

namespace {
// Finds the position of a syntax error, which the JSON parser does not report: reads the text up to the first invalid token.
class MistakeFinder {
public:
    explicit MistakeFinder(std::string_view text) : m_text(text) { ReadValue(); }
    std::size_t end = 0;  // the end of the valid part

private:
    std::size_t NextToken() const { return std::min(m_text.find_first_not_of(" \t\r\n", end), m_text.size()); }

    // Each of these functions moves `end` behind what it has read. They return false if the text contains something else.
    bool ReadSign(char sign) {
        const std::size_t at = NextToken();
        if (at == m_text.size() || m_text[at] != sign) return false;
        end = at + 1;
        return true;
    }

    bool ReadString() {
        if (!ReadSign('"')) return false;
        for (std::size_t at = end; at < m_text.size() && m_text[at] != '\n'; ++at) {
            if (m_text[at] == '"') {
                end = at + 1;
                return true;
            }
            if (m_text[at] == '\\') ++at;  // skips the escaped character
        }
        return false;
    }

    bool ReadNumberOrWord() {
        static const std::regex valid(R"(true|false|null|-?(0|[1-9]\d*)(\.\d+)?([eE][+-]?\d+)?)");
        const std::size_t start = NextToken();
        const std::size_t stop = std::min(m_text.find_first_of(" \t\r\n,:\"[]{}", start), m_text.size());
        if (!std::regex_match(m_text.begin() + start, m_text.begin() + stop, valid)) return false;
        end = stop;
        return true;
    }

    // Reads the rest of a list or record, up to its closing bracket.
    bool ReadItems(char closing, bool haveNames) {
        if (ReadSign(closing)) return true;
        do {
            if (haveNames && !(ReadString() && ReadSign(':'))) return false;
            if (!ReadValue()) return false;
        } while (ReadSign(','));
        return ReadSign(closing);
    }

    bool ReadValue() {
        if (ReadSign('{')) return ReadItems('}', true);
        if (ReadSign('[')) return ReadItems(']', false);
        return ReadString() || ReadNumberOrWord();
    }

    std::string_view m_text;
};
}  // namespace

int LineOfMistake(std::string_view json) {
    const std::size_t end = MistakeFinder(json).end;
    return 1 + static_cast<int>(std::count(json.begin(), json.begin() + static_cast<std::ptrdiff_t>(end), '\n'));
}
