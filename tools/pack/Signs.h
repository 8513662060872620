#pragma once
#include <map>
#include <string>

// Draws placeholders for missing images: emoji on a background (the "plate"), as defined in the sample world's "signs.txt".
class Signs {
public:
    explicit Signs(const std::string& sampleFolder);
    std::string Draw(const std::string& path) const;  // returns a PNG file for "Assets/ArtRes/UI/ItemIcon/iron_sword.png"

private:
    struct Line {
        std::string plate;  // if empty, the plate of the image's folder is used
        std::u32string signs;
    };
    const Line* Find(const std::string& key) const;  // null when there is none
    const Line* FindByWord(const std::string& name) const;

    std::string m_plates;  // the folder that contains them
    std::map<std::string, Line> m_lines;
};
