#pragma once
#include "platform/render/DrawList.h"
#include "platform/render/GlPrograms.h"
#include "platform/render/GlTextures.h"

// These set the uniforms of the program in use: for an item's position, camera and light, and for its material's properties.
void SetSceneUniforms(GlProgram& program, const DrawItem& item, float zoom);  // zoom: the factor by which the image is enlarged
const Shader* ShaderOf(const DrawItem& item);  // null without a material
float NumberIn(const DrawItem& item, const std::string& property);  // 0 if the material has no such property
Vec4 TintOf(const DrawItem& item);  // the colour by which its material multiplies it
void SetMaterialUniforms(const GlProgram& program, const DrawItem& item, GlTextures& textures);
