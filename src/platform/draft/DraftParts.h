#pragma once
#include "platform/assets/Template.h"

// The parts from which drafts are made: the children of a template in the package. Each part is named after the class that it is
// for, and may add words: "Button close back" is for buttons with one of these words in their field's name. A part with an anchor
// is put on top of the element that it belongs to, later parts above earlier ones. Other parts are placed side by side.
class DraftParts {
public:
    struct Part {
        std::string type{};
        std::vector<std::string> words{};
        JsonView json;
        Vec2 size{0};
        bool hasAnchor = false;
        bool hasCaption = false;  // a child "Caption" for a text
    };
    static constexpr const char* path = "Assets/Prefabs/UI/Look.prefab";
    static std::shared_ptr<const DraftParts> Find();  // null if the package has none, or its bundle is not open
    explicit DraftParts(const Prototype& file);

    // Returns the part for the class, or for its nearest base that has one: the first part that has no words or a matching one.
    const Part* PartFor(const ClassInfo& type, const std::vector<std::string>& words) const;
    const Part* PartNamed(std::string_view name) const;
    bool IsWindow(const ClassInfo& type) const;  // whether it derives from the class that the part "Window" names

private:
    std::vector<Part> m_parts;
    std::shared_ptr<const void> m_source;  // keeps the parsed file that the parts refer to
};

// Splits a name into words in lower case: "m_ReceiveBtnDesc" into receive, btn and desc.
std::vector<std::string> WordsIn(std::string_view name);
