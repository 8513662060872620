#include "platform/assets/Template.h"

#include "platform/assets/AssetKind.h"
#include "platform/assets/Prototype.h"
#include "platform/draft/Draft.h"
#include "platform/ui/Layout.h"

Template::Template(std::shared_ptr<Prototype> prototype) : m_prototype(std::move(prototype)) {}

Owned<Template> Template::Read(const std::string& file, std::string_view json) {
    std::string name = BaseName(file);
    auto prototype = Prototype::Read(file, json, name);
    if (!prototype) prototype = Prototype::Read(file, "{}", name);
    auto made = MakeOwned<Template>(std::move(prototype));
    made->name = name;
    return made;
}

Ref<Node> Template::Make(Ref<Node> parent) { return m_prototype->Make(parent); }
Node& Template::Original() { return m_prototype->Original(); }

const std::vector<std::string>& Template::Generated() {
    Original();
    return m_prototype->Generated();
}

// Returns the text of a row without a draft: one object of the class, or `cells` equally wide ones.
static std::string PlainRow(const ClassInfo& type, int cells) {
    const std::string object = '"' + std::string(type.name) + "\": {}";
    if (cells == 0) return "{" + object + "}";
    auto edge = [cells](int cell) { return std::to_string(static_cast<float>(cell) / static_cast<float>(cells)); };
    std::string children;
    for (int i = 0; i < cells; ++i) {
        if (i > 0) children += ",";
        children += "{" + object + R"(, "name": ")" + type.name + R"(", "size": [-8, -8], "anchor": [)" + edge(i) + ", 0, " +
                    edge(i + 1) + ", 1]}";
    }
    return "{\"children\": [" + children + "]}";
}

std::function<Ref<Node>(const Ref<Node>&)> GeneratedRow(const std::string& name, const ClassInfo& type, int cells) {
    return [name, &type, cells, row = std::shared_ptr<Prototype>()](const Ref<Node>& parent) mutable {
        if (!row) {
            std::string draft = DraftRow(type, cells, parent->GetLayout()->Size().x, parent.get());
            row = Prototype::Read("row " + name, draft.empty() ? PlainRow(type, cells) : draft, name);
        }
        return row->Make(parent);
    };
}

static const bool registered = AssetKind::Add<Template>(
    {".prefab"}, [](AssetKind::File&& file) -> Owned<Asset> { return Template::Read(file.path, file.bytes); });
