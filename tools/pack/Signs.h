#pragma once
#include <map>
#include <string>

// Draws the pictures that nobody drew: coloured signs on a plate, as "signs.txt" in the sample world's folder tells.
class Signs {
public:
    explicit Signs(const std::string& sampleFolder);
    std::string Draw(const std::string& path) const;  // "Assets/ArtRes/UI/ItemIcon/iron_sword.png": a PNG file

private:
    struct Line {
        std::string plate;  // empty: that of the folder
        std::u32string signs;
    };
    const Line* Find(const std::string& key) const;  // null when there is none
    const Line* FindByWord(const std::string& name) const;

    std::string m_plates;  // where they lie
    std::map<std::string, Line> m_lines;
};
