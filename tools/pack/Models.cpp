#include <filesystem>
#include <regex>

#include "Package.h"

// Models, effects and backgrounds have no files here: each stands in space as a box with its name on it.
static const char* const kModel = R"({ "at": [0, 0, 0], "Renderer": {} })";

// Tables say "Prefabs/Actor/ada", the client's sources "Assets/Prefabs/Npc/base.prefab". What lies below Prefabs/UI is no model.
static void AddModels(const std::string& text, Assets& to) {
    static const std::regex named("\"(?:Assets/)?((?:Prefabs|KV_Effects)/(?!UI/)[A-Za-z0-9_ /-]+?)(\\.prefab)?\"");
    for (std::sregex_iterator i(text.begin(), text.end(), named), end; i != end; ++i)
        if (!(*i)[1].str().ends_with('/')) to.try_emplace("Assets/" + (*i)[1].str() + ".prefab", kModel);
}

void AddMissingModels(Sample& sample, const std::string& sampleFolder, const std::string& sources) {
    namespace fs = std::filesystem;
    for (const std::string& folder : {sampleFolder + "/tables", sources})
        if (fs::is_directory(folder))
            for (const auto& file : fs::recursive_directory_iterator(folder))
                if (file.path().extension() == ".json" || file.path().extension() == ".cpp") AddModels(ReadFile(file.path()), sample.assets);
}
