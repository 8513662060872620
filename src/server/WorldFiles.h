#pragma once
#include <future>
#include <map>
#include <optional>
#include <string>

// Stores the state of the players' worlds, one text for each. Without a folder, they are only kept in memory.
class WorldFiles {
public:
    explicit WorldFiles(std::string folder);
    WorldFiles(const WorldFiles&) = delete;
    ~WorldFiles();

    std::optional<std::string> Read(const std::string& name);
    void Write(const std::string& name, const std::string& text);
    bool CanSave() const { return m_lock >= 0; }
    bool LosesProgress() const { return !m_folder.empty() && !CanSave(); }  // another client saves, or the folder is read-only

private:
    std::string FileOf(const std::string& name) const { return m_folder + "/world-" + name + ".lua"; }
    void FinishWriting();
    std::string m_folder;
    int m_lock = -1;  // of the client that saves; a second one would overwrite its progress
    std::map<std::string, std::string> m_texts;  // texts that are not on the disk yet
    std::future<std::string> m_writing;  // returns the last error; uses m_texts until it is finished
};
