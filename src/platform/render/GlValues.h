#pragma once
#include "platform/render/DrawList.h"
#include "platform/render/GlPrograms.h"
#include "platform/render/GlTextures.h"

// What a program that is in use is told about the item that it draws, as far as it asks.
void TellOfPlace(GlProgram& program, const DrawItem& item, float zoom);  // zoom: pixels drawn for each pixel of the target
const Shader* ShaderOf(const DrawItem& item);  // null without a material
float NumberIn(const DrawItem& item, const std::string& property);  // 0 without it
Vec4 TintOf(const DrawItem& item);  // the colour that its material gives to all of it
void TellOfMaterial(const GlProgram& program, const DrawItem& item, GlTextures& textures);
