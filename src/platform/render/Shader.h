#pragma once
#include <map>
#include <set>
#include <variant>

#include "platform/assets/Asset.h"
#include "platform/base/Json.h"

using MaterialValue = std::variant<float, int, Color, Vec4, Ref<Texture>>;
// A number, a list for a vector, "#RRGGBB" for a colour, any other text for a texture.
MaterialValue ReadMaterialValue(const JsonView& value, FunctionRef<Ref<Texture>(std::string_view path)> texture);

using MaterialValues = std::map<std::string, MaterialValue, std::less<>>;

// How a material is drawn: its properties with their defaults, its tags and passes, and the program that computes it.
struct Shader : Asset {
    MaterialValues properties;
    std::map<std::string, std::string, std::less<>> tags;
    int queue = 2000;  // lower is drawn earlier; from 2501 on back to front
    int passes = 1;
    bool supported = true;
    std::string program = "plain";  // the name of a file in `shaders`

    // The value of a property that it has: one of `values`, else the default.
    const MaterialValue* Find(std::string_view property, const MaterialValues& values) const;

    static Ref<Shader> Find(std::string_view name);
    static Owned<Shader> Read(std::string_view name, const JsonView& from);
    static void Define(std::string_view json);  // adds shaders, by name
    static std::set<std::string, std::less<>>& GlobalKeywords();
};
