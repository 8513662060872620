#pragma once
#include <map>
#include <string>

struct Renderer;

// Names that an actor's materials are found by.
namespace MaterialConstant {
// Parts of a model
inline constexpr const char* Model = "Model";
inline constexpr const char* Equipment = "Equipment";

// Kinds of material
inline constexpr const char* Base = "Base";
inline constexpr const char* Stone = "Stone";
inline constexpr const char* Ice = "Ice";
inline constexpr const char* Transparent = "Transparent";
inline constexpr const char* Dissolve = "Dissolve";
inline constexpr const char* DoubleSided = "DoubleSided";

extern const std::map<std::string, std::string> ShortNameToPathDict;  // the file of each kind of material

// Shaders
inline constexpr const char* BaseShaderName = "Battle/Self-Illumin/Diffuse";
inline constexpr const char* DoubleSidedShaderName = "Battle/Self-Illumin/DoubleSidedDiffuse";

// Properties of the shaders
inline constexpr const char* AttackedFlash = "_RimWidth";
inline constexpr const char* StoneWeight = "_Weight";
inline constexpr const char* IceHightLine = "_IceHightLine";
inline constexpr const char* DissolveThreshold = "_DissolveThreshold";
inline constexpr const char* TransVal = "_TransVal";  // opacity

bool HasShader(const Renderer& renderer, const char* name);  // checks the first material
}  // namespace MaterialConstant
