#include "platform/assets/Prototype.h"

#include "platform/assets/AssetKind.h"
#include "platform/assets/FieldPath.h"
#include "platform/assets/TemplateReader.h"

std::shared_ptr<Prototype> Prototype::Read(const std::string& file, std::string_view json, const std::string& name) {
    try {
        auto source = std::make_shared<Source>(file, json);
        JsonView root = source->json.Root();
        if (root.GetKind() != JsonView::Record)
            throw std::runtime_error("expected a template, found " + root.Print().substr(0, 40));
        return std::make_shared<Prototype>(std::move(source), root, name);
    } catch (const std::exception& error) {
        Log::Error(file + ": " + error.what());
    }
    return nullptr;
}

Prototype::Prototype(std::shared_ptr<const Source> source, JsonView json, std::string name, bool scene)
    : m_source(std::move(source)), m_json(json), m_name(std::move(name)), m_scene(scene) {}

Prototype::~Prototype() {
    if (m_built.root) m_built.root->Destroy();
}

Node& Prototype::Original(Node* above) {
    if (!IsValidFor(above)) {
        if (m_built.root) m_built.root->Destroy();
        m_built = {};
        TemplateReader(m_source, m_built, above).Read(m_json, m_name, m_scene);
    }
    return *m_built.root;
}

// Returns whether the original can be copied to a place below `above`, or has to be built again.
bool Prototype::IsValidFor(Node* above) const {
    if (!m_built.root) return false;
    for (const auto& [wanted, found] : m_built.searched)
        if ((FindAbove(above, {}, *wanted) != nullptr) != found) return false;
    for (const auto& [path, asset] : m_built.assets)
        if (!asset && HasAsset(path)) return false;  // was missing, but its bundle is open now
    return true;
}

Ref<Node> Prototype::Make(Ref<Node> parent) {
    Node::Copies copies;
    Ref<Node> made = Original(parent.get()).CopyDetached(copies);
    LinkOuterReferences(copies, parent.get());
    made->AddToScene(parent);
    return made;
}

std::vector<Ref<Node>> Prototype::MakeScene() {
    Node::Copies copies;
    Ref<Node> root = Original().CopyDetached(copies);
    std::vector<Ref<Node>> made(root->Children().begin(), root->Children().end());
    for (const Ref<Node>& node : made)
        if (node) node->AddToScene({});
    root->Destroy();
    return made;
}

void Prototype::LinkOuterReferences(const Node::Copies& copies, Node* above) const {
    for (const OuterReference& link : m_built.outerReferences) {
        auto& component = static_cast<Component&>(*copies.at(&*link.component));
        Node* found = FindAbove(above, link.name, *link.wanted);
        if (found) SetReference(*FindFieldByPath(component, link.path), *found);
        else if (link.inFile)
            Log::Error(m_source->file + ": " + component.node().name + ": nothing above has the " + link.wanted->name + " for " +
                       link.path);
    }
}
