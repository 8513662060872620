#pragma once
#include <optional>
#include <string>
#include <string_view>

// Reads anywhere, changes only what lies below the data folder. What fails is logged and answered with false.
struct Files {
    static std::optional<std::string> Read(const std::string& path);  // empty when it cannot be read
    static bool Write(const std::string& path, std::string_view bytes);  // whole or not at all; its folder must be there
    static std::string TryWrite(const std::string& path, std::string_view bytes);  // on any thread; says what failed
    static bool Move(const std::string& from, const std::string& to);  // replaces what is there
    static bool MakeFolders(const std::string& path);
    static bool Exists(const std::string& path);
    static bool Delete(const std::string& path);  // a folder with all that is in it; what is not there counts as deleted

    // The place of a name that a server, a download or a player chose. Throws when it would lead out of the folder.
    static std::string Inside(const std::string& folder, std::string_view name);
};
