#pragma once
#include <map>
#include <string>

struct Renderer;

// Names of a model's parts, of the kinds of material, and of their shaders and properties; paths of the materials.
namespace MaterialConstant {
inline constexpr const char *Model = "Model", *Equipment = "Equipment";
inline constexpr const char *Base = "Base", *Stone = "Stone", *Ice = "Ice", *Transparent = "Transparent", *Dissolve = "Dissolve",
                            *DoubleSided = "DoubleSided";
inline constexpr const char *BaseShaderName = "Battle/Self-Illumin/Diffuse",
                            *DoubleSidedShaderName = "Battle/Self-Illumin/DoubleSidedDiffuse";
inline constexpr const char *AttackedFlash = "_RimWidth", *StoneWeight = "_Weight", *IceHightLine = "_IceHightLine",
                            *DissolveThreshold = "_DissolveThreshold", *TransVal = "_TransVal";

extern const std::map<std::string, std::string> ShortNameToPathDict;

bool HasShader(const Renderer& renderer, const char* name);  // checks the first material
}  // namespace MaterialConstant
