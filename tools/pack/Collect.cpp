#include <lauxlib.h>

#include <algorithm>
#include <filesystem>
#include <memory>

#include "Package.h"
#include "platform/assets/AssetKind.h"
#include "platform/base/Bytes.h"
#include "platform/base/Json.h"

namespace fs = std::filesystem;

// Reads all files in the folder, by relative path. Separators and order are the same on every machine.
static Assets FilesIn(const fs::path& folder) {
    Assets files;
    if (!fs::is_directory(folder)) return files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) files[entry.path().lexically_relative(folder).generic_string()] = ReadFile(entry.path());
    return files;
}

static std::string WithoutExtension(const std::string& path) { return path.substr(0, path.rfind('.')); }

static void CheckJson(const std::string& file, const std::string& text) {
    try {
        JsonText read(text);
    } catch (const std::exception& error) {
        throw std::runtime_error(file + ", line " + std::to_string(LineOfMistake(text)) + ": " + error.what());
    }
}

// Reads all JSON files in the folder, and stops at the first syntax error.
static Assets JsonIn(const fs::path& folder) {
    Assets files = FilesIn(folder);
    for (const auto& [name, text] : files) CheckJson(folder.filename().string() + "/" + name, text);
    return files;
}

// Refuses patches with syntax errors. The client would ignore such a patch, and only the players' logs would show it.
static void CheckLua(const std::string& file, const std::string& text) {
    const std::unique_ptr<lua_State, decltype(&lua_close)> state(luaL_newstate(), &lua_close);
    if (luaL_loadbufferx(state.get(), text.data(), text.size(), ("=" + file).c_str(), "t") != LUA_OK)
        throw std::runtime_error(lua_tostring(state.get(), -1));
}

// Encrypts tables and patches as the client expects them.
static std::string Encipher(std::string text, const std::string& key) {
    Xor(text, key);
    return text;
}

// Returns the asset paths of all windows: "Assets/Prefabs/UI/UI_MailPanel.prefab".
static std::vector<std::string> WindowTemplates(const Assets& tables) {
    std::vector<std::string> paths;
    for (const auto& [name, text] : tables) {
        if (!fs::path(name).filename().string().starts_with("UIForm")) continue;
        JsonText json(text);
        auto rows = json.Root().Find("tvq");
        if (!rows) continue;
        rows->Items([&](JsonView row) {
            if (auto path = row.Find("Path"); path && !path->AsText().empty())
                paths.push_back("Assets/" + std::string(path->AsText()) + ".prefab");
        });
    }
    return paths;
}

std::string GeneratedWindow(const std::string& className) { return "{ \"" + className + "\": {} }"; }

// Adds all templates in the folder. A window's template may lie at its asset path or directly in the folder.
static void AddTemplates(const fs::path& folder, const std::vector<std::string>& windows, Assets& to) {
    for (auto& [name, text] : JsonIn(folder)) {
        const std::string file = WithoutExtension(name) + ".prefab";
        std::string path = "Assets/" + file;
        if (name.find('/') == name.npos) {
            const auto isOfThisFile = [&](const std::string& window) { return BaseName(window) == BaseName(path); };
            const auto window = std::find_if(windows.begin(), windows.end(), isOfThisFile);
            path = window == windows.end() ? "Assets/Prefabs/UI/" + file : *window;
        }
        to[path] = std::move(text);
    }
    for (const std::string& window : windows) to.try_emplace(window, GeneratedWindow(BaseName(window)));
}

static void AddTables(const Assets& tables, const std::string& key, Assets& to) {
    for (const auto& [name, text] : tables) {
        const bool isInFolder = name.find('/') != name.npos;
        to[(isInFolder ? "Assets/" : "Assets/Table/") + WithoutExtension(name) + ".bytes"] = Encipher(text, key);
    }
}

static void AddPatches(const fs::path& folder, const std::string& key, const std::string& privateKey, Assets& to) {
    for (const auto& [name, text] : FilesIn(folder)) {
        CheckLua("patch/" + name, text);
        const std::string path = "Assets/HotPatchBytes/" + WithoutExtension(name);
        std::string file = Encipher(text, key);
        to[path + ".sig.bytes"] = Sign(file, privateKey);
        to[path + ".bytes"] = std::move(file);
    }
}

static std::string ReadTableKey(const std::string& settings) {
    CheckJson("settings.json", settings);
    JsonText json(settings);
    try {
        return FromHex(json.Root().Find("tableKey").value().AsText());
    } catch (const std::exception&) {
        throw std::runtime_error("settings.json needs a \"tableKey\" of hexadecimal digits");
    }
}

Sample CollectSample(const std::string& folder, const std::string& privateKey) {
    const fs::path root = folder;
    const std::string tableKey = ReadTableKey(ReadFile(root / "settings.json"));
    Sample sample;
    for (auto& [name, bytes] : FilesIn(root / "assets")) sample.assets["Assets/" + name] = std::move(bytes);
    const Assets tables = JsonIn(root / "tables");
    AddTables(tables, tableKey, sample.assets);
    for (auto& [name, text] : JsonIn(root / "skills")) sample.assets["Assets/Skill/" + name] = std::move(text);
    AddPatches(root / "patch", tableKey, privateKey, sample.assets);
    AddTemplates(root / "templates", WindowTemplates(tables), sample.assets);

    for (auto& [name, text] : JsonIn(root / "scenes"))
        sample.scenes["Assets/Scenes/" + WithoutExtension(name) + ".prefab"] = std::move(text);

    for (auto& [name, bytes] : FilesIn(root / "builtin")) {
        const bool isTemplate = name.starts_with("templates/") && name.ends_with(".json");
        sample.builtIn[isTemplate ? WithoutExtension(name) + ".prefab" : name] = std::move(bytes);
    }
    sample.builtIn["Settings.json"] = "{\"tableKey\":\"" + ToHex(tableKey) + "\",\"patchKey\":\"" + PublicKey(privateKey) + "\"}";
    return sample;
}
