// Reports methods of the client's classes that a patch cannot replace because their bodies do not begin with HOTFIX, and
// constructors without HOTFIX_CTOR. It only reads the sources, so it takes a second and needs no build.
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <regex>
#include <sstream>
#include <string>
#include <vector>

namespace fs = std::filesystem;

struct ClassInfo {
    bool isStruct = false;
    bool hasFields = false;  // is registered with FIELDS
    bool isLocal = false;  // is defined in a .cpp file
    std::string base;
};

using Classes = std::map<std::string, ClassInfo>;

// Replaces comments, string literals and preprocessor lines with blanks. Positions and line numbers stay the same.
static std::string CodeOnly(std::string text) {
    auto blankUntil = [&](std::size_t from, std::size_t end) {
        end = std::min(end, text.size());
        for (std::size_t i = from; i < end; ++i)
            if (text[i] != '\n') text[i] = ' ';
        return end;
    };
    auto endOf = [&](std::string_view closing, std::size_t from) {
        std::size_t at = text.find(closing, from);
        return at == std::string::npos ? text.size() : at + closing.size();
    };
    auto endOfDirective = [&](std::size_t from) {
        std::size_t end = text.find('\n', from);
        while (end != std::string::npos && text[end - 1] == '\\') end = text.find('\n', end + 1);
        return end;
    };
    auto endOfRawString = [&](std::size_t from) {
        std::size_t open = text.find('(', from);
        std::string delimiter = text.substr(from + 2, open - from - 2);
        return endOf(")" + delimiter + "\"", open);
    };
    auto endOfLiteral = [&](std::size_t from) {
        std::size_t end = from + 1;
        while (end < text.size() && text[end] != text[from]) end += text[end] == '\\' ? 2 : 1;
        return end + 1;
    };

    bool isLineStart = true;
    for (std::size_t i = 0; i < text.size();) {
        char c = text[i];
        bool inWord = i && (std::isalnum(static_cast<unsigned char>(text[i - 1])) || text[i - 1] == '_');
        if (c == '#' && isLineStart) i = blankUntil(i, endOfDirective(i));
        else if (text.compare(i, 2, "//") == 0) i = blankUntil(i, text.find('\n', i));
        else if (text.compare(i, 2, "/*") == 0) i = blankUntil(i, endOf("*/", i + 2));
        else if (!inWord && text.compare(i, 2, "R\"") == 0) i = blankUntil(i, endOfRawString(i));
        else if (c == '"' || (c == '\'' && !inWord)) i = blankUntil(i, endOfLiteral(i));  // in a number, ' separates digits
        else ++i;
        if (c == '\n') isLineStart = true;
        else if (c != ' ' && c != '\t') isLineStart = false;
    }
    return text;
}

static std::string Read(const fs::path& path) {
    std::stringstream text;
    text << std::ifstream(path).rdbuf();
    return CodeOnly(text.str());
}

// Finds the definition of a class: "class" or "struct", its name and its first base class.
static const std::regex kClass(
    R"((class|struct)\s+(?:alignas\([^)]*\)\s*)?([\w:]+)\s*(?:final\s*)?(?::(?!:)\s*(?:public\s+|private\s+|virtual\s+)*([\w:]+)[^{;()]*)?\{)");

static void AddClasses(const std::string& code, bool isLocal, Classes& classes) {
    for (std::sregex_iterator it(code.begin(), code.end(), kClass), end; it != end; ++it) {
        ClassInfo& info = classes[(*it)[2].str()];
        info.isStruct = (*it)[1].str() == "struct";
        info.base = (*it)[3].str();
        info.isLocal = isLocal;
    }
    static const std::regex fields(R"(\bFIELDS\(\s*(\w+)\s*,)");
    for (std::sregex_iterator it(code.begin(), code.end(), fields), end; it != end; ++it)
        classes[(*it)[1].str()].hasFields = true;
}

// Returns true for structs that need no slots: data records with FIELDS, and helpers within one .cpp file. If they have a base
// class, that has to be such a struct, too.
static bool IsPlainRecord(const Classes& classes, const std::string& name) {
    auto found = classes.find(name);
    if (found == classes.end()) return false;
    const ClassInfo& info = found->second;
    return info.isStruct && (info.hasFields || info.isLocal) && (info.base.empty() || IsPlainRecord(classes, info.base));
}

// Returns the position of the closing brace.
static std::size_t FindClosing(const std::string& code, std::size_t open) {
    int depth = 0;
    for (std::size_t i = open; i < code.size(); ++i) {
        if (code[i] == '{') ++depth;
        if (code[i] == '}' && --depth == 0) return i;
    }
    return code.size();
}

static bool BeginsWithSlot(const std::string& body, bool constructor) {
    if (constructor) return body.find("HOTFIX_CTOR") != std::string::npos || body.find_first_not_of(" \n\t") == std::string::npos;
    // Only statements that clear output parameters may come before the slot.
    static const std::regex slot(R"(^\s*(?:\w+(?:\s*,\s*\w+)*\s*(?:=[^;]*|\.clear\(\))\s*;\s*)*HOTFIX(?:_STATIC|_ROUTINE)?\()");
    return std::regex_search(body, slot, std::regex_constants::match_continuous);
}

// Returns true for the implementation of the slots. A method that a slot calls cannot have a slot itself.
static bool BelongsToSlots(const fs::path& path) {
    static const std::string names[] = {"Hotfix", "MethodSlot", "RefDelegateBridge", "PatchableMethod"};
    return path.parent_path() == "hotpatch" && std::count(std::begin(names), std::end(names), path.stem().string());
}

// Checks one source file.
class SlotChecker {
public:
    SlotChecker(const fs::path& path, std::string code, const Classes& classes)
        : m_path(path), m_code(std::move(code)), m_classes(classes) {}

    // Prints the methods without a slot, and returns their number.
    int Check() {
        CheckScope(0, m_code.size(), "");
        return m_missing;
    }

private:
    // Checks each block within a namespace or class. `owner` is the name of the class, if any.
    void CheckScope(std::size_t from, std::size_t to, const std::string& owner) {
        std::size_t start = from;  // of the text in front of the next block
        for (std::size_t i = from; i < to; ++i) {
            if (m_code[i] == ';') start = i + 1;
            if (m_code[i] != '{') continue;
            const std::size_t end = FindClosing(m_code, i);
            const std::size_t next = m_code.find_first_not_of(" \n\t", end + 1);
            // Another initialiser or the body follows the braces of an initialiser: `m_list{1}, m_name{} {`.
            const bool isInitialiser = next != std::string::npos && (m_code[next] == ',' || m_code[next] == '{');
            if (!isInitialiser) {
                CheckBlock(m_code.substr(start, i - start), i, end, owner);
                start = end + 1;
            }
            i = end;
        }
    }

    // `head` is the text in front of the block, such as "void Mail::Open()".
    void CheckBlock(const std::string& head, std::size_t open, std::size_t close, const std::string& owner) {
        static const std::regex nameSpace(R"(^\s*(?:inline\s+)?namespace\b)");
        static const std::regex value(R"(=\s*$|\benum\b)");
        static const std::regex method(R"(([\w]+)(?:<[^()]*>)?::(~?\w+|operator[^(]*)\s*\()");
        static const std::regex inlineMethod(R"((^|[\s*&])(~?\w+)\s*\()");
        if (std::regex_search(head, nameSpace)) return CheckScope(open + 1, close, owner);
        if (std::regex_search(head, value)) return;
        std::smatch match;
        const std::string definition = head + "{";
        if (std::regex_search(definition, match, kClass)) return CheckScope(open + 1, close, match[2].str());
        if (std::regex_search(head, match, method)) CheckMethod(head, match[1], match[2], open, close);
        else if (!owner.empty() && std::regex_search(head, match, inlineMethod)) CheckMethod(head, owner, match[2], open, close);
    }

    void CheckMethod(const std::string& head, const std::string& owner, const std::string& name, std::size_t open,
                     std::size_t close) {
        // Methods that no patch can replace
        static const std::regex excluded(R"(\bnoexcept\b|\boperator\b|\bconstexpr\b|\bfriend\b|\bauto\s+\w+::\w+\s*\(|\.\.\.)");
        if (name[0] == '~' || std::regex_search(head, excluded) || !m_classes.count(owner) || IsPlainRecord(m_classes, owner))
            return;
        if (BeginsWithSlot(m_code.substr(open + 1, close - open - 1), name == owner)) return;
        auto line = std::count(m_code.begin(), m_code.begin() + static_cast<std::ptrdiff_t>(open), '\n') + 1;
        std::cout << m_path.string() << ':' << line << ": " << owner << "::" << name << " has no "
                  << (name == owner ? "HOTFIX_CTOR" : "HOTFIX") << '\n';
        ++m_missing;
    }

    fs::path m_path;
    std::string m_code;
    const Classes& m_classes;
    int m_missing = 0;
};

int main(int argc, char** argv) {
    if (argc != 2) {
        std::cerr << "usage: check_slots SOURCE_FOLDER\n";
        return 2;
    }
    fs::path top = argv[1];
    Classes classes;
    std::vector<std::pair<fs::path, std::string>> files;
    for (const auto& entry : fs::recursive_directory_iterator(top)) {
        fs::path path = fs::relative(entry.path(), top);
        std::string folder = path.begin()->string(), kind = path.extension().string();
        if (folder == "platform" || folder == "server" || (kind != ".cpp" && kind != ".h") || BelongsToSlots(path)) continue;
        std::string code = Read(entry.path());
        AddClasses(code, kind == ".cpp", classes);
        if (kind == ".cpp") files.emplace_back(path, std::move(code));
    }
    int missing = 0;
    for (auto& [path, code] : files) missing += SlotChecker(path, std::move(code), classes).Check();
    std::cout << missing << " methods without a slot in " << files.size() << " files\n";
    return missing ? 1 : 0;
}
