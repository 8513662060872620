#include <filesystem>
#include <regex>

#include "Package.h"

// The placeholder for a missing model, effect or background: a box.
static const char* const kModel = R"({ "at": [0, 0, 0], "Renderer": {} })";

// Adds a placeholder for each path that the expression finds. The expressions exclude Prefabs/UI, which contains windows.
static void AddModels(const std::string& text, const std::regex& named, Assets& to) {
    for (std::sregex_iterator i(text.begin(), text.end(), named), end; i != end; ++i)
        to.try_emplace("Assets/" + (*i)[1].str() + ".prefab", kModel);
}

void AddMissingModels(Sample& sample, const std::string& sampleFolder, const std::string& sources) {
    static const std::regex inTables("\"((?:Prefabs|KV_Effects)/(?!UI/)[A-Za-z0-9_ /-]*[A-Za-z0-9_])\"");
    static const std::regex inSources("\"Assets/((?:Prefabs|KV_Effects)/(?!UI/)[A-Za-z0-9_ /-]+)\\.prefab\"");
    namespace fs = std::filesystem;
    for (const auto& [folder, named] : {std::pair(sampleFolder + "/tables", &inTables), std::pair(sources, &inSources)}) {
        if (!fs::is_directory(folder)) continue;
        for (const auto& file : fs::recursive_directory_iterator(folder)) {
            const std::string kind = file.path().extension().string();
            if (kind == ".json" || kind == ".cpp") AddModels(ReadFile(file.path()), *named, sample.assets);
        }
    }
}
