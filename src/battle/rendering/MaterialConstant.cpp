/*
 * Gives the asset path of each kind of material and tells by a renderer's first material which
 * shader it uses.
 */
#include "battle/rendering/MaterialConstant.h"

#include "platform/render/Renderer.h"

const std::map<std::string, std::string> MaterialConstant::ShortNameToPathDict{
    {Base, "Assets/ArtRes/Materials/Battle - Base.mat"},
    {Ice, "Assets/ArtRes/Materials/Battle - Ice.mat"},
    {Stone, "Assets/ArtRes/Materials/Battle - Stone.mat"},
    {Transparent, "Assets/ArtRes/Materials/Battle - Transparent.mat"},
    {Dissolve, "Assets/ArtRes/Materials/Battle - Dissolve.mat"},
    {DoubleSided, "Assets/ArtRes/Materials/Battle - DoubleSided.mat"},
};

// A renderer without materials, or whose first material is null or has no shader, gives false
// instead of failing.
bool MaterialConstant::HasShader(const Renderer& renderer, const char* name) {
    const auto& materials = renderer.materials;
    return !materials.empty() && materials.front() && materials.front()->shader && materials.front()->shader->name == name;
}
