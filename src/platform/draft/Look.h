#pragma once
#include "platform/assets/Template.h"

// How the package wants things to look that nobody has laid out: a template whose children are the parts. Each is named
// after the class that it serves, and may add words: "Button close back" is for buttons with one of these in their name.
// One with an anchor lies on what it belongs to, later ones on top; the others stand beside each other.
class Look {
public:
    struct Part {
        std::string type{};
        std::vector<std::string> words{};
        JsonView json;
        Vec2 size{0};
        bool lies = false;
        bool speaks = false;  // has a child "Caption" for a text
    };
    static constexpr const char* path = "Assets/Prefabs/UI/Look.prefab";
    static std::shared_ptr<const Look> Find();  // null: there is none, or its bundle is not open
    explicit Look(const Prototype& file);

    // For the class or the nearest base that has one; the first with a fitting word, else the one without words.
    const Part* For(const ClassInfo& type, const std::vector<std::string>& words) const;
    const Part* Named(std::string_view name) const;
    bool IsWindow(const ClassInfo& type) const;  // one with the frame: "Window" names the base of their classes

private:
    std::vector<Part> m_parts;
    std::shared_ptr<const void> m_source;  // the parsed file
};

// "m_ReceiveBtnDesc": receive, btn, desc
std::vector<std::string> WordsIn(std::string_view name);
