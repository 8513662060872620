#include <filesystem>
#include <regex>

#include "Package.h"

// Models, effects and backgrounds have no files here: each stands in space as a box.
static const char* const kModel = R"({ "at": [0, 0, 0], "Renderer": {} })";

// What lies below Prefabs/UI is no model.
static void AddModels(const std::string& text, const std::regex& named, Assets& to) {
    for (std::sregex_iterator i(text.begin(), text.end(), named), end; i != end; ++i)
        to.try_emplace("Assets/" + (*i)[1].str() + ".prefab", kModel);
}

void AddMissingModels(Sample& sample, const std::string& sampleFolder, const std::string& sources) {
    static const std::regex inTables("\"((?:Prefabs|KV_Effects)/(?!UI/)[A-Za-z0-9_ /-]*[A-Za-z0-9_])\"");
    static const std::regex inSources("\"Assets/((?:Prefabs|KV_Effects)/(?!UI/)[A-Za-z0-9_ /-]+)\\.prefab\"");
    namespace fs = std::filesystem;
    for (const auto& [folder, named] : {std::pair(sampleFolder + "/tables", &inTables), std::pair(sources, &inSources)})
        if (fs::is_directory(folder))
            for (const auto& file : fs::recursive_directory_iterator(folder))
                if (file.path().extension() == ".json" || file.path().extension() == ".cpp")
                    AddModels(ReadFile(file.path()), *named, sample.assets);
}
