#include "platform/render/Shader.h"

#include "platform/base/Fields.h"
#include "platform/base/Log.h"

// The shaders that Shader::Find finds by name. Those in bundles are found by their paths.
static constexpr char kShaders[] =
#include "platform/render/Shaders.inc"
    ;

static std::map<std::string, Owned<Shader>, std::less<>>& AllShaders() {
    static auto& all = *new std::map<std::string, Owned<Shader>, std::less<>>;
    return all;
}

MaterialValue ReadMaterialValue(const JsonView& value, FunctionRef<Ref<Texture>(std::string_view path)> texture) {
    switch (value.GetKind()) {
        case JsonView::Int:
        case JsonView::Double: return static_cast<float>(value.AsReal());
        case JsonView::List: {
            Vec4 vector(0);
            ReadPlain(std::span(&vector.x, 4), value);
            return vector;
        }
        default: {
            std::string_view text = value.AsText();
            if (text.starts_with('#')) return Color::Parse(text);
            return texture(text);
        }
    }
}

Owned<Shader> Shader::Read(std::string_view name, const JsonView& from) {
    Owned<Shader> shader = MakeOwned<Shader>();
    shader->name = name;
    from.Members([&](std::string_view key, JsonView value) {
        if (key == "queue") shader->queue = static_cast<int>(value.AsInt());
        else if (key == "passes") shader->passes = static_cast<int>(value.AsInt());
        else if (key == "supported") shader->supported = value.AsBool();
        else if (key == "program") shader->program = value.AsText();
        else if (key == "tags")
            value.Members([&](std::string_view tag, JsonView text) { shader->tags.emplace(tag, text.AsText()); });
        else if (key == "properties")
            value.Members([&](std::string_view property, JsonView x) {
                shader->properties.emplace(property, ReadMaterialValue(x, [](std::string_view) { return Ref<Texture>(); }));
            });
        else throw std::invalid_argument("unknown member " + std::string(key) + " of the shader " + std::string(name));
    });
    return shader;
}

const MaterialValue* Shader::Find(std::string_view property, const MaterialValues& values) const {
    auto byDefault = properties.find(property);
    if (byDefault == properties.end()) return nullptr;
    auto own = values.find(property);
    return own == values.end() ? &byDefault->second : &own->second;
}

void Shader::Define(std::string_view json) {
    JsonText text(json);
    text.Root().Members([](std::string_view name, JsonView from) {
        Guarded([&] { AllShaders().insert_or_assign(std::string(name), Read(name, from)); });
    });
}

Ref<Shader> Shader::Find(std::string_view name) {
    [[maybe_unused]] static const bool defined = [] {
        Define(kShaders);
        return true;
    }();
    auto found = AllShaders().find(name);
    return found == AllShaders().end() ? Ref<Shader>() : Ref<Shader>(found->second);
}

std::set<std::string, std::less<>>& Shader::GlobalKeywords() {
    static std::set<std::string, std::less<>> keywords;
    return keywords;
}
