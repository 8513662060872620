// Generates what a template leaves out, so that every window can be opened, clicked and tested before it has a finished template.
#include <tuple>

#include "platform/assets/AssetKind.h"
#include "platform/assets/FieldPath.h"
#include "platform/assets/TemplateReader.h"
#include "platform/draft/Draft.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"

static void Fill(Layout& layout, Vec4 shares, float margin) {
    layout.anchorMin = {shares.x, shares.y};
    layout.anchorMax = {shares.z, shares.w};
    layout.at = Vec2(0);
    layout.size = Vec2(-2 * margin);
}

// Spreads generated nodes over their whole parent if they are `alone` in it, otherwise in lines along its lower edge.
static void Arrange(const std::vector<Node*>& nodes, bool alone) {
    constexpr float kMargin = 4, kLineHeight = 48, kColumnsAtEdge = 8;
    constexpr float kColumnsPerLine = 1.5F;  // columns in relation to lines, if the nodes fill their parent
    const auto count = static_cast<float>(nodes.size());
    const float columns = alone ? std::ceil(std::sqrt(count * kColumnsPerLine)) : kColumnsAtEdge;
    const float lines = std::ceil(count / columns);
    for (std::size_t i = 0; i < nodes.size(); ++i) {
        Layout& layout = *nodes[i]->GetLayout();
        const float column = std::fmod(static_cast<float>(i), columns);
        const float line = std::floor(static_cast<float>(i) / columns);
        if (alone) {
            Fill(layout, {column / columns, 1 - (line + 1) / lines, (column + 1) / columns, 1 - line / lines}, kMargin);
            continue;
        }
        Fill(layout, {column / columns, 0, (column + 1) / columns, 0}, kMargin);
        layout.size.y = kLineHeight - 2 * kMargin;
        layout.at.y = (line + 0.5F) * kLineHeight;
    }
}

// Adds the classes that a node names. Returns false if it has anything else than components of the client, such as a position.
static bool AddClasses(JsonView node, bool isRoot, std::vector<const ClassInfo*>& classes) {
    if (node.GetKind() != JsonView::Record) return false;
    bool onlyClasses = true;
    node.Members([&](std::string_view key, JsonView) {
        if (isRoot && key == "children") return;  // the pages, which DraftOf adds
        const ClassInfo* type = FindClass(key);
        onlyClasses &= type && !type->platform && type->make && IsComponent(*type);
        classes.push_back(type);
    });
    return onlyClasses;
}

// Returns a drafted template if the file only names a class of the client, such as a window, and perhaps those of its pages.
// Otherwise returns "".
static std::string DraftOf(JsonView json) {
    std::vector<const ClassInfo*> classes;
    bool onlyClasses = AddClasses(json, true, classes) && classes.size() == 1;
    if (!onlyClasses) return "";
    if (auto pages = json.Find("children")) pages->Items([&](JsonView page) { onlyClasses &= AddClasses(page, false, classes); });
    return onlyClasses ? DraftWindow(classes) : "";
}

void TemplateReader::MakeRoot(JsonView json, const std::string& name) {
    std::string draft = DraftOf(json);
    if (draft.empty()) {
        MakeNode(json, nullptr, name);
        return;
    }
    auto file = std::exchange(m_source, std::make_shared<Prototype::Source>(m_file, draft));
    MakeNode(m_source->json.Root(), nullptr, name);
    m_source = std::move(file);
    json.Members([&](std::string_view key, JsonView value) {
        if (key != "children") AddComponent(*m_built.root, key, value);
    });
}

// Adds a drafted template to a node within a file, for a class of the client none of whose fields the file fills. The node keeps
// its position and size.
void TemplateReader::Draft(Node& node) {
    for (Component* component : node.Components()) {
        const ClassInfo& type = *FindClass(typeid(*component));
        auto filled = m_filled.lower_bound({component, ""});
        if (type.platform || !type.make || (filled != m_filled.end() && filled->first == component)) continue;
        std::string draft = DraftPart(type, node.GetLayout()->Size(), &node);
        if (draft.empty()) continue;
        Layout& layout = *node.GetLayout();
        auto placement = std::tie(layout.anchorMin, layout.anchorMax, layout.pivot, layout.at, layout.size);
        const std::tuple<Vec2, Vec2, Vec2, Vec2, Vec2> placementInFile = placement;
        auto file = std::exchange(m_source, std::make_shared<Prototype::Source>(m_file, draft));
        LayoutInFile inFile;
        ReadNode(node, m_source->json.Root(), inFile);
        m_source = std::move(file);
        for (const Reference& reference : std::exchange(m_references, {})) Resolve(reference);
        placement = placementInFile;
        return;
    }
}

void TemplateReader::Complete(Node& node) {
    if (node.GetLayout()) {
        if (!m_withChildren.contains(&node)) Draft(node);
        for (std::size_t i = 0; i < node.Components().size(); ++i) {
            Component& component = *node.Components()[i];
            std::vector<NamedField> fields;
            EachField(*FindClass(typeid(component)), &component, [&](const NamedField& field) {
                if (!field.optional) fields.push_back(field);
            });
            for (const NamedField& field : fields) Generate({component, std::string(field.name), std::string(field.name)}, field);
        }
        Arrange(std::exchange(m_generated, {}), !m_withChildren.contains(&node));
    }
    for (std::size_t i = 0; i < node.Children().size(); ++i) Complete(*node.Children()[i]);
}

void TemplateReader::Generate(const Missing& missing, const Field& field) {
    const Type& type = *field.type;
    if (m_filled.contains({&missing.component, missing.path})) return;
    if (type.kind == Type::Array || type.kind == Type::List) return GenerateItems(missing, field);
    if (type.kind == Type::Record)
        return EachField(*type.record, field.address, [&](const NamedField& member) {
            if (member.optional) return;
            std::string name(member.name);
            Generate({missing.component, missing.path + "." + name, missing.name + "." + name, missing.inList}, member);
        });
    if (type.kind != Type::Handle || AssetKind::Known(type.pointer) || *static_cast<RefBase*>(field.address)) return;
    const ClassInfo* wanted = FindClassByPointer(type.pointer);
    if (!wanted || (!IsNode(*wanted) && !IsComponent(*wanted))) return;
    if (!wanted->platform && UseObjectAbove(missing, *wanted, field)) return;
    GenerateNode(missing, *wanted);
}

// Returns whether nodes have to be generated for a field of this type.
static bool HasNodes(Node& node, const Type& type, void* address) {
    if (type.kind == Type::Handle) {
        const ClassInfo* wanted = FindClassByPointer(type.pointer);
        if (!wanted || (!IsNode(*wanted) && !IsComponent(*wanted))) return false;
        return wanted->platform || !FindAbove(&node, {}, *wanted);  // no object is generated inside one of its own class
    }
    bool found = false;
    if (type.kind == Type::Record)
        EachField(*type.record, address,
                  [&](const NamedField& member) { found |= !member.optional && HasNodes(node, *member.type, member.address); });
    if (type.kind == Type::Array) {
        std::size_t count = 0;
        void* first = type.items(address, count);
        found = count && HasNodes(node, *type.item, first);
    }
    return found;
}

void TemplateReader::GenerateItems(const Missing& missing, const Field& field) {
    const Type& type = *field.type;
    Node& node = missing.component.node();
    std::size_t count = 0;
    type.items(field.address, count);
    if (type.kind == Type::List && count == 0) {
        constexpr std::size_t kDefaultCount = 4;
        auto requested = m_counts.find({&missing.component, missing.path});
        const std::size_t wanted = requested == m_counts.end() ? kDefaultCount : static_cast<std::size_t>(requested->second);
        void* first = type.resize(field.address, 1);
        const bool hasNodes = HasNodes(node, *type.item, first);
        type.resize(field.address, hasNodes ? wanted : 0);
        if (!hasNodes) return;
    }
    auto* first = static_cast<std::byte*>(type.items(field.address, count));
    if (count == 0 || !HasNodes(node, *type.item, first)) return;
    for (std::size_t i = 0; i < count; ++i) {
        std::string index = "[" + std::to_string(i) + "]";
        Generate({missing.component, missing.path + index, missing.name + index, true}, {first + i * type.item->size, type.item});
    }
}

// Returns true if a field of this class needs no generated node because there is such an object above, which the field then
// refers to: a cell finds its window. Items of lists stay empty. This also keeps a class from being generated inside itself.
bool TemplateReader::UseObjectAbove(const Missing& missing, const ClassInfo& type, const Field& field) {
    Node& node = missing.component.node();
    if (Node* found = FindAbove(&node, {}, type)) {
        if (!missing.inList) SetReference(field, *found);
        return true;
    }
    if (missing.inList) return false;
    bool outside = FindAbove(m_above, {}, type) != nullptr;
    m_built.searched.emplace_back(&type, outside);
    if (outside) m_built.outerReferences.push_back({missing.component, missing.path, "", &type, false});
    return outside;
}

static void AddCaption(Node& node, const std::string& caption) {
    if (Ref<Text> text = node.Get<Text>()) text->text = caption;
    if (!node.Get<Button>() && !node.Get<Toggle>()) return;
    Ref<Node> label = Node::MakeDetached("Text", &node);
    Fill(*label->GetLayout(), {0, 0, 1, 1}, 2);
    Ref<Text> text = label->Add<Text>();
    text->text = caption;
    text->hits = false;
}

void TemplateReader::GenerateNode(const Missing& missing, const ClassInfo& type) {
    const bool isBaseOfImage = !type.make && !IsNode(type) && Registered<Image>::info.Is(type);
    const ClassInfo& made = isBaseOfImage ? Registered<Image>::info : type;
    Node& parent = missing.component.node();
    if (!made.make && !IsNode(made)) return LogError(parent, missing.path + ": no " + type.name + " can be generated");
    Ref<Node> node = Node::MakeDetached(missing.name, &parent);
    if (!IsNode(made) && !node->Get(made)) node->Add(made);
    AddDefaultImage(*node);
    AddCaption(*node, missing.name);
    SetReference(*FindFieldByPath(missing.component, missing.path), *node);
    m_generated.push_back(node.get());
    m_built.generated.push_back(std::string(FindClass(typeid(missing.component))->name) + "." + missing.path);
}
