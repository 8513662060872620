// Reports includes from a higher layer, that is, from a folder further down in the first table of docs/architecture.md. Where
// such an include is necessary, a comment that begins with "up:" gives the reason:
//     #include "features/hero/HeroWindow.h"  // up: a crystal's tip asks for the hero shown there
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <regex>
#include <string>

namespace fs = std::filesystem;

// Returns the number of the row in which each folder is listed.
static std::map<std::string, int> ReadOrder(const fs::path& document) {
    static const std::regex folder("`(\\w+)`");
    std::map<std::string, int> order;
    std::ifstream file(document);
    int row = 0;
    for (std::string line; std::getline(file, line);) {
        if (row > 0 && !line.starts_with('|')) break;  // other tables may follow
        if (!line.starts_with("| `")) continue;
        const std::string names = line.substr(0, line.find('|', 1));
        for (std::sregex_iterator name(names.begin(), names.end(), folder), end; name != end; ++name)
            order.emplace((*name)[1], row);
        ++row;
    }
    return order;
}

// Prints and counts the includes of folders in rows below `ownRow`.
static int CheckFile(const fs::path& file, int ownRow, const std::map<std::string, int>& order) {
    static const std::regex include("#include \"(\\w+)/([^\"]*)\"(.*)");
    int mistakes = 0;
    int lineNumber = 0;
    std::ifstream text(file);
    for (std::string line; std::getline(text, line);) {
        std::smatch found;
        ++lineNumber;
        if (!std::regex_match(line, found, include) || found[3].str().find("// up: ") != std::string::npos) continue;
        auto folder = order.find(found[1]);
        if (folder == order.end() || folder->second <= ownRow) continue;
        std::cout << file.string() << ":" << lineNumber << ": " << found[1] << "/" << found[2] << " belongs to a higher layer\n";
        ++mistakes;
    }
    return mistakes;
}

int main(int argc, char** argv) {
    if (argc != 3) {
        std::cerr << "usage: check_includes ARCHITECTURE.md SOURCE_FOLDER\n";
        return 2;
    }
    const fs::path document = argv[1], sources = argv[2];
    const std::map<std::string, int> order = ReadOrder(document);
    int mistakes = 0;
    for (const auto& folder : fs::directory_iterator(sources)) {
        if (!folder.is_directory() || order.contains(folder.path().filename())) continue;
        std::cout << folder.path().string() << " has no row in " << document.string() << "\n";
        ++mistakes;
    }
    for (const auto& [folder, row] : order)
        for (const auto& file : fs::recursive_directory_iterator(sources / folder))
            if (file.is_regular_file()) mistakes += CheckFile(file.path(), row, order);
    std::cout << mistakes << " mistakes in " << order.size() << " folders\n";
    return mistakes > 0 || order.empty();
}
