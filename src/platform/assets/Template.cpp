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

std::function<Ref<Node>(const Ref<Node>&)> GeneratedRow(const std::string& name, const ClassInfo& type, int cells) {
    std::string part = "\"" + std::string(type.name) + "\": {}", json = part;
    for (int i = 0; i < cells; ++i) {
        auto share = [cells](int of) { return std::to_string(static_cast<float>(of) / static_cast<float>(cells)); };
        json = (i ? json + "," : "\"children\": [") + "{" + part + R"(, "name": ")" + type.name +
               R"(", "size": [-8, -8], "anchor": [)" + share(i) + ", 0, " + share(i + 1) + ", 1]}";
    }
    json = "{" + json + (cells ? "]}" : "}");
    return [name, &type, cells, json, row = std::shared_ptr<Prototype>()](const Ref<Node>& parent) mutable {
        if (!row) {
            std::string draft = DraftRow(type, cells, parent->GetLayout()->Size().x, parent.get());
            row = Prototype::Read("row " + name, draft.empty() ? json : draft, name);
        }
        return row->Make(parent);
    };
}

static const bool registered = AssetKind::Add<Template>(
    {".prefab"}, [](AssetKind::File&& file) -> Owned<Asset> { return Template::Read(file.path, file.bytes); });
