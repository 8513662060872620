#pragma once
#include <map>
#include <set>
#include <variant>

#include "platform/assets/Asset.h"
#include "platform/base/Json.h"

using MaterialValue = std::variant<float, int, Color, Vec4, Ref<Texture>>;
// Reads a number, a vector (a list), a colour ("#RRGGBB") or a texture (any other text, which `texture` takes as a path).
MaterialValue ReadMaterialValue(const JsonView& value, FunctionRef<Ref<Texture>(std::string_view path)> texture);

using MaterialValues = std::map<std::string, MaterialValue, std::less<>>;

// Defines how materials are drawn: their properties with default values, tags, passes, and the program that runs.
struct Shader : Asset {
    MaterialValues properties;
    std::map<std::string, std::string, std::less<>> tags;
    int queue = 2000;  // lower is drawn earlier; above 2500: transparent
    int passes = 1;
    bool supported = true;
    std::string program = "plain";  // the name of a file in `shaders`

    // Returns the value of a property: the one in `values`, else the default. Null if the shader does not have the property.
    const MaterialValue* Find(std::string_view property, const MaterialValues& values) const;

    static Ref<Shader> Find(std::string_view name);
    static Owned<Shader> Read(std::string_view name, const JsonView& from);
    static void Define(std::string_view json);  // adds the shaders in a JSON object, by their names
    static std::set<std::string, std::less<>>& GlobalKeywords();
};
