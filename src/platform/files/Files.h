#pragma once
#include <optional>
#include <string>
#include <string_view>

// File access. Any file can be read, but only those inside the data folder can be changed. Failed changes are logged and return
// false.
struct Files {
    static std::optional<std::string> Read(const std::string& path);  // empty if the file cannot be read
    static bool Write(const std::string& path, std::string_view bytes);  // atomic; the folder must exist
    static std::string TryWrite(const std::string& path, std::string_view bytes);  // for any thread; returns the error, or ""
    static bool Move(const std::string& from, const std::string& to);  // replaces an existing file
    static bool MakeFolders(const std::string& path);
    static bool Exists(const std::string& path);
    static bool Delete(const std::string& path);  // deletes a folder with its content; true if the path does not exist

    // Returns the path of a file in the folder. For names from servers, downloads or players: throws if the path would lead out
    // of the folder.
    static std::string SafePath(const std::string& folder, std::string_view name);
};
