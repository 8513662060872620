#include <filesystem>
#include <regex>
#include <set>

#include "Package.h"

static std::set<std::string> ClassesIn(const std::string& sources) {
    static const std::regex named("\\bFIELDS\\((\\w+),");
    namespace fs = std::filesystem;
    std::set<std::string> names;
    for (const auto& file : fs::recursive_directory_iterator(sources)) {
        if (file.path().extension() != ".h" && file.path().extension() != ".cpp") continue;
        const std::string text = ReadFile(file.path());
        for (std::sregex_iterator i(text.begin(), text.end(), named), end; i != end; ++i) names.insert((*i)[1]);
    }
    return names;
}

void RemoveWindowsWithoutClass(Sample& sample, const std::string& sources) {
    const std::set<std::string> classes = ClassesIn(sources);
    if (classes.empty()) return;  // packed without the client's sources, as in tests
    std::erase_if(sample.assets, [&](const auto& asset) {
        const std::string name = std::filesystem::path(asset.first).stem().string();
        return asset.second == GeneratedWindow(name) && !classes.contains(name);
    });
}
