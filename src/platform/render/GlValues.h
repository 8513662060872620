#pragma once
#include "platform/render/DrawList.h"
#include "platform/render/GlPrograms.h"
#include "platform/render/GlTextures.h"

// TellOfPlace and TellOfMaterial set the uniforms of the program in use: for an item's place, camera and light, and for its
// material's properties.
void TellOfPlace(GlProgram& program, const DrawItem& item, float zoom);  // zoom: the factor by which the image is enlarged
const Shader* ShaderOf(const DrawItem& item);  // null without a material
float NumberIn(const DrawItem& item, const std::string& property);  // 0 if the material has no such property
Vec4 TintOf(const DrawItem& item);  // the colour by which its material multiplies it
void TellOfMaterial(const GlProgram& program, const DrawItem& item, GlTextures& textures);
