// Reads the components of a template's nodes and their values.
#include "platform/assets/AssetKind.h"
#include "platform/assets/FieldPath.h"
#include "platform/assets/MethodBinding.h"
#include "platform/assets/TemplateReader.h"
#include "platform/ui/Control.h"
#include "platform/ui/Image.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/Toggle.h"

// Returns one of several components of a class, counted from 1.
static Ref<Component> FindNumbered(Node& node, const ClassInfo& type, int number) {
    int count = 0;
    for (Component* component : node.Components()) {
        if (!FindClass(typeid(*component))->Is(type)) continue;
        if (++count == number) return component;
    }
    return {};
}

// Adds the client's own classes that are named beside "use". This is done before the used template is read, so that its values
// for a base class go to the derived component instead of a second one.
void TemplateReader::AddOwnClass(Node& node, JsonView json) {
    json.Members([&](std::string_view key, JsonView) {
        const ClassInfo* type = FindClass(key);
        if (type && !type->platform && IsComponent(*type) && type->make && !node.Get(*type)) node.Add(*type);
    });
}

// `key` is the name of a class: "Image", or "Image#2" for a second component of it.
void TemplateReader::AddComponent(Node& node, std::string_view key, JsonView values) {
    std::size_t hash = std::min(key.find('#'), key.size());
    std::string name(key.substr(0, hash));
    int number = hash < key.size() ? std::atoi(key.data() + hash + 1) : 1;
    const ClassInfo* type = FindClass(name);
    if (!type || !IsComponent(*type) || !type->make) return LogError(node, "unknown class " + name);
    Ref<Component> component = FindNumbered(node, *type, number);
    if (!component) component = node.Add(*type);
    if (auto* toggle = dynamic_cast<Toggle*>(&*component)) toggle->groupRoot = m_root;
    if (values.GetKind() == JsonView::Record)
        values.Members([&](std::string_view field, JsonView value) { Set(*component, field, value); });
    else if (values.GetKind() != JsonView::Null) SetFirst(*component, values);
}

// Reads the short form, such as "Text": "Mail". It sets the first field of the class, or of the nearest base whose first field
// takes the value.
void TemplateReader::SetFirst(Component& component, JsonView value) {
    std::string problem;
    for (const ClassInfo* c = FindClass(typeid(component)); c; c = c->base) {
        std::optional<NamedField> first;
        EachField(*c, &component, [&](const NamedField& field) {
            if (!first && field.owner == c) first = field;
        });
        if (!first) continue;
        try {
            return SetValue(component, std::string(first->name), *first, value);
        } catch (const std::exception& error) {
            if (problem.empty()) problem = std::string(first->name) + ": " + error.what();
        }
    }
    LogError(component.node(), Demangle(typeid(component)) + (problem.empty() ? " has no field to set" : "." + problem));
}

static int PointerKind(std::string_view name) {
    static const char* const names[] = {"Enter",        "Exit",     "Down",    "Up",     "Click",  "BeforeDrag",
                                        "BeginDrag",    "Drag",     "EndDrag", "Drop",   "Scroll", "Select",
                                        "UpdateSelect", "Deselect", "Move",    "Submit", "Cancel"};
    static_assert(std::size(names) == Pointer::Count);
    return static_cast<int>(std::find(std::begin(names), std::end(names), name) - std::begin(names));
}

void TemplateReader::Set(Component& component, std::string_view key, JsonView value) {
    const ClassInfo& type = *FindClass(typeid(component));
    std::string path(key);
    try {
        if (key == "enabled" && value.GetKind() == JsonView::Bool) return component.SetEnabled(value.AsBool());
        if (dynamic_cast<PointerEvents*>(&component)) {
            int kind = PointerKind(key);
            if (kind < Pointer::Count) path = "on[" + std::to_string(kind) + "]";
        } else if (!FindField(type, &component, path)) path = "m_" + path;  // files may leave out the prefix
        auto field = FindFieldByPath(component, path);
        if (!field) throw std::runtime_error("no such field");
        SetValue(component, path, *field, value);
    } catch (const std::exception& error) {
        LogError(component.node(), std::string(type.name) + "." + std::string(key) + ": " + error.what());
    }
}

void TemplateReader::SetValue(Component& component, const std::string& path, const Field& field, JsonView value) {
    const Type& type = *field.type;
    m_filled.insert({&component, path});
    if (value.GetKind() == JsonView::Null) return;  // left empty on purpose, so nothing is generated
    if (type.kind == Type::Plain) type.read(field.address, value);
    else if (type.kind == Type::Callbacks) Bind(component, field, value);
    else if (type.kind == Type::Handle) {
        std::string text(value.AsText());
        if (AssetKind::Known(type.pointer)) SetAsset(component, field, text);
        else m_references.push_back({&component, path, text, m_root});
    } else if (type.kind == Type::Record) {
        value.Members([&](std::string_view key, JsonView member) {
            auto inner = FindField(*type.record, field.address, key);
            if (!inner) throw std::runtime_error("no field " + std::string(key));
            SetValue(component, path + "." + std::string(key), *inner, member);
        });
        m_filled.erase({&component, path});  // members that the file does not set are still generated
    } else SetItems(component, path, field, value);
}

void TemplateReader::SetItems(Component& component, const std::string& path, const Field& field, JsonView value) {
    const Type& type = *field.type;
    if (type.kind == Type::Map)
        return value.Members([&](std::string_view key, JsonView item) {
            SetValue(component, path + "." + std::string(key), {type.getOrAdd(field.address, key), type.item}, item);
        });
    if (type.kind != Type::List && type.kind != Type::Array) throw std::runtime_error("templates cannot set this type of field");
    if (type.kind == Type::List && value.GetKind() == JsonView::Int) {  // the number of items to generate
        m_counts[{&component, path}] = static_cast<int>(std::clamp<std::int64_t>(value.AsInt(), 0, 200));
        m_filled.erase({&component, path});
        return;
    }
    int i = 0;
    std::size_t capacity = value.Count();
    auto* first = static_cast<std::byte*>(type.kind == Type::List ? type.resize(field.address, capacity)
                                                                  : type.items(field.address, capacity));
    value.Items([&](JsonView item) {
        if (static_cast<std::size_t>(i) >= capacity)
            throw std::runtime_error("the list has a fixed length of " + std::to_string(capacity));
        SetValue(component, path + "[" + std::to_string(i) + "]",
                 {first + static_cast<std::size_t>(i) * type.item->size, type.item}, item);
        ++i;
    });
}

void TemplateReader::SetAsset(const Component& component, const Field& field, const std::string& path) {
    Ref<Asset> asset = FindAsset(field.type->pointer, path);
    m_built.assets.emplace_back(path, asset);
    if (!asset) return LogError(component.node(), "no asset " + path);
    *static_cast<RefBase*>(field.address) = asset;
}

static Value Argument(JsonView value) {
    switch (value.GetKind()) {
        case JsonView::Bool: return value.AsBool();
        case JsonView::Double: return value.AsReal();
        case JsonView::Text: return std::string(value.AsText());
        case JsonView::Int:
            if (value.AsInt() == static_cast<int>(value.AsInt())) return static_cast<int>(value.AsInt());
            return value.AsInt();
        default: throw std::runtime_error("an argument must be a number, a text, true or false");
    }
}

// Binds an event to a method: "OnClickPet", "UI_Battle.OnClickPet" or, with arguments, ["Move", true].
void TemplateReader::Bind(Component& component, const Field& field, JsonView value) {
    MethodBinding binding;
    binding.from = component;
    std::string method;
    if (value.GetKind() != JsonView::List) method = value.AsText();
    else
        value.Items([&](JsonView item) {
            if (method.empty()) method = item.AsText();
            else binding.arguments.push_back(Argument(item));
        });
    if (auto dot = method.find('.'); dot != method.npos) {
        binding.type = FindClass(method.substr(0, dot));
        if (!binding.type) throw std::runtime_error("unknown class " + method.substr(0, dot));
        method.erase(0, dot + 1);
    }
    binding.method = method;
    field.type->bindings(field.address)->push_back(std::make_shared<MethodBinding>(std::move(binding)));
}

// ---- Fields of components above that this node fills
void TemplateReader::FillFieldAbove(Node& node, std::string_view path) {
    std::string_view first = path.substr(0, path.find('.'));
    const ClassInfo* named = first.size() < path.size() ? FindClass(first) : nullptr;
    if (named) path.remove_prefix(first.size() + 1);
    std::string_view name = path.substr(0, path.find_first_of(".["));
    for (Node* above = node.Parent().get(); above; above = above->Parent().get())
        for (Component* c : above->Components()) {
            const ClassInfo& type = *FindClass(typeid(*c));
            if ((named && !type.Is(*named)) || !FindField(type, c, name)) continue;
            auto field = FindFieldByPath(*c, path);
            if (!field) return LogError(node, std::string(type.name) + " has no field " + std::string(path));
            return AssignNode(*c, std::string(path), *field, node);
        }
    LogError(node, "nothing above has a field " + std::string(path));
}

void TemplateReader::AssignNode(Component& above, std::string path, Field field, Node& node) {
    if (field.type->kind == Type::List || field.type->kind == Type::Array) {  // takes the next free item
        path += "[" + std::to_string(m_counts[{&above, path}]++) + "]";
        auto item = FindFieldByPath(above, path);
        if (!item) return LogError(node, "there is no item " + path);
        field = *item;
    }
    m_filled.insert({&above, path});
    if (!SetReference(field, node, true)) LogError(node, "cannot be the " + path + " of " + FindClass(typeid(above))->name);
}

// ---- References to other nodes, resolved once all nodes exist
void TemplateReader::Resolve(const Reference& reference) {
    Node& from = reference.component->node();
    std::string_view text = reference.text;
    auto field = FindFieldByPath(*reference.component, reference.path);
    const ClassInfo* wanted = field ? FindClassByPointer(field->type->pointer) : nullptr;
    if (!wanted) return LogError(from, reference.path + " refers to a class without fields");
    Node* target = nullptr;
    if (text == ".") target = &from;
    else if (text == "/") target = reference.root.get();
    else if (text.starts_with('/')) target = reference.root->Child(text.substr(1)).get();
    else if (!text.starts_with('^')) target = from.Child(text).get();
    else {
        const std::string name(text.substr(1));
        target = FindAbove(&from, name, *wanted);
        if (!target) {  // it may be above the place where the template is used
            m_built.outerReferences.push_back({reference.component, reference.path, name, wanted, true});
            return;
        }
    }
    if (!target) LogError(from, reference.path + ": no node " + reference.text);
    else if (!SetReference(*field, *target)) LogError(from, reference.path + ": " + reference.text + " has no " + wanted->name);
}

void TemplateReader::AddDefaultImage(Node& node) {
    if (node.GetLayout() && node.Get<Control>() && !node.Get<Graphic>()) node.Add<Image>()->color = {.35F, .42F, .55F, 1};
}
