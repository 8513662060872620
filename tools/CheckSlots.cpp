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

struct ClassNote {
    bool isStruct = false, hasFields = false, local = false;
    std::string base;
};

using Classes = std::map<std::string, ClassNote>;

// Replaces comments, string literals and preprocessor lines with blanks. Positions and line numbers stay the same.
static std::string CodeOnly(std::string text) {
    auto blankUntil = [&](std::size_t from, std::size_t end) {
        end = std::min(end, text.size());
        for (std::size_t i = from; i < end; ++i)
            if (text[i] != '\n') text[i] = ' ';
        return end;
    };
    auto after = [&](std::string_view closing, std::size_t from) {
        std::size_t at = text.find(closing, from);
        return at == std::string::npos ? text.size() : at + closing.size();
    };
    bool lineStart = true;
    for (std::size_t i = 0; i < text.size();) {
        char c = text[i];
        bool inWord = i && (std::isalnum(static_cast<unsigned char>(text[i - 1])) || text[i - 1] == '_');
        if (c == '#' && lineStart) {
            std::size_t end = text.find('\n', i);
            while (end != std::string::npos && text[end - 1] == '\\') end = text.find('\n', end + 1);
            i = blankUntil(i, end);
        } else if (text.compare(i, 2, "//") == 0) i = blankUntil(i, text.find('\n', i));
        else if (text.compare(i, 2, "/*") == 0) i = blankUntil(i, after("*/", i + 2));
        else if (!inWord && text.compare(i, 2, "R\"") == 0) {
            std::size_t open = text.find('(', i);
            i = blankUntil(i, after(")" + text.substr(i + 2, open - i - 2) + "\"", open));
        } else if (c == '"' || (c == '\'' && !inWord)) {  // inside a number, ' is a digit separator
            std::size_t end = i + 1;
            while (end < text.size() && text[end] != c) end += text[end] == '\\' ? 2 : 1;
            i = blankUntil(i, end + 1);
        } else ++i;
        if (c == '\n') lineStart = true;
        else if (c != ' ' && c != '\t') lineStart = false;
    }
    return text;
}

static std::string Read(const fs::path& path) {
    std::stringstream text;
    text << std::ifstream(path).rdbuf();
    return CodeOnly(text.str());
}

static const std::regex kClass(
    R"((class|struct)\s+(?:alignas\([^)]*\)\s*)?([\w:]+)\s*(?:final\s*)?(?::(?!:)\s*(?:public\s+|private\s+|virtual\s+)*([\w:]+)[^{;()]*)?\{)");

static void NoteClasses(const std::string& code, bool local, Classes& classes) {
    for (std::sregex_iterator it(code.begin(), code.end(), kClass), end; it != end; ++it) {
        ClassNote& note = classes[(*it)[2].str()];
        note.isStruct = (*it)[1].str() == "struct";
        note.base = (*it)[3].str();
        note.local = local;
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
    const ClassNote& note = found->second;
    return note.isStruct && (note.hasFields || note.local) && (note.base.empty() || IsPlainRecord(classes, note.base));
}

static std::size_t CloseOf(const std::string& code, std::size_t open) {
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
    static const std::string names[] = {"Hotfix", "RefDelegateBridge", "PatchableMethod"};
    return path.parent_path() == "hotpatch" && std::count(std::begin(names), std::end(names), path.stem().string());
}

class File {
public:
    File(const fs::path& path, std::string code, const Classes& classes)
        : m_path(path), m_code(std::move(code)), m_classes(classes) {}

    int Check() {
        Walk(0, m_code.size(), "");
        return m_missing;
    }

private:
    // Visits each block between the braces of a namespace or class, together with the text in front of it.
    void Walk(std::size_t from, std::size_t to, const std::string& inClass) {
        std::size_t start = from;
        for (std::size_t i = from; i < to; ++i) {
            if (m_code[i] == ';') start = i + 1;
            if (m_code[i] != '{') continue;
            std::size_t end = CloseOf(m_code, i), next = m_code.find_first_not_of(" \n\t", end + 1);
            bool body = next == std::string::npos || (m_code[next] != ',' && m_code[next] != '{');  // not `m_list{1}, m_name{}`
            if (body) Block(m_code.substr(start, i - start), i, end, inClass);
            i = end;
            if (body) start = end + 1;
        }
    }

    void Block(const std::string& head, std::size_t open, std::size_t close, const std::string& inClass) {
        static const std::regex space(R"(^\s*(?:inline\s+)?namespace\b)"), initialiser(R"(=\s*$|\benum\b)");
        std::smatch match;
        if (std::regex_search(head, space)) return Walk(open + 1, close, inClass);
        if (std::regex_search(head, initialiser)) return;
        std::string whole = head + "{";
        if (std::regex_search(whole, match, kClass)) return Walk(open + 1, close, match[2].str());
        static const std::regex method(R"(([\w]+)(?:<[^()]*>)?::(~?\w+|operator[^(]*)\s*\()"),
            inlineMethod(R"((^|[\s*&])(~?\w+)\s*\()");
        std::string owner = inClass, name;
        if (std::regex_search(head, match, method)) {
            owner = match[1];
            name = match[2];
        } else if (!inClass.empty() && std::regex_search(head, match, inlineMethod)) name = match[2];
        if (!name.empty()) Method(head, owner, name, open, close);
    }

    void Method(const std::string& head, const std::string& owner, const std::string& name, std::size_t open, std::size_t close) {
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
        NoteClasses(code, kind == ".cpp", classes);
        if (kind == ".cpp") files.emplace_back(path, std::move(code));
    }
    int missing = 0;
    for (auto& [path, code] : files) missing += File(path, std::move(code), classes).Check();
    std::cout << missing << " methods without a slot in " << files.size() << " files\n";
    return missing ? 1 : 0;
}
