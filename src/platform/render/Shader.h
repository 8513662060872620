#pragma once
#include <map>
#include <set>
#include <variant>

#include "platform/assets/Asset.h"
#include "platform/base/Json.h"

using MaterialValue = std::variant<float, int, Color, Vec4, Ref<Texture>>;
// A number, a list for a vector, "#RRGGBB" for a colour, any other text for a texture.
MaterialValue ReadMaterialValue(const JsonView& value, FunctionRef<Ref<Texture>(std::string_view path)> texture);

// How a material is drawn, as far as callers can ask: its properties with their defaults, its tags and passes.
struct Shader : Asset {
    std::map<std::string, MaterialValue, std::less<>> properties;
    std::map<std::string, std::string, std::less<>> tags;
    int queue = 2000;  // lower is drawn earlier; from 2501 on back to front
    int passes = 1;
    bool supported = true;

    static Ref<Shader> Find(std::string_view name);
    static Owned<Shader> Read(std::string_view name, const JsonView& from);
    static void Define(std::string_view json);  // adds shaders, by name
    static std::set<std::string, std::less<>>& GlobalKeywords();
};
