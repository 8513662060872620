/*
 * Converts the hex colours of battle texts anew on each call, and instantiates the skill, buff,
 * text and pet tables.
 */
#include "data/tables/SkillTables.h"

#include "core/HexColor.h"
#include "data/TableWrapper.inl"

// The return type is the global Color; inside the body, the string member of that name hides it.
Color ColorText::GetColor() const { return GetColorFromHex(Color); }
Color ColorText::GetGradientColor() const { return GetColorFromHex(GradientColor); }
Color ColorText::GetEffectColor() const { return GetColorFromHex(EffectColor); }

template class TableWrapper<SkillData>;
template class TableWrapper<BuffData>;
template class TableWrapper<ColorText>;
template class TableWrapper<PetBaseData>;
template class TableWrapper<PetData>;
template class TableWrapper<PetSkillData>;
