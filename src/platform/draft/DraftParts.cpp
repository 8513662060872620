#include "platform/draft/DraftParts.h"

#include <sstream>

#include "platform/assets/AssetKind.h"
#include "platform/assets/Prototype.h"

std::shared_ptr<const DraftParts> DraftParts::Find() {
    static Ref<Template> known;
    static std::shared_ptr<const DraftParts> parts;
    Ref<Template> file = FindAsset(PointerTo<Template>, path).As<Template>();
    if (file && file != known) parts = std::make_shared<const DraftParts>(*file->GetPrototype());
    known = file;
    return file ? parts : nullptr;
}

static std::string NameOf(JsonView json) {
    auto name = json.Find("name");
    return name ? std::string(name->AsText()) : "";
}

DraftParts::DraftParts(const Prototype& file) : m_source(file.GetSource()) {
    auto children = file.Json().Find("children");
    if (!children) return;
    children->Items([&](JsonView json) {
        Part part{.json = json, .hasAnchor = json.Find("anchor").has_value()};
        std::istringstream name(NameOf(json));
        name >> part.type;
        for (std::string word; name >> word;) part.words.push_back(word);
        if (auto size = json.Find("size")) ReadPlain(std::span(&part.size.x, 2), *size);
        if (auto inside = json.Find("children"))
            inside->Items([&](JsonView child) { part.hasCaption |= NameOf(child) == "Caption"; });
        m_parts.push_back(std::move(part));
    });
}

const DraftParts::Part* DraftParts::PartFor(const ClassInfo& type, const std::vector<std::string>& words) const {
    auto fits = [&](const Part& part) {
        return part.words.empty() ||
               std::find_first_of(words.begin(), words.end(), part.words.begin(), part.words.end()) != words.end();
    };
    for (const ClassInfo* c = &type; c; c = c->base)
        for (const Part& part : m_parts)
            if (part.type == c->name && fits(part)) return &part;
    return nullptr;
}

const DraftParts::Part* DraftParts::PartNamed(std::string_view name) const {
    auto found = std::find_if(m_parts.begin(), m_parts.end(), [&](const Part& part) { return part.type == name; });
    return found == m_parts.end() ? nullptr : &*found;
}

bool DraftParts::IsWindow(const ClassInfo& type) const {
    const Part* frame = PartNamed("Window");
    const ClassInfo* base = frame && !frame->words.empty() ? FindClass(frame->words[0]) : nullptr;
    return base && type.Is(*base);
}

std::vector<std::string> WordsIn(std::string_view name) {
    if (name.starts_with("m_")) name.remove_prefix(2);
    else if (name.size() > 1 && name[0] == 'm' && std::isupper(static_cast<unsigned char>(name[1]))) name.remove_prefix(1);
    enum Kind { None, Lower, Upper, Digit };
    auto kindOf = [](char c) {
        auto letter = static_cast<unsigned char>(c);
        if (std::islower(letter)) return Lower;
        if (std::isupper(letter)) return Upper;
        return std::isdigit(letter) ? Digit : None;
    };
    std::vector<std::string> words;
    Kind before = None;
    for (std::size_t i = 0; i < name.size(); ++i) {
        const Kind kind = kindOf(name[i]);
        const Kind next = i + 1 < name.size() ? kindOf(name[i + 1]) : None;
        bool begins = kind != before && !(kind == Lower && before == Upper);
        begins |= kind == Upper && before == Upper && next == Lower;  // splits "VIPIcon" before the I
        if (begins && kind != None) words.emplace_back();
        if (kind != None) words.back() += static_cast<char>(std::tolower(static_cast<unsigned char>(name[i])));
        before = kind;
    }
    return words;
}
