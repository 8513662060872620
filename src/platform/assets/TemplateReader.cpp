#include "platform/assets/TemplateReader.h"

#include "platform/assets/AssetKind.h"
#include "platform/assets/Template.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"

TemplateReader::TemplateReader(std::shared_ptr<const Prototype::Source> source, Prototype::Built& to, Node* above)
    : m_file(source->file), m_source(std::move(source)), m_built(to), m_above(above) {}

void TemplateReader::Read(JsonView json, const std::string& name, bool scene) {
    if (scene) {
        m_root = Node::MakeDetached(name, nullptr, true);
        m_built.root = m_root;
        ReadChildren(*m_root, json);
    } else MakeRoot(json, name);
    for (const Reference& reference : std::exchange(m_references, {})) Resolve(reference);
    Complete(*m_built.root);
}

void TemplateReader::LogError(const Node& node, const std::string& what) const {
    std::string path = node.name;
    for (Ref<Node> n = node.Parent(); n && n->Parent(); n = n->Parent()) path = n->name + "/" + path;
    Log::Error(m_file + ": " + path + ": " + what);
}

// Returns a node's "name" or, without one, the last part of its "field": "mIcon" for "mGold[1].mIcon" and "UI_Bag.mIcon".
static std::string NameOf(JsonView json, const std::string& byDefault) {
    if (auto name = json.Find("name"); name && name->GetKind() == JsonView::Text) return std::string(name->AsText());
    auto field = json.Find("field");
    std::string path;
    if (field && field->GetKind() == JsonView::Text) path = field->AsText();
    else if (field)
        field->Items([&](JsonView item) {
            if (path.empty()) path = item.AsText();
        });
    if (auto dot = path.rfind('.'); dot != path.npos) path.erase(0, dot + 1);
    return path.empty() ? byDefault : path;
}

// Such keys name components, for example "Image". All others describe the node itself.
static bool IsClassName(std::string_view key) { return !key.empty() && key[0] >= 'A' && key[0] <= 'Z'; }

static constexpr int kMaxUseDepth = 20;  // how deep templates can use each other

static std::string UsedPath(std::string_view path) { return std::string(path) + (path.ends_with(".prefab") ? "" : ".prefab"); }

// Returns the value of a key from the node's own description, or from the template that it uses.
static std::optional<JsonView> FindValue(JsonView json, std::string_view key, int depth = 0) {
    auto own = json.Find(key);
    auto use = json.Find("use");
    if (own || !use || depth > kMaxUseDepth) return own;
    Ref<Template> used = FindAsset(PointerTo<Template>, UsedPath(use->AsText())).As<Template>();
    return used ? FindValue(used->GetPrototype()->Json(), key, depth + 1) : std::nullopt;
}

Node& TemplateReader::MakeNode(JsonView json, Node* parent, const std::string& name) {
    auto at = FindValue(json, "at");
    const bool isIn3D = at && at->Count() == 3;
    const bool isParentLaidOut = !parent || parent->GetLayout();
    const bool laidOut = FindValue(json, "Canvas") || (isParentLaidOut && !isIn3D);
    auto use = json.Find("use");
    Ref<Node> node = Node::MakeDetached(NameOf(json, use ? BaseName(use->AsText()) : name), parent, !laidOut);
    if (!parent) {
        m_root = node;
        m_built.root = node;
    }
    if (laidOut) node->GetOrAdd<Layout>()->at = Vec2(0);  // at its anchors, not at its parent's pivot
    LayoutInFile inFile;
    ReadNode(*node, json, inFile);
    AddDefaultImage(*node);
    PlaceByDefault(*node, inFile);
    return *node;
}

void TemplateReader::ReadNode(Node& node, JsonView json, LayoutInFile& inFile) {
    if (auto use = json.Find("use")) {
        AddOwnClass(node, json);
        ReadUsedTemplate(node, std::string(use->AsText()), inFile);
    }
    json.Members([&](std::string_view key, JsonView value) {
        if (IsClassName(key)) AddComponent(node, key, value);
    });
    if (auto field = json.Find("field")) {
        if (field->GetKind() == JsonView::List) field->Items([&](JsonView path) { FillFieldAbove(node, path.AsText()); });
        else FillFieldAbove(node, field->AsText());
    }
    Place(node, json, inFile);
    ReadChildren(node, json);
    if (auto rows = json.Find("rows")) ReadRows(node, *rows);
}

void TemplateReader::ReadUsedTemplate(Node& node, const std::string& templatePath, LayoutInFile& inFile) {
    std::string path = UsedPath(templatePath);
    Ref<Template> used = FindAsset(PointerTo<Template>, path).As<Template>();
    m_built.assets.emplace_back(path, used);
    if (!used) return LogError(node, "there is no template " + path + " to use");
    if (std::ranges::find(m_uses, path) != m_uses.end()) return LogError(node, path + " uses itself");
    m_uses.push_back(path);
    Ref<Node> outer = std::exchange(m_root, node);
    auto outerSource = std::exchange(m_source, used->GetPrototype()->GetSource());
    try {
        ReadNode(node, used->GetPrototype()->Json(), inFile);
    } catch (const std::exception& error) {
        LogError(node, path + ": " + error.what());
    }
    m_source = std::move(outerSource);
    m_root = outer;
    m_uses.pop_back();
}

// ---- Position and size
// Reads a list of up to three numbers, or a single one for all three. Those that a list leaves out keep their values.
static Vec3 Numbers(JsonView value, Vec3 numbers) {
    if (value.GetKind() != JsonView::List) return Vec3(static_cast<float>(value.AsReal()));
    ReadPlain(std::span(&numbers.x, 3), value);
    return numbers;
}

static void SetAnchor(Layout& layout, JsonView value) {
    Vec4 shares(0);
    ReadPlain(std::span(&shares.x, 4), value);
    layout.anchorMin = {shares.x, shares.y};
    layout.anchorMax = value.Count() == 4 ? Vec2(shares.z, shares.w) : layout.anchorMin;
}

void TemplateReader::Place(Node& node, JsonView json, LayoutInFile& inFile) {
    Layout* layout = node.GetLayout();
    auto set = [&](std::string_view key, JsonView value) {
        if (key == "off") node.SetActive(!value.AsBool());
        else if (key == "tag") node.tag = value.AsText();
        else if (key == "layer")
            node.layer = value.GetKind() == JsonView::Text ? Layer(value.AsText()) : static_cast<int>(value.AsInt());
        else if (key == "turn")
            node.SetAngles(value.GetKind() == JsonView::List ? Numbers(value, Vec3(0)) : Vec3(0, 0, value.AsReal()));
        else if (key == "scale") node.SetLocalScale(Numbers(value, Vec3(1)));
        else if (key == "at" && !layout) node.SetLocalPos(Numbers(value, Vec3(0)));
        else if (key == "at") layout->at = Vec2(Numbers(value, Vec3(0)));
        else if (key == "size" && layout) {
            layout->size = Vec2(Numbers(value, Vec3(0)));
            inFile.size = true;
        } else if (key == "anchor" && layout) {
            SetAnchor(*layout, value);
            inFile.anchor = true;
        } else if (key == "pivot" && layout) layout->pivot = Vec2(Numbers(value, Vec3(0)));
        else if (key == "size" || key == "anchor" || key == "pivot")
            throw std::runtime_error("only nodes with a layout have one");
        else if (key != "name" && key != "field" && key != "children" && key != "rows" && key != "use")
            throw std::runtime_error("unknown key");
    };
    json.Members([&](std::string_view key, JsonView value) {
        if (IsClassName(key)) return;
        try {
            set(key, value);
        } catch (const std::exception& error) {
            LogError(node, std::string(key) + ": " + error.what());
        }
    });
}

void TemplateReader::PlaceByDefault(Node& node, const LayoutInFile& inFile) {
    Layout* layout = node.GetLayout();
    if (!layout || inFile.size) return;
    Ref<Image> image = node.Get<Image>();
    if (image && image->sprite) layout->size = image->sprite->Size();
    else if (node.Get<Control>() || node.Get<Text>()) layout->size = {160, 40};
    else if (!inFile.anchor) {
        layout->anchorMin = Vec2(0);
        layout->anchorMax = Vec2(1);
    }
}

// ---- Children and rows
void TemplateReader::ReadChildren(Node& node, JsonView json) {
    auto children = json.Find("children");
    if (!children) return;
    m_withChildren.insert(&node);
    try {
        children->Items([&](JsonView child) {
            if (child.GetKind() == JsonView::Record) MakeNode(child, &node, "Node");
            else LogError(node, "a child is not a node: " + child.Print().substr(0, 40));
        });
    } catch (const std::exception& error) {
        LogError(node, std::string("children: ") + error.what());
    }
}

void TemplateReader::ReadRows(Node& node, JsonView json) {
    Ref<LoopList> list = node.Get<LoopList>();
    if (!list) return LogError(node, "\"rows\" on a node without a LoopList");
    json.Items([&](JsonView row) {
        std::string name = NameOf(row, "Row");
        auto prototype = std::make_shared<Prototype>(m_source, row, name);  // keeps the text alive, to which `row` refers
        list->AddRowTemplate(name, [prototype](const Ref<Node>& parent) { return prototype->Make(parent); });
    });
}
