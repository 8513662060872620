#pragma once
#include <future>
#include <map>
#include <optional>
#include <string>

// What the players' worlds have come to, a text for each. It lies in a folder, or without one only in memory.
class WorldFiles {
public:
    explicit WorldFiles(std::string folder);
    WorldFiles(const WorldFiles&) = delete;
    ~WorldFiles();

    std::optional<std::string> Read(const std::string& name);
    void Write(const std::string& name, const std::string& text);
    bool Lasting() const { return m_lock >= 0; }
    bool Forgets() const { return !m_folder.empty() && !Lasting(); }  // although it should not

private:
    std::string FileOf(const std::string& name) const { return m_folder + "/world-" + name + ".lua"; }
    void FinishWriting();
    std::string m_folder;
    int m_lock = -1;  // held by the client that writes: another one would undo what was played in it
    std::map<std::string, std::string> m_texts;  // that lie nowhere else
    std::future<std::string> m_writing;  // what failed; it has the texts until then
};
