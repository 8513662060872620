#include "platform/render/Material.h"

#include "platform/assets/Memory.h"

static constexpr std::string_view kMainTexture = "_MainTex";

Ref<Material> Material::Make(Ref<Shader> shader) {
    Ref<Material> material = Memory::Make<Material>();
    material->shader = shader;
    if (shader) material->name = shader->name;
    material->shared = false;
    return material;
}

Ref<Material> Material::Copy() const {
    Ref<Material> copy = Make(shader);
    copy->name = name;
    copy->CopyFrom(*this);
    return copy;
}

void Material::CopyFrom(const Material& other) {
    shader = other.shader;
    mainTexture = other.mainTexture;
    keywords = other.keywords;
    queue = other.queue;
    m_values = other.m_values;
}

bool Material::Has(std::string_view property) const { return shader && shader->properties.contains(property); }

void Material::Set(std::string_view property, MaterialValue value) {
    if (property == kMainTexture) {
        if (auto* texture = std::get_if<Ref<Texture>>(&value)) mainTexture = *texture;
    } else {
        if (m_values.use_count() > 1) m_values = std::make_shared<MaterialValues>(*m_values);
        m_values->insert_or_assign(std::string(property), std::move(value));
    }
}

const MaterialValue* Material::Find(std::string_view property) const {
    if (!shader) return nullptr;
    return shader->Find(property, *m_values);
}

void Material::Read(std::string_view property, float& to) const {
    const MaterialValue* value = Find(property);
    if (!value) return;
    if (auto* number = std::get_if<float>(value)) to = *number;
    else if (auto* whole = std::get_if<int>(value)) to = static_cast<float>(*whole);
}

void Material::Read(std::string_view property, int& to) const {
    const MaterialValue* value = Find(property);
    if (!value) return;
    if (auto* number = std::get_if<float>(value)) to = static_cast<int>(*number);
    else if (auto* whole = std::get_if<int>(value)) to = *whole;
}

void Material::Read(std::string_view property, Vec4& to) const {
    const MaterialValue* value = Find(property);
    if (!value) return;
    if (auto* vector = std::get_if<Vec4>(value)) to = *vector;
    else if (auto* color = std::get_if<Color>(value)) to = {color->r, color->g, color->b, color->a};
}

void Material::Read(std::string_view property, Color& to) const {
    if (!Find(property)) {
        to = {0, 0, 0, 0};
        return;
    }
    Vec4 parts(0);
    Read(property, parts);
    to = {parts.x, parts.y, parts.z, parts.w};
}

void Material::Read(std::string_view property, Ref<Texture>& to) const {
    if (property == kMainTexture) to = mainTexture;
    else if (const MaterialValue* value = Find(property))
        if (auto* texture = std::get_if<Ref<Texture>>(value)) to = *texture;
}

std::string Material::Tag(std::string_view tag) const {
    if (!shader) return {};
    auto found = shader->tags.find(tag);
    return found == shader->tags.end() ? std::string() : found->second;
}

int Material::Queue() const { return queue >= 0 || !shader ? queue : shader->queue; }
bool Material::Grey() const { return Tag("Look") == "Grey"; }

void Material::ReadJson(const JsonView& from, FunctionRef<Ref<Texture>(std::string_view path)> texture) {
    if (auto itsShader = from.Find("shader")) {
        shader = Shader::Find(itsShader->AsText());
        if (!shader) throw std::invalid_argument("unknown shader " + std::string(itsShader->AsText()));
    }
    from.Members([&](std::string_view key, JsonView value) {
        if (key == "queue") queue = static_cast<int>(value.AsInt());
        else if (key == "keywords") value.Items([&](JsonView word) { keywords.emplace(word.AsText()); });
        else if (key.starts_with("_")) Set(key, ReadMaterialValue(value, texture));
    });
}
